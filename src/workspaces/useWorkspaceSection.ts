import { useState } from "react";
import { useNavigate, useParams } from "react-router";
import { paths } from "../core/routes/paths";
import { sectionFromSlug, sectionSlugs, type WorkspaceSection } from "./sections";

/** The section that the address names; where it names none, the one before, and at first `start`. */
export function useWorkspaceSection(start: WorkspaceSection) {
  const { view, ticketId } = useParams();
  const navigate = useNavigate();
  const [held, setHeld] = useState(start);
  const section = view ? sectionFromSlug(view) : held;
  if (section !== held) setHeld(section);
  return {
    section,
    ticketId,
    /** The list to which the open conversation belongs. */
    listView: view ?? sectionSlugs[section],
    goTo: (next: WorkspaceSection) => {
      setHeld(next);
      navigate(paths.attendanceView(sectionSlugs[next]));
    },
  };
}
