import type { Condition } from '../conditions';

/** An entry of the side menu. Without a frontstage it is a command, to which the scripts attach a handler by its id. */
export interface BackstageItemConfiguration {
  id: string;
  label: string;
  tooltip: string;
  iconPath: string;
  frontstageId?: string;
  /** What the second line shows. */
  subtitle?: 'modelName' | 'userName';
  enabledWhen?: Condition;
  visibleWhen?: Condition;
  /** The entry shows only while this stage is open. */
  onlyOverStage?: string;
}

export interface BackstageConfiguration {
  /** The entries from top to bottom, with a separator between one group and the next. */
  groups: BackstageItemConfiguration[][];
}
