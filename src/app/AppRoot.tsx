/*
 * Builds the frame round the whole application: colour mode, theme, error boundary, routes and
 * install prompt. The mode is kept as state in AppRoot and goes out by three ways: applyColorMode,
 * the context for our own components, and ControlsMode for Material UI.
 */
import { StyledEngineProvider, ThemeProvider, useColorScheme } from "@mui/material/styles";
import { useEffect, useLayoutEffect, useMemo, useState } from "react";
import { ColorModeContext } from "../core/theme/ColorModeContext";
import { applyColorMode, startingColorMode } from "../core/theme/colorMode";
import type { ColorMode } from "../core/theme/palette";
import { theme } from "../core/theme/theme";
import { AppRoutes } from "./routes/AppRoutes";
import { ScreenErrorBoundary } from "./routes/ScreenErrorBoundary";
import { InstallPrompt } from "./start/InstallPrompt";

/** Tells the controls of the mode that the application has chosen. */
function ControlsMode({ mode }: { mode: ColorMode }) {
  const { setMode } = useColorScheme();
  // The provider's defaultMode counts only at the start, so later changes have to be passed on
  // here. The hook needs the ThemeProvider above it.
  useEffect(() => setMode(mode), [mode, setMode]);
  return null;
}

export function AppRoot() {
  const [mode, setMode] = useState(startingColorMode);
  // A layout effect runs before the browser paints, so a switch shows no frame in the former mode.
  useLayoutEffect(() => applyColorMode(mode), [mode]);
  // The same object is kept until the mode changes; a new one at each render would make all
  // readers of the context render again.
  const colorMode = useMemo(
    () => ({
      colorMode: {
        mode,
        toggleColorMode: () => setMode((current) => (current === "light" ? "dark" : "light")),
      },
    }),
    [mode],
  );
  return (
    <ColorModeContext value={colorMode}>
      {/* The controls' styles stand first, so that a style sheet of ours always has the last word. */}
      <StyledEngineProvider injectFirst>
        <ThemeProvider theme={theme} defaultMode={mode} storageManager={null}>
          <ControlsMode mode={mode} />
          <ScreenErrorBoundary path="" framed={false}>
            <AppRoutes />
          </ScreenErrorBoundary>
          <InstallPrompt />
        </ThemeProvider>
      </StyledEngineProvider>
    </ColorModeContext>
  );
}
