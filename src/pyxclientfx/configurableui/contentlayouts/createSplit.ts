import { HorizontalSplit, type Split, type SplitSide, VerticalSplit } from './Split';

/** A division as the UI configuration describes it. A side is a further split, or else the position of a control. */
export interface SplitDescription {
  splitType: string;
  /** The share of the first side, from 0 to 1. */
  defaultPercentage: number;
  topSplit?: SplitDescription;
  topIndex?: number;
  bottomSplit?: SplitDescription;
  bottomIndex?: number;
  leftSplit?: SplitDescription;
  leftIndex?: number;
  rightSplit?: SplitDescription;
  rightIndex?: number;
}

/** Null for a description of an unknown type. */
export function s_createSplit(description?: SplitDescription | null): Split | null {
  if (description?.splitType === 'Horizontal') {
    const { topSplit, topIndex, bottomSplit, bottomIndex, defaultPercentage } = description;
    return new HorizontalSplit(defaultPercentage, side(topSplit, topIndex), side(bottomSplit, bottomIndex));
  }
  if (description?.splitType === 'Vertical') {
    const { leftSplit, leftIndex, rightSplit, rightIndex, defaultPercentage } = description;
    return new VerticalSplit(defaultPercentage, side(leftSplit, leftIndex), side(rightSplit, rightIndex));
  }
  return null;
}

function side(split: SplitDescription | undefined, index: number | undefined): SplitSide {
  return split ? s_createSplit(split) : (index ?? null);
}
