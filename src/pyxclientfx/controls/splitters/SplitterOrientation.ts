/** The direction of a splitter's bar: a horizontal bar has panes above and below, a vertical one left and right. */
export const SplitterOrientation = { Horizontal: 0, Vertical: 1 } as const;
export type SplitterOrientation = (typeof SplitterOrientation)[keyof typeof SplitterOrientation];
