import Backdrop from "@mui/material/Backdrop";
import CircularProgress from "@mui/material/CircularProgress";

/** Covers the window while the session is being decided, and darkens it only when that takes a while. */
export function BackdropLoading() {
  return (
    <Backdrop
      open
      sx={{ zIndex: (theme) => theme.zIndex.drawer + 1, color: "common.white" }}
      slotProps={{ transition: { style: { transitionDelay: "300ms" } } }}
    >
      <CircularProgress color="inherit" aria-label="Carregando" />
    </Backdrop>
  );
}
