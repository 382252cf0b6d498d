/*
 * Builds a bar of fixed height from a back button, a title placed against that button, and a line
 * along the bottom edge. A press of the button and a call from the owner, as in coverWithPage,
 * both end in Close, which runs the one stored handler. The bar doesn't remove itself from its
 * parent: the handler has to do that.
 */
import { Button } from '../../controls/buttons/Button';
import { ButtonState, HorizontalAlignment, VerticalAlignment } from '../../core/enums';
import { PlatformResourcePath } from '../../images/paths/PlatformResourcePath';
import { TextView } from '../../text/TextView';
import { ColorScheme } from '../../theming/ColorScheme';
import { LayoutScheme } from '../../theming/LayoutScheme';
import { ContainerView } from '../../views/ContainerView';
import { setAccessibleName } from '../../views/helpers/setAccessibleName';
import { View } from '../../views/View';
import { zoneStrings } from '../strings';

const BACK_ICON = new PlatformResourcePath('widget/widget_back_24.png');

/** The bar above a page that covers a widget's content, with the page's title and a back button. */
export class InWidgetNavigationHeader extends ContainerView {
  /**
   * Null until OnClose sets it and again once Close has taken it; closing does nothing then.
   */
  private m_closeHandler: (() => void) | null;

  override _InitFields(): void {
    super._InitFields();
    this.m_closeHandler = null;
  }

  constructor(title?: string | null) {
    super();
    this.SetHeight(LayoutScheme.Current.InWidgetNavHeaderHeight);
    this.SetBackgroundColor(ColorScheme.Current.WidgetBackground);
    // The button is created first, as the argument, because the title takes its left, top and
    // bottom edges from it.
    this._AddTitle(this._AddBackButton(), title);
    this._AddSeparator();
  }

  private _AddBackButton(): Button {
    const layout = LayoutScheme.Current;
    const button = new Button();
    setAccessibleName(button, zoneStrings.Texts.LABEL_BackToWidget);
    button.SetDimensions(layout.InWidgetNavBackButtonSize, layout.InWidgetNavBackButtonSize);
    button.AlignLeftToLeft(this, layout.InWidgetNavHeaderXPadding);
    button.AlignTopToTop(this, layout.InWidgetNavHeaderYPadding);
    button.OnApplyStyle((state) => {
      // Colors are read anew on each call, whereas the sizes in layout stay those from
      // construction.
      const { InWidgetNavHeaderHoverColor, InWidgetNavHeaderForeground } = ColorScheme.Current;
      const isHovered = state === ButtonState.MouseOver || state === ButtonState.Pressed;
      const color = isHovered ? InWidgetNavHeaderHoverColor : InWidgetNavHeaderForeground;
      button.SetIcon(BACK_ICON, color, layout.InWidgetNavBackIconSize);
      return true;
    });
    // The handler is looked up at the press, so it can be set after construction.
    button.OnPressed(() => this.Close());
    this.AddView(button);
    return button;
  }

  private _AddTitle(backButton: Button, text?: string | null): void {
    const title = new TextView();
    title.SetTextColor(ColorScheme.Current.InWidgetNavHeaderForeground);
    title.SetTextSize(LayoutScheme.Current.InWidgetNavTitleFontSize);
    title.SetTextAlignment(HorizontalAlignment.Left);
    title.SetTextVerticalAlignment(VerticalAlignment.Middle);
    title.SetText(text);
    title.AlignLeftToRight(backButton);
    title.AlignRightToRight(this);
    title.AlignTopToTop(backButton);
    title.AlignBottomToBottom(backButton);
    this.AddView(title);
  }

  private _AddSeparator(): void {
    const { InWidgetNavHeaderBorderSize, WidgetBorderSize } = LayoutScheme.Current;
    const separator = new View();
    separator.SetHeight(InWidgetNavHeaderBorderSize);
    separator.SetBackgroundColor(ColorScheme.Current.InWidgetNavHeaderBorder);
    // The side gaps leave room for the border that coverWithPage draws around the header, which
    // has no bottom edge; this line takes its place.
    separator.AlignLeftToLeft(this, WidgetBorderSize);
    separator.AlignRightToRight(this, WidgetBorderSize);
    separator.AlignBottomToBottom(this);
    this.AddView(separator);
  }

  /** Sets the handler that ends the navigation. It runs once. */
  OnClose(handler: () => void): void {
    // Replaces an earlier handler, which then never runs.
    this.m_closeHandler = handler;
  }

  Close(): void {
    const handler = this.m_closeHandler;
    // Cleared before the call, so that a handler that leads back to Close, say through the page's
    // own close function, doesn't run twice and remove the views again.
    this.m_closeHandler = null;
    handler?.();
  }
}
