import styles from "./pageKit.module.css";

/** The class names that the kit and the screens built from it share. */
export const usePageKitStyles = () => styles;
