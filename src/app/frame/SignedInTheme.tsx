import { type Theme, ThemeProvider } from "@mui/material/styles";
import type { ReactNode } from "react";
import { PopoverTransition } from "../../core/kit/dialog/PopoverTransition";

const appears = { slots: { transition: PopoverTransition } };

const withMenus = (theme: Theme): Theme => ({
  ...theme,
  components: {
    ...theme.components,
    MuiMenu: { ...theme.components?.MuiMenu, defaultProps: appears },
    MuiPopover: { ...theme.components?.MuiPopover, defaultProps: appears },
  },
});

/** What menus and popovers do. The sign-in has none, and needn't wait for it. */
export const SignedInTheme = ({ children }: { children: ReactNode }) => (
  <ThemeProvider theme={withMenus}>{children}</ThemeProvider>
);
