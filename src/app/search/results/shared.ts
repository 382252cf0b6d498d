import { LOGI } from '../../../pyxclientfx/core/log';
import type { ModelInfo } from '../../../yarrowui/modelpicker/messages';
import { TessivaneUi } from '../../shell/TessivaneUi';
import { SearchRequestManager } from '../SearchRequestManager';

// What the widget and the drawer pane both do.

export function forgetSearchOfFormerModel(modelInfo: ModelInfo): void {
  LOGI('search: Tessivane.FrontStage.Message.ModelOpened');
  TessivaneUi.ModelInfo = modelInfo;
  SearchRequestManager.ClearSearchRequest();
}

/** The pane marks the properties that the search tests. */
export function refreshPropertiesPane(): void {
  (TessivaneUi.PropertiesPane as { Refresh?(): void } | null)?.Refresh?.();
}
