import { MarkupAttachmentsPage } from '../../app/issues/form/MarkupAttachmentsPage';
import { TessivaneUi } from '../../app/shell/TessivaneUi';
import { getManager } from '../../pyxclientfx/configurableui/getManager';
import { PyxClientFx } from '../../pyxclientfx/core/facade/PyxClientFx';
import { StateKey } from '../core/stateKeys';

/** The pictures of a clash. Before it leaves the review for a picture, it tells the review not to reset itself. */
export class ClashIssuesAttachmentsPage extends MarkupAttachmentsPage {
  constructor() {
    super({ offersCameraOnPhones: true });
  }

  override OnAddScreenshotButtonPress(): void {
    TessivaneUi.markupMode = 'Screenshot';
    PyxClientFx.AbstractUiState.SetValue(StateKey.OpenScreenshotStage, true);
    super.OnAddScreenshotButtonPress();
  }

  protected override _RequestPhoto(source: 'Camera' | 'Gallery'): void {
    PyxClientFx.AbstractUiState.SetValue(StateKey.OpenRedlineStage, true);
    getManager().Frontstage('imagePicker')?.Open();
    super._RequestPhoto(source);
  }
}
