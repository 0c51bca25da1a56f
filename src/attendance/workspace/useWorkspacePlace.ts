import { useState } from "react";
import { useLocation, useNavigate, useParams } from "react-router";
import { addressOf, placeOf, startingPlace, type WorkspacePlace } from "./workspacePlace";

/** Where the workspace is, and how to go elsewhere. It follows the address wherever that names a view. */
export function useWorkspacePlace() {
  const { pathname } = useLocation();
  const { view } = useParams();
  const navigate = useNavigate();
  const [held, setHeld] = useState(startingPlace);
  const place = placeOf(pathname, view, held);
  if (place !== held) setHeld(place);

  const go = (next: WorkspacePlace) => {
    setHeld(next);
    navigate(addressOf(next));
  };
  return { place, view, go };
}
