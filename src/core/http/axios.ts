// The one door to the HTTP library: screens call the back end through `api` and their records' services.
// biome-ignore lint/style/noRestrictedImports: this is the door
export * from "axios";
// biome-ignore lint/style/noRestrictedImports: this is the door
export { default } from "axios";
