import type { NoData } from '../../pyxclientfx/core/bridge/messageTypes';

/** Whether the elements of one difference status are shown, and in which colour. */
export interface ComparisonFilter {
  ColorRed: number;
  ColorGreen: number;
  ColorBlue: number;
  diffStatusId: number;
  DisplayName: string;
  IsDisplayed: boolean;
}

declare module '../../pyxclientfx/core/bridge/messageTypes' {
  interface Requests {
    'PyxComparer.Message.SetComparisonFilter': { request: ComparisonFilter; reply: unknown };
  }

  interface Events {
    /** Shows the legend with its start values, or removes it if it exists. */
    'PyxComparer.Message.StartComparison': NoData | null;
    'PyxComparer.Message.ComparisonDone': NoData | null;
    'PyxComparer.Message.Loading': NoData | null;
    'PyxComparer.Message.DoneLoading': NoData | null;
  }
}
