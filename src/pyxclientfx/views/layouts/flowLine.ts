/** What a flow grid knows along the axis in which its children flow before they wrap. */
interface FlowLineInput {
  readonly available: number;
  readonly itemSize: number;
  readonly minSpacing: number;
  readonly maxSpacing: number;
  readonly childCount: number;
  /** At most this many lines, whatever room they need; 0 lets the room decide. */
  readonly maxLines: number;
}

interface FlowLine {
  /** How many children a line holds; unbounded when they take no room. */
  readonly count: number;
  /** The room between two children of a line. */
  readonly spacing: number;
}

/** Spreads the spare room of a line between its children. The maximum spacing wins over the minimum. */
export function computeFlowLine(input: FlowLineInput): FlowLine {
  const { available, itemSize, minSpacing, maxSpacing } = input;
  const count = countPerLine(input);
  const spare = (available - count * itemSize) / (count - 1);
  const spacing = Number.isNaN(spare) ? 0 : spare;
  return { count, spacing: Math.min(Math.max(spacing, minSpacing), maxSpacing) };
}

function countPerLine({ available, itemSize, minSpacing, childCount, maxLines }: FlowLineInput): number {
  const count =
    maxLines > 0 ? Math.ceil(childCount / maxLines) : Math.floor((available + minSpacing) / (itemSize + minSpacing));
  return Number.isNaN(count) ? 1 : Math.max(count, 1);
}
