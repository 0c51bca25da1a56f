/** What an authenticator that holds this secret shows now. */
export { totpCode } from "../../sandbox/signin/totp";
