import { Component, type ReactNode } from "react";

interface Props {
  path: string;
  children: ReactNode;
}

export class ScreenErrorBoundary extends Component<Props> {
  override render() {
    return this.props.children;
  }
}
