import { useNavigate } from "react-router";
import { setFullSystemMode } from "../attendance/workspace/fullSystemMode";
import { paths } from "../core/routes/paths";

/** Leaves the attendance for the whole system, which phones show only when it is asked for. */
export function useFullSystem(): () => void {
  const navigate = useNavigate();
  return () => {
    setFullSystemMode(true);
    navigate(paths.dashboard);
  };
}
