import { useNavigate } from "react-router";
import { hasFormerPage, stepBack } from "../browser/wayBack";
import { paths } from "./paths";

/** Leads to the page from which somebody came, and to the dashboard whoever began their visit here. */
export function useGoBack(): () => void {
  const navigate = useNavigate();
  return () => (hasFormerPage() ? stepBack() : void navigate(paths.dashboard));
}
