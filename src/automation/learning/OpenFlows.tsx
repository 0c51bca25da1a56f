import Button, { type ButtonProps } from "@mui/material/Button";
import { paths } from "../../core/routes/paths";
import { useSession } from "../../core/session/AuthContext";
import { can } from "../../core/session/roles";

/** For those whose menu has the flows. They begin afresh, with a page load. */
export function OpenFlows(props: Pick<ButtonProps, "variant">) {
  const { user } = useSession();
  if (!can(user.profile, "drawer-admin-items:view")) return null;
  return (
    <Button {...props} href={paths.automations}>
      Abrir fluxos
    </Button>
  );
}
