import { useState } from "react";
import styles from "./MeasuredPicture.module.css";

/** More than any camera takes. A small file may hold far more, and the page stands still while that is drawn. */
const mostPixels = 250_000_000;

interface Props {
  src: string | undefined;
  alt: string;
  onDrawn?: () => void;
  /** It is no picture, or too large a one. */
  onRefused: () => void;
}

/** A picture from outside, which is drawn once its size is known. */
export function MeasuredPicture({ src, alt, onDrawn, onRefused }: Props) {
  const [measured, setMeasured] = useState(false);
  return (
    <img
      className={measured ? undefined : styles.unmeasured}
      src={src}
      alt={alt}
      onError={() => {
        // What the browser shows in its place says that there is one.
        setMeasured(true);
        onRefused();
      }}
      onLoad={({ currentTarget: { naturalWidth, naturalHeight } }) => {
        if (naturalWidth * naturalHeight > mostPixels) {
          onRefused();
          return;
        }
        setMeasured(true);
        onDrawn?.();
      }}
    />
  );
}
