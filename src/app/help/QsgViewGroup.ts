import { WebView } from '../../pyxclientfx/viewport/content/WebView';
import { ContainerView } from '../../pyxclientfx/views/ContainerView';
import type { View } from '../../pyxclientfx/views/View';
import { ViewGroup } from '../../pyxclientfx/views/ViewGroup';
import { WebViewContainer } from '../../pyxclientfx/views/WebViewContainer';
import { Toolbar } from '../kit/bars/Toolbar';
import { IconButton } from '../kit/buttons/IconButton';
import { OpenBackstageButton } from '../kit/buttons/OpenBackstageButton';
import { Theme } from '../kit/theme/Theme';
import { HelpAddresses, openLink } from './links';
import { QsgView } from './QsgView';
import { helpStrings } from './strings';

/** The help page. */
export class QsgViewGroup extends ViewGroup {
  toolbar: Toolbar | null = null;

  override GetName(): string {
    return 'Qsg';
  }

  override OnLoad(): void {
    const texts = helpStrings.Texts;
    const guideButton = new IconButton(
      () => this.ShowQsg(),
      'help.png',
      texts.TOOLTIP_QSGButton,
      Theme.toolbarForegroundColor,
    );
    this.toolbar = new Toolbar(null, [new OpenBackstageButton(), texts.BSTAB_LABEL_Help], [guideButton], true);
    this.toolbar.Attach(this.GetContainerView());
    this.AddQsgView();
  }

  override OnUnload(): void {
    this.toolbar = null;
    this.GetContainerView().RemoveAllViews();
  }

  private AddQsgView(): void {
    this._AddBelowToolbar(new QsgView());
  }

  /** The popup presents itself over the whole screen, so its container needs no parent. */
  private ShowQsg(): void {
    new ContainerView().LoadViewGroupByName('QsgPopup');
  }

  public OpenHelpPage(): void {
    openLink(HelpAddresses.onlineHelp);
  }

  /** Shows the documentation inside the app, over the page's content. */
  public ShowHelpPageView(): void {
    const frame = new WebViewContainer();
    const webView = new WebView();
    webView.FitInView(frame);
    webView.LoadWebPage(HelpAddresses.documentation);
    this._AddBelowToolbar(frame);
  }

  private _AddBelowToolbar(view: View): void {
    if (!this.toolbar) return;
    const container = this.GetContainerView();
    view.LeftTopCorner().Align(this.toolbar.LeftBottomCorner());
    view.RightBottomCorner().Align(container.RightBottomCorner());
    container.AddView(view);
  }
}

/** The same page under a name of its own: on the mobile hosts the slide show takes over "Qsg". */
export class HelpViewGroup extends QsgViewGroup {
  override GetName(): string {
    return 'Help';
  }
}
