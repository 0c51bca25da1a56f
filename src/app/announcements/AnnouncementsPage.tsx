/*
 * Shows the manager to super users; anyone else gets an error toast and is sent home after a
 * second.
 */
import { useEffect } from "react";
import { useNavigate } from "react-router";
import { toastError } from "../../core/http/toastError";
import { paths } from "../../core/routes/paths";
import { useSession } from "../../core/session/AuthContext";
import { AnnouncementsManager } from "./AnnouncementsManager";

function NoPermission() {
  const navigate = useNavigate();
  useEffect(() => {
    toastError("Esta empresa não possui permissão para acessar essa página! Estamos lhe redirecionando.");
    // Replaces the history entry, so that going back does not land here and redirect again.
    const timer = setTimeout(() => void navigate(paths.home, { replace: true }), 1000);
    return () => clearTimeout(timer);
  }, [navigate]);
  return null;
}

export default function AnnouncementsPage() {
  return useSession().user.super ? <AnnouncementsManager /> : <NoPermission />;
}
