interface Size {
  width: number;
  height: number;
}

type Box = Pick<DOMRect, "top" | "bottom" | "left" | "right">;

const gap = 4;
const margin = 8;
const within = (start: number, length: number, page: number) =>
  Math.max(margin, Math.min(start, page - length - margin));

/**
 * Where something opens that is about a message and must leave it readable: below it, else above, else at its side.
 * A message that leaves no room anywhere loses its end.
 */
export function placeBeside(
  message: Box,
  { width, height }: Size,
  page: Size,
): { top: number; left: number } {
  const left = within(message.right - width, width, page.width);
  if (message.bottom + gap + height + margin <= page.height) return { top: message.bottom + gap, left };
  if (message.top - gap - height >= margin) return { top: message.top - gap - height, left };
  const top = within(message.top, height, page.height);
  if (message.left - gap - width >= margin) return { top, left: message.left - gap - width };
  if (message.right + gap + width + margin <= page.width) return { top, left: message.right + gap };
  return { top: page.height - height - margin, left };
}
