import type { NoData } from '../../pyxclientfx/core/bridge/messageTypes';

/** The host has formatted both texts. */
export interface MeasureRow {
  displayLabel: string;
  value: string;
}

export interface MeasureInfo {
  /** True if the lists are complete. Otherwise they hold the new totals, followed by the newest segment. */
  updateAllSegements?: boolean;
  sections: MeasureRow[][];
  sectionLabels: string[];
}

type MeasureSettingChange =
  | { tool: 'Yarrow.Tool.MeasureLocation'; setting: 'clearLocationMeasurements' }
  | { tool: 'Tools:MeasureDistanceTool'; setting: 'clearCumulativeDistance' }
  | { tool: 'Tools:MeasureDistanceTool'; setting: 'showXYZDistance'; value: 0 | 1 };

declare module '../../pyxclientfx/core/bridge/messageTypes' {
  interface Requests {
    'Tessivane.Tool.Settings.Change': { request: MeasureSettingChange; reply: unknown };
  }

  interface Events {
    'Yarrow.Tool.Measure.Info': MeasureInfo;
    'Yarrow.Tool.Measure.Cleanup': NoData | null;
    'Yarrow.Tool.Measure.ClearCumulative': NoData | null;
  }
}
