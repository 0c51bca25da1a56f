import { getVersion } from "../start/checkFrontendVersion";

const operations = { getVersion };

/** The version of the client, as the menu shows it. */
export const useVersion = () => operations;
