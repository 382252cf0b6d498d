/*
 * Remembers the model info from the latest opening and hands it to a new panel each time the popup
 * is shown.
 */
import type { Message } from '../../pyxclientfx/core/bridge/Message';
import type { StatusFieldParams } from '../../pyxclientfx/statusbar/StatusField';
import type { ModelInfo } from '../../yarrowui/modelpicker/messages';
import { ButtonStatusField } from '../kit/ButtonStatusField';
import { SavedViewsPanel } from './SavedViewsPanel';
import { savedViewStrings } from './strings';

/** The status field whose button opens the panel of saved views. */
export class SavedViewsStatusField extends ButtonStatusField {
  modelInfo?: ModelInfo;

  constructor() {
    super();
    // Subscribed at construction and not in OnLoad, so a model that opens before the button exists
    // is noted too.
    this.Lifetime.OnWholeMessage('Tessivane.FrontStage.Message.ModelOpened', (event) => this.OnModelOpened(event));
  }

  GetName(): string {
    return 'SavedViews';
  }

  override OnLoad(params?: StatusFieldParams | null): void {
    super.OnLoad(params);
    this._AddButton('saved_views.png', savedViewStrings.Texts.TOOLTIP_SavedViews, () => this.ShowSavedViewsPopup());
    this.m_button.ShowLabel(false);
  }

  /**
   * A message without data clears the info of the previous model.
   */
  OnModelOpened(event: Message<'Tessivane.FrontStage.Message.ModelOpened'>): void {
    this.modelInfo = event.GetData()?.modelInfo;
  }

  ShowSavedViewsPopup(): void {
    const panel = this.Lifetime.Own(new SavedViewsPanel());
    panel.modelInfo = this.modelInfo;
    panel.ShowAboveField(this.m_button);
    // The constructor of the panel does not fetch, so the list is requested here, after the popup
    // is shown.
    panel.OnRefresh();
  }
}
