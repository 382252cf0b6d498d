/*
 * Builds a pane of two stacked texts, a title and a body, whose wording can be replaced. The field
 * initialisers create both through _AddText, after super() and before the rest of the constructor,
 * which then places them. ShowMessage swaps the texts and shows the pane; hiding it is left to the
 * caller.
 */
import { HorizontalAlignment } from '../../../pyxclientfx/core/enums';
import { TextView } from '../../../pyxclientfx/text/TextView';
import { ColorScheme } from '../../../pyxclientfx/theming/ColorScheme';
import { PlatformTextSizes } from '../../../pyxclientfx/theming/platformStyles';
import { ContainerView } from '../../../pyxclientfx/views/ContainerView';
import { PunchlistUi } from '../strings';

/** Covers the list of issues with a message. At first it asks the user to sign in. */
export class UnavailablePane extends ContainerView {
  private readonly m_listEmptyTitle = this._AddText(PunchlistUi.l10n.ALERT_PunchListUnavailable_Title);
  private readonly m_listEmptyBody = this._AddText(PunchlistUi.l10n.ALERT_PunchListUnavailable_Message);

  constructor() {
    super();
    this.SetBackgroundColor(ColorScheme.Current.WidgetBackground);
    // The rows beneath must not take presses.
    this.SetForceEnablePointerEvents();
    this.m_listEmptyTitle.VerticalAxisCenterline().Align(this.VerticalAxisCenterline());
    this.m_listEmptyBody.SetIsMultiline(true);
    // The body hangs from the title's lower edge, so it needs no position of its own.
    this.m_listEmptyBody.AlignTopToBottom(this.m_listEmptyTitle);
  }

  ShowMessage(title: string, body: string): void {
    this.m_listEmptyTitle.SetText(title);
    this.m_listEmptyBody.SetText(body);
    this.Show();
  }

  private _AddText(text: string): TextView {
    const view = new TextView();
    view.Configure({ text: { text, size: PlatformTextSizes.Current.Title, alignment: HorizontalAlignment.Center } });
    // Tied to both edges, the text takes the pane's width, so it is centred within the pane.
    view.AlignLeftToLeft(this);
    view.AlignRightToRight(this);
    view.GetHeightFromPlatformTarget();
    this.AddView(view);
    return view;
  }
}
