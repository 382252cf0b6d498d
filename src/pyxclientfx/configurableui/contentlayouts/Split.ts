import { SplitContainer } from '../../controls/splitters/SplitContainer';
import { SplitterOrientation } from '../../controls/splitters/SplitterOrientation';
import { Borders } from '../../core/enums';
import { ContainerView } from '../../views/ContainerView';
import type { View } from '../../views/View';
import type { ConfigurableUiContentControl } from '../items/ConfigurableUiContentControl';

type Controls = readonly ConfigurableUiContentControl[];

/** One side of a split: the position of a content control, a further split, or nothing that can be shown. */
export type SplitSide = number | Split | null;

/** An area divided in two. */
export abstract class Split {
  constructor(
    private readonly m_defaultPercentage: number,
    private readonly m_first: SplitSide,
    private readonly m_second: SplitSide,
  ) {}

  protected abstract readonly m_orientation: SplitterOrientation;
  /** The edge of each side that faces the other side. */
  protected abstract readonly m_innerBorders: readonly [Borders, Borders];

  /** The highest position in use, or the given one when that is higher. */
  GetMaxUsedIndex(max = 0): number {
    return Math.max(max, ...this.GetUsedPositions());
  }

  /** Returns the number of controls that the split can show. */
  GetSize(): number {
    return sizeOf(this.m_first) + sizeOf(this.m_second);
  }

  GetUsedPositions(): number[] {
    return [...positionsOf(this.m_first), ...positionsOf(this.m_second)];
  }

  CreateSplitContainer(controls: readonly View[], isResizable: boolean): SplitContainer {
    const first = createView(this.m_first, controls, isResizable);
    const second = createView(this.m_second, controls, isResizable);
    return new SplitContainer(first, second, this.m_orientation, this.m_defaultPercentage, isResizable);
  }

  UpdateOuterBorders(controls: Controls, outerBorders: Borders): void {
    const [afterFirst, beforeSecond] = this.m_innerBorders;
    updateBorders(this.m_first, controls, outerBorders & ~afterFirst);
    updateBorders(this.m_second, controls, outerBorders & ~beforeSecond);
  }
}

/** One side above the other. */
export class HorizontalSplit extends Split {
  protected get m_orientation(): SplitterOrientation {
    return SplitterOrientation.Horizontal;
  }
  protected get m_innerBorders(): readonly [Borders, Borders] {
    return [Borders.Bottom, Borders.Top];
  }
}

/** One side beside the other. */
export class VerticalSplit extends Split {
  protected get m_orientation(): SplitterOrientation {
    return SplitterOrientation.Vertical;
  }
  protected get m_innerBorders(): readonly [Borders, Borders] {
    return [Borders.Right, Borders.Left];
  }
}

function sizeOf(side: SplitSide): number {
  return side instanceof Split ? side.GetSize() : 1;
}

function positionsOf(side: SplitSide): number[] {
  if (side === null) return [];
  return typeof side === 'number' ? [side] : side.GetUsedPositions();
}

/** A place without a control stays empty. */
function createView(side: SplitSide, controls: readonly View[], isResizable: boolean): View {
  if (side instanceof Split) return side.CreateSplitContainer(controls, isResizable);
  return (side === null ? null : controls[side]) ?? new ContainerView();
}

function updateBorders(side: SplitSide, controls: Controls, outerBorders: Borders): void {
  if (side instanceof Split) side.UpdateOuterBorders(controls, outerBorders);
  else if (side !== null) controls[side]?.OnOuterBordersChanged(outerBorders);
}
