import { LOGI } from '../../../pyxclientfx/core/log';
import type { ModelInfo } from '../../../yarrowui/modelpicker/messages';
import { TessivaneUi } from '../../shell/TessivaneUi';
import { SearchRequestManager } from '../SearchRequestManager';

/** What both lists of results do when a model has opened. */
export function forgetSearchOfFormerModel(modelInfo: ModelInfo): void {
  LOGI('search: Tessivane.FrontStage.Message.ModelOpened');
  TessivaneUi.ModelInfo = modelInfo;
  SearchRequestManager.ClearSearchRequest();
}
