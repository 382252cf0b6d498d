import type { IStageConfigurable } from '../items/IStageConfigurable';
import type { FrontstageImpl } from './FrontstageImpl';

/** Returns an item's stage with its own type. The item itself knows only the part of it that all items use. */
export function stageOf(item: IStageConfigurable): FrontstageImpl | null {
  return item.CurrentStage as FrontstageImpl | null;
}
