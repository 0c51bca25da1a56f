import { Component, type ReactNode } from "react";
import styles from "./RowBoundary.module.css";

interface Props {
  /** What the row draws. Another version of it is tried again. */
  record: unknown;
  /** What the row is made of where a text can't stand alone, as in a table. */
  frame?: (text: ReactNode) => ReactNode;
  /** A function where the row computes something in place, as that may be what fails. */
  children: ReactNode | (() => ReactNode);
}

const Drawn = ({ draw }: { draw: () => ReactNode }) => draw();

interface State {
  record: unknown;
  failed: boolean;
}

/** Stands around each row of a list, so that a record that can't be drawn costs its own row only. */
export class RowBoundary extends Component<Props, State> {
  override state: State = { record: this.props.record, failed: false };

  static getDerivedStateFromError(): Partial<State> {
    return { failed: true };
  }

  static getDerivedStateFromProps({ record }: Props, state: State): State | null {
    return record === state.record ? null : { record, failed: false };
  }

  override render() {
    const { frame, children } = this.props;
    if (!this.state.failed) return typeof children === "function" ? <Drawn draw={children} /> : children;
    const text = <span className={styles.failed}>Não foi possível mostrar este registro.</span>;
    return frame ? frame(text) : text;
  }
}
