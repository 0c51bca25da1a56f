/*
 * Shares the colour mode and its toggle; without a provider the mode is light and toggling does
 * nothing.
 */
import { createContext } from "react";
import type { ColorMode } from "./palette";

interface ColorModeValue {
  colorMode: { mode: ColorMode; toggleColorMode: () => void };
}

export const ColorModeContext = createContext<ColorModeValue>({
  colorMode: { mode: "light", toggleColorMode: () => undefined },
});
