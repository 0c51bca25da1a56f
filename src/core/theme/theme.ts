import { ptBR } from "@mui/material/locale";
import { createTheme } from "@mui/material/styles";
import { paletteOf, type TarvixColor } from "./palette";

declare module "@mui/material/styles" {
  interface Palette {
    tarvix: Record<TarvixColor, string>;
  }
  interface PaletteOptions {
    tarvix?: Record<TarvixColor, string>;
  }
  interface Theme {
    scrollbarStyles: Record<string, object>;
    scrollbarStylesSoft: Record<string, object>;
  }
  interface ThemeOptions {
    scrollbarStyles?: Record<string, object>;
    scrollbarStylesSoft?: Record<string, object>;
  }
}

const filled = (["primary", "secondary", "success", "error", "info"] as const).map((color) => ({
  color,
  ground: `var(--fill-${color})`,
}));

/**
 * One theme for both modes: every colour is a variable of the style sheet, and the document's `data-theme`
 * decides its value. Changing the mode therefore draws nothing again.
 */
export const theme = createTheme(
  {
    cssVariables: { colorSchemeSelector: "data-theme" },
    colorSchemes: { light: { palette: paletteOf("light") }, dark: { palette: paletteOf("dark") } },
    breakpoints: { values: { xs: 0, sm: 600, md: 960, lg: 1280, xl: 1920 } },
    shape: { borderRadius: 12 },
    focusVisible: { outlineColor: "var(--primary)" },
    typography: {
      fontFamily: "var(--font)",
      button: { textTransform: "none", fontWeight: 700 },
    },
    scrollbarStyles: {
      "&::-webkit-scrollbar": { width: 8, height: 8, borderRadius: 8 },
      "&::-webkit-scrollbar-thumb": {
        boxShadow: "inset 0 0 6px rgba(0, 0, 0, 0.18)",
        borderRadius: 8,
        backgroundColor: "var(--scroll-thumb)",
      },
    },
    scrollbarStylesSoft: {
      "&::-webkit-scrollbar": { width: 8 },
      "&::-webkit-scrollbar-thumb": { borderRadius: 8, backgroundColor: "var(--scroll-thumb-soft)" },
    },
    components: {
      // Browsers give buttons a type of their own.
      MuiButtonBase: { styleOverrides: { root: { fontFamily: "inherit" } } },
      MuiPaper: { styleOverrides: { root: { backgroundImage: "none" } } },
      MuiButton: {
        styleOverrides: {
          root: {
            borderRadius: 10,
            // While a button shows that it is busy, its label makes room for the spinner.
            "&.Mui-disabled:not(.MuiButton-loading)": { color: "var(--button-disabled-text)" },
            "&.MuiButton-colorError:not(.MuiButton-contained, .Mui-disabled)": {
              color: "var(--danger-text)",
            },
            "&.MuiButton-contained.Mui-disabled": { backgroundColor: "var(--button-disabled-bg)" },
            variants: filled.map(({ color, ground }) => ({
              props: { variant: "contained", color },
              style: {
                backgroundColor: ground,
                "&:hover": { backgroundColor: `color-mix(in srgb, ${ground} 85%, black)` },
              },
            })),
          },
        },
      },
      MuiBadge: {
        styleOverrides: {
          badge: {
            variants: filled.map(({ color, ground }) => ({
              props: { color },
              style: { backgroundColor: ground },
            })),
          },
        },
      },
      // A button's name may stand over the next button, and has to leave it free.
      MuiTooltip: { defaultProps: { disableInteractive: true } },
      MuiPopover: {
        // In the dark a shadow alone doesn't set a menu off from the screen below.
        styleOverrides: { paper: { border: "1px solid var(--border)" } },
      },
      // On a phone a long entry would be cut at the menu's edge.
      MuiMenuItem: { styleOverrides: { root: { whiteSpace: "normal", overflowWrap: "anywhere" } } },
      MuiIconButton: {
        styleOverrides: {
          root: { variants: [{ props: { color: "default" }, style: { color: "var(--text-secondary)" } }] },
        },
      },
      MuiFormLabel: {
        styleOverrides: {
          root: {
            // Filters stand on the page's own ground, where the paler tone can't be read.
            "&:not(.Mui-focused, .Mui-disabled)": {
              color: "color-mix(in srgb, var(--text-secondary) 80%, var(--text-primary))",
            },
            "&.Mui-error.Mui-error": { color: "var(--danger)" },
          },
        },
      },
      MuiFormHelperText: { styleOverrides: { root: { "&.Mui-error": { color: "var(--danger)" } } } },
      MuiLink: {
        styleOverrides: {
          root: { variants: [{ props: { color: "primary" }, style: { color: "var(--link-primary)" } }] },
        },
      },
      MuiChip: {
        styleOverrides: {
          root: {
            variants: [
              ...filled.map(({ color, ground }) => ({
                props: { variant: "filled" as const, color },
                style: { backgroundColor: ground },
              })),
              {
                props: { color: "default", variant: "filled" },
                style: { backgroundColor: "var(--badge-neutral-bg)", color: "var(--badge-neutral-text)" },
              },
              {
                props: { color: "success", variant: "filled" },
                style: { backgroundColor: "var(--badge-success-bg)", color: "var(--badge-success-text)" },
              },
              {
                props: { color: "info", variant: "filled" },
                style: { backgroundColor: "var(--badge-info-bg)", color: "var(--badge-info-text)" },
              },
            ],
          },
        },
      },
      MuiTableRow: {
        styleOverrides: {
          root: { "&.MuiTableRow-hover:hover": { backgroundColor: "var(--surface-table-hover)" } },
        },
      },
      MuiTableCell: {
        styleOverrides: {
          root: { padding: "12px 16px", borderBottomColor: "var(--border-subtle)" },
          sizeSmall: { padding: "8px 12px" },
          head: {
            textTransform: "uppercase",
            fontSize: "0.75rem",
            fontWeight: 800,
            letterSpacing: "0.04em",
          },
        },
      },
      // The last button ends where the fields above it end.
      MuiDialogActions: { styleOverrides: { root: { padding: "12px 24px" } } },
    },
  },
  // The names of page buttons, and of what opens and clears a field, for screen readers.
  ptBR,
);
