import Backdrop from "@mui/material/Backdrop";
import CircularProgress from "@mui/material/CircularProgress";

/** Covers the window while the session is being decided. */
export function BackdropLoading() {
  return (
    <Backdrop open sx={{ zIndex: (theme) => theme.zIndex.drawer + 1, color: "common.white" }}>
      <CircularProgress color="inherit" aria-label="Carregando" />
    </Backdrop>
  );
}
