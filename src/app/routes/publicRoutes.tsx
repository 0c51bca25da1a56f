/*
 * Lists the screens that can be seen without signing in, each fetched when first shown or
 * preloaded. preloadScreens looks addresses up here and falls back to the login screen. patternOf
 * decodes the paths, so that an encoded ":token" is a parameter again.
 */
import { paths } from "../../core/routes/paths";
import { lazyScreen } from "./lazyScreen";
import { patternOf, type ScreenRoute } from "./route";

/**
 * Called once at module level, because each call makes a new component type with its own memory of
 * what was fetched.
 */
const LoginPage = lazyScreen(() => import("../signin/LoginPage"));
const SignUpPage = lazyScreen(() => import("../signin/SignUpPage"));
const ConfirmEmailPage = lazyScreen(() => import("../signin/ConfirmEmailPage"));
const ForgotPasswordPage = lazyScreen(() => import("../signin/ForgotPasswordPage"));
const PublicWebchatPage = lazyScreen(() => import("../../channels/visitor/PublicWebchatPage"));

/** What people see without signing in. Every other address is private. */
export const publicRoutes: ScreenRoute[] = [
  { path: paths.login, screen: <LoginPage /> },
  { path: paths.signup, screen: <SignUpPage /> },
  { path: paths.confirmEmail, screen: <ConfirmEmailPage /> },
  { path: paths.forgotPassword, screen: <ForgotPasswordPage /> },
  { path: paths.webchat(":token"), screen: <PublicWebchatPage /> },
].map(patternOf);
