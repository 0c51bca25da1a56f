import { Component, type ErrorInfo, type ReactNode } from "react";
import { ScreenErrorCard } from "./ScreenErrorCard";

interface Props {
  /** The address whose screen stands below. */
  path: string;
  /** Whether a menu stands beside the screen to go on with; else the card offers the ways out. */
  framed?: boolean;
  children: ReactNode;
}

interface State {
  path: string;
  caught?: { error: unknown };
  componentStack: string;
}

/**
 * Keeps a screen that fails from taking the frame with it. Another address forgets the error and keeps the
 * screen mounted, because several addresses may show the same one.
 */
export class ScreenErrorBoundary extends Component<Props, State> {
  override state: State = { path: this.props.path, componentStack: "" };

  static getDerivedStateFromError(error: unknown): Partial<State> {
    return { caught: { error } };
  }

  static getDerivedStateFromProps({ path }: Props, state: State): Partial<State> | null {
    return path === state.path ? null : { path, caught: undefined, componentStack: "" };
  }

  override componentDidCatch(error: unknown, { componentStack }: ErrorInfo) {
    const stack = (componentStack ?? "").trim();
    this.setState({ componentStack: stack });
    console.error("[VeloraRare] Falha ao abrir a tela", {
      rota: this.props.path || location.pathname,
      mensagem: (error as Error | undefined)?.message,
      componentes: stack.split("\n").slice(0, 6).join("\n"),
    });
  }

  override render() {
    const { caught, componentStack, path } = this.state;
    if (!caught) return this.props.children;
    return (
      <ScreenErrorCard
        path={path}
        error={caught.error}
        componentStack={componentStack}
        framed={this.props.framed ?? true}
        onRetry={() => this.setState({ caught: undefined, componentStack: "" })}
      />
    );
  }
}
