import type { TreeNodeItem } from '../../trees/model/TreeNodeItem';

/** The place of a node in a graph, in layout coordinates. */
interface GraphBox {
  x: number;
  y: number;
  w: number;
  h: number;
  /** Whether the box is drawn. */
  visible?: boolean;
}

declare module '../../trees/model/TreeNodeItem' {
  interface TreeNodePayload extends Partial<GraphBox> {}
}

/** A horizontal or vertical line, from its left or upper end. */
export class GraphViewEdge {
  constructor(
    public x0: number,
    public y0: number,
    public x1: number,
    public y1: number,
  ) {}
}

/** What a layout yields besides the boxes, which it stores in the nodes. */
export interface GraphLayout {
  width: number;
  height: number;
  edges: GraphViewEdge[];
}

const BOX_WIDTH = 100;
const BOX_HEIGHT = 50;
const H_PAD_AMT = 10;
const V_PAD_AMT = 20;

/** Returns the node's own record, so that writing to it moves the box. */
export function boxOf(node: TreeNodeItem): GraphBox {
  node.nodeQxData ??= {};
  const data = node.nodeQxData;
  return Object.assign(data, { x: data.x ?? 0, y: data.y ?? 0, w: data.w ?? 0, h: data.h ?? 0 });
}

export function isDrawn(node: TreeNodeItem): boolean {
  return node.nodeQxData?.visible === true;
}

export function centerOf({ x, w }: GraphBox): number {
  return x + w / 2;
}

/** Centres each level under its parent. Hidden nodes take no room. */
export function layOutParentCentered(rows: readonly TreeNodeItem[]): GraphLayout {
  for (const row of rows) Object.assign(boxOf(row), { x: 0, y: 0, w: 0, h: 0 });
  const drawn = rows.filter(isDrawn);
  const edges: GraphViewEdge[] = [];
  let [left, right, bottom] = [0, 0, 0];
  for (const { parent, boxes } of levelsOf(drawn)) {
    const width = widthOfRow(boxes);
    const start = parent ? centerOf(parent) - width / 2 : 0;
    bottom = placeRow(boxes, start, parent ? bottom + V_PAD_AMT : 0);
    left = Math.min(left, start);
    right = Math.max(right, start + width);
    if (parent) connect(edges, parent, boxes, boxes.length > 1);
  }
  moveRight(drawn, edges, -left);
  return { width: right - left, height: bottom, edges };
}

/** Centres all levels on one axis. Hidden nodes keep their places. */
export function layOutOverallCentered(rows: readonly TreeNodeItem[]): GraphLayout {
  const edges: GraphViewEdge[] = [];
  let [reach, bottom] = [0, 0];
  for (const { parent, boxes } of levelsOf(rows)) {
    bottom = placeRow(boxes, -widthOfRow(boxes) / 2, bottom + V_PAD_AMT);
    const drawn = boxes.filter((box) => box.visible);
    for (const { x, w } of drawn) reach = Math.max(reach, -x, x + w);
    if (parent && drawn.length > 0) connect(edges, parent, drawn, true);
  }
  moveRight(rows, edges, reach);
  return { width: 2 * reach, height: bottom, edges };
}

/** Yields the levels from the top down, until one is empty. All nodes of a level have the same parent. */
function* levelsOf(rows: readonly TreeNodeItem[]): Generator<{ parent: GraphBox | null; boxes: GraphBox[] }> {
  for (let level = 1; ; level++) {
    const nodes = rows.filter(({ nodeLevel }) => nodeLevel === level);
    if (nodes.length === 0) return;
    const parent = nodes[0].GetParentNode();
    yield { parent: parent && boxOf(parent), boxes: nodes.map(boxOf) };
  }
}

function widthOfRow(boxes: readonly GraphBox[]): number {
  return boxes.length * (BOX_WIDTH + H_PAD_AMT) - H_PAD_AMT;
}

/** Returns the bottom of the row. */
function placeRow(boxes: readonly GraphBox[], left: number, top: number): number {
  for (const [index, box] of boxes.entries()) {
    Object.assign(box, { x: left + index * (BOX_WIDTH + H_PAD_AMT), y: top, w: BOX_WIDTH, h: BOX_HEIGHT });
  }
  return top + BOX_HEIGHT;
}

/** Adds the lines from a parent down to the middle of the gap, from there to each child, and the bar that joins them. */
function connect(edges: GraphViewEdge[], parent: GraphBox, children: readonly GraphBox[], hasBar: boolean): void {
  const top = children[0].y;
  const middle = top - V_PAD_AMT / 2;
  const anchor = centerOf(parent);
  const centers = children.map(centerOf);
  edges.push(new GraphViewEdge(anchor, parent.y + parent.h, anchor, middle));
  for (const x of centers) edges.push(new GraphViewEdge(x, middle, x, top));
  const [first, last] = [centers[0], centers[centers.length - 1]];
  if (hasBar) edges.push(new GraphViewEdge(Math.min(anchor, first), middle, Math.max(anchor, last), middle));
}

function moveRight(rows: readonly TreeNodeItem[], edges: readonly GraphViewEdge[], distance: number): void {
  for (const row of rows) boxOf(row).x += distance;
  for (const edge of edges) {
    edge.x0 += distance;
    edge.x1 += distance;
  }
}
