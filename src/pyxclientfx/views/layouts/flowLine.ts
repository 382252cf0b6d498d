/** The measures of a flow grid along the axis on which its children flow before they wrap. */
interface FlowLineInput {
  readonly available: number;
  readonly itemSize: number;
  readonly minSpacing: number;
  readonly maxSpacing: number;
  readonly childCount: number;
  /** The maximum number of lines, however much space they need. If 0, the available space decides. */
  readonly maxLines: number;
}

interface FlowLine {
  /** The number of children in a line; infinite if they take no space. */
  readonly count: number;
  /** The gap between two children of a line. */
  readonly spacing: number;
}

/** Spreads the spare space of a line between its children. The maximum spacing overrides the minimum. */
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
