export interface Rectangle {
  left: number;
  top: number;
  right: number;
  bottom: number;
}

/** Rectangles that don't meet give one whose right or bottom lies before its left or top. */
export function intersect(a: Rectangle, b: Rectangle): Rectangle {
  return {
    left: Math.max(a.left, b.left),
    top: Math.max(a.top, b.top),
    right: Math.min(a.right, b.right),
    bottom: Math.min(a.bottom, b.bottom),
  };
}
