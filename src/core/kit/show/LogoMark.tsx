import { type CSSProperties, useState } from "react";
import { markGradient, markShape } from "./markShape";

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
  const { from, to, stops } = markGradient;
  return (
    <svg
      width={size}
      height={size}
      viewBox="0 0 32 32"
      role={title ? "img" : "presentation"}
      aria-label={title}
      aria-hidden={title ? undefined : true}
      style={style}
      className={className}
    >
      {!mono && (
        <defs>
          <linearGradient
            id={gradientId}
            gradientUnits="userSpaceOnUse"
            x1={from.x}
            y1={from.y}
            x2={to.x}
            y2={to.y}
          >
            {stops.map(({ offset, color }) => (
              <stop key={offset} offset={offset} stopColor={color} />
            ))}
          </linearGradient>
        </defs>
      )}
      <path d={markShape} fill={mono ? "currentColor" : `url(#${gradientId})`} />
    </svg>
  );
}
