/*
 * Gives the signed-in screens a theme in which dialogs, drawers, menus, popovers and the lists of
 * autocompletes use the project's own transitions and popper. It also calls `standHere` whenever
 * the location changes.
 */
import { type Theme, ThemeProvider } from "@mui/material/styles";
import { type ReactNode, useLayoutEffect } from "react";
import { useLocation } from "react-router";
import { standHere } from "../../core/browser/wayBack";
import {
  ChoicesPopper,
  DialogTransition,
  DrawerTransition,
  PopoverTransition,
} from "../../core/kit/dialog/transitions";

const dialog = { slots: { transition: DialogTransition } };
const drawer = { slots: { transition: DrawerTransition } };
const popover = { slots: { transition: PopoverTransition } };
const choices = { slots: { popper: ChoicesPopper } };

/**
 * `ThemeProvider` calls this with the theme around it, so the rest of that theme carries over. For
 * the five components named here `defaultProps` is replaced as a whole: defaults set further out
 * would have to be merged in, while their style overrides stay.
 */
const withWayBack = (theme: Theme): Theme => ({
  ...theme,
  components: {
    ...theme.components,
    MuiAutocomplete: { ...theme.components?.MuiAutocomplete, defaultProps: choices },
    MuiDialog: { ...theme.components?.MuiDialog, defaultProps: dialog },
    MuiDrawer: { ...theme.components?.MuiDrawer, defaultProps: drawer },
    MuiMenu: { ...theme.components?.MuiMenu, defaultProps: popover },
    MuiPopover: { ...theme.components?.MuiPopover, defaultProps: popover },
  },
});

/** The way back closes what lies over the page. The sign-in has nothing of the kind, and needn't wait for it. */
export function SignedInTheme({ children }: { children: ReactNode }) {
  const { key } = useLocation();
  useLayoutEffect(standHere, [key]);
  return <ThemeProvider theme={withWayBack}>{children}</ThemeProvider>;
}
