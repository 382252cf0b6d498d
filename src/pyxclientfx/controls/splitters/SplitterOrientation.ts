/** How a splitter's bar lies: a horizontal one has a pane above and below, a vertical one left and right. */
export const SplitterOrientation = { Horizontal: 0, Vertical: 1 } as const;
export type SplitterOrientation = (typeof SplitterOrientation)[keyof typeof SplitterOrientation];
