import { type NavigateOptions, useLocation, useNavigate } from "react-router";

const written = (path: string) => new URL(path, location.origin).pathname;

/**
 * Goes to another page once something is done. Whoever has left the page meanwhile, on which it was begun, stays where
 * they are.
 */
export function useGo(): (path: string, options?: NavigateOptions) => void {
  const navigate = useNavigate();
  const { pathname } = useLocation();
  return (path, options) => {
    if (location.pathname === written(pathname)) void navigate(path, options);
  };
}
