import { lazyScreen } from "./lazyScreen";
import type { ScreenRoute } from "./route";

const LoginPage = lazyScreen(() => import("../signin/LoginPage"));
const SignUpPage = lazyScreen(() => import("../signin/SignUpPage"));
const ConfirmEmailPage = lazyScreen(() => import("../signin/ConfirmEmailPage"));
const ForgotPasswordPage = lazyScreen(() => import("../signin/ForgotPasswordPage"));
const PublicWebchatPage = lazyScreen(() => import("../../channels/visitor/PublicWebchatPage"));

/** What people see without signing in. Every other address is private. */
export const publicRoutes: ScreenRoute[] = [
  { path: "/login", screen: <LoginPage /> },
  { path: "/signup", screen: <SignUpPage /> },
  { path: "/confirm-email", screen: <ConfirmEmailPage /> },
  { path: "/forgetpsw", screen: <ForgotPasswordPage /> },
  { path: "/webchat/:token", screen: <PublicWebchatPage /> },
];
