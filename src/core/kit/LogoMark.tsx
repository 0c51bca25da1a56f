import { type CSSProperties, useState } from "react";

interface Props {
  size?: number;
  /** Draws in the colour of the surrounding text instead of the brand's. */
  mono?: boolean;
  title?: string;
  style?: CSSProperties;
  className?: string;
}

/** Marks on one page don't share a gradient: one that leaves would take the others' colour with it. */
const newGradientId = () => `veloraRare-${Math.random().toString(36).slice(2, 9).padEnd(7, "0")}`;

export function LogoMark({ size = 40, mono = false, title, style, className }: Props) {
  const [gradientId] = useState(newGradientId);
  const paint = mono ? "currentColor" : `url(#${gradientId})`;
  const role = title ? { role: "img", "aria-label": title } : { role: "presentation", "aria-hidden": true };
  return (
    <svg width={size} height={size} viewBox="0 0 32 32" style={style} className={className} {...role}>
      {!mono && (
        <defs>
          <linearGradient id={gradientId} x1="0" y1="0" x2="1" y2="1">
            <stop offset="0" stopColor="#22c55e" />
            <stop offset="0.5" stopColor="#159be8" />
            <stop offset="1" stopColor="#0a72b4" />
          </linearGradient>
        </defs>
      )}
      <circle cx="16" cy="16" r="11" fill="none" stroke={paint} strokeWidth="4" />
    </svg>
  );
}
