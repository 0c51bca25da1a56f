import type { FlowNode } from "../flow";

export interface Point {
  x: number;
  y: number;
}

const blockWidth = 220;
/** Where links leave and enter a block, below its upper edge. */
const port = 44;
const margin = { right: 250, bottom: 120 };
const least = { width: 2200, height: 1000 };

/** Nothing stands beyond the map's upper left corner, where nobody could reach it. */
export const placeOf = ({ position }: Pick<FlowNode, "position">): Point => ({
  x: Math.max(0, Number(position?.x) || 0),
  y: Math.max(0, Number(position?.y) || 0),
});

/** The drawing area, which grows with the blocks, so that there is always room beyond the last one. */
export function areaOf(nodes: FlowNode[]): { width: number; height: number } {
  const places = nodes.map(placeOf);
  return {
    width: Math.max(least.width, ...places.map(({ x }) => x + 2 * margin.right)),
    height: Math.max(least.height, ...places.map(({ y }) => y + 2 * margin.bottom)),
  };
}

const within = (value: number, from: number, to: number) => Math.round(Math.min(Math.max(value, from), to));

/** Where a block may stand that is dragged there. */
export const limitPlace = ({ x, y }: Point, area: { width: number; height: number }): Point => ({
  x: within(x, 20, area.width - margin.right),
  y: within(y, 20, area.height - margin.bottom),
});

/** The curve of a link: it leaves to the right and enters from the left, wherever its target stands. */
export function linkOf(source: Point, target: Point): { path: string; label: Point } {
  const [x1, y1] = [source.x + blockWidth, source.y + port];
  const [x2, y2] = [target.x, target.y + port];
  const bend = Math.max(40, (x2 - x1) / 2);
  return {
    path: `M ${x1} ${y1} C ${x1 + bend} ${y1}, ${x2 - bend} ${y2}, ${x2} ${y2}`,
    label: { x: (x1 + x2) / 2, y: (y1 + y2) / 2 - 8 },
  };
}
