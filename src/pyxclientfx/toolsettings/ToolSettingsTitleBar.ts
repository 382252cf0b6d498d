/*
 * Lays out a bar with a title on the left and two square buttons on the right, and restyles it
 * when the widget is pinned or set floating. The bar attaches no press handlers; its owner does
 * that through the public button fields. A title is either given as text or fetched by namespace
 * and key, and both ways share one request slot, so that the last call decides.
 */
import { Button } from '../controls/buttons/Button';
import { ButtonState, Corners, HorizontalAlignment, VerticalAlignment } from '../core/enums';
import { fetchTextFor } from '../core/facade/fetchTextFor';
import { LatestRequest } from '../core/lifetime/LatestRequest';
import { shared } from '../core/shared';
import type { Path } from '../images/paths/Path';
import { TextView } from '../text/TextView';
import { ColorScheme } from '../theming/ColorScheme';
import { ContainerView } from '../views/ContainerView';
import { ICON_SIZE, Icons } from './Icons';

export const CORNER_RADIUS = 4;

const STRINGS = 'ToolSettings';
const HEIGHT = 24;
const BUTTON_SIZE = 20;
const TITLE_INSET = 4;
const TITLE_COLOR = 0xffffffff;

/** The title of the tool settings with the minimize and pin buttons. */
export class ToolSettingsTitleBar extends ContainerView {
  readonly m_popupButton = createButton(Icons.Pinned);
  readonly m_minimizeButton = createButton(Icons.Minimize);
  readonly m_titleLabel = new TextView();
  private readonly m_titleRequest = new LatestRequest(this.Lifetime);

  constructor() {
    super();
    // Without a context the status bar counts as 0 and the bar is 24 high; a status bar of 20
    // makes it 44.
    this.SetHeight(HEIGHT + (shared.s_context?.GetApplicationStatusBarHeightIos() ?? 0));
    this.SetBackgroundColor(ColorScheme.Current.ToolSettingsTitleBarBackground);
    this.m_popupButton.RightEdgeMidpoint().Align(this.RightEdgeMidpoint());
    this.m_minimizeButton.RightEdgeMidpoint().Align(this.m_popupButton.LeftEdgeMidpoint());
    this.m_minimizeButton.SetLocalizedTooltip('TOOLTIP_Minimize', STRINGS);
    this.AddView(this.m_popupButton);
    this.AddView(this.m_minimizeButton);
    this._AddTitleLabel();
    // Also gives the popup button its first tooltip, which nothing above sets.
    this.SetFloating(false);
  }

  SetFloating(isFloating: boolean): void {
    const radius = isFloating ? CORNER_RADIUS : 0;
    this.SetCornerRadius(radius, Corners.Top);
    this.m_popupButton.SetCornerRadius(radius, Corners.TopRight);
    setIcon(this.m_popupButton, isFloating ? Icons.Pin : Icons.Pinned);
    // The tooltip names what a press leads to, not the present state.
    this.m_popupButton.SetLocalizedTooltip(isFloating ? 'TOOLTIP_Pin' : 'TOOLTIP_Unpin', STRINGS);
  }

  SetTitle(title?: string): void {
    // A localized title still on its way would otherwise replace this one when it arrives.
    this.m_titleRequest.Cancel();
    this.m_titleLabel.SetText(title);
  }

  /** The title stays as it is if there is no such text, or if a newer title is set before the text arrives. */
  SetLocalizedTitle(namespace: string, key: string): void {
    // The fetch is bound to the request's lifetime instead of the view's, which lets `Cancel` or a
    // later `Begin` drop it.
    fetchTextFor({ Lifetime: this.m_titleRequest.Begin() }, namespace, key, (title) => {
      if (title) this.m_titleLabel.SetText(title);
    });
  }

  ResetTitle(): void {
    this.SetLocalizedTitle(STRINGS, 'LABEL_ToolSettings');
  }

  private _AddTitleLabel(): void {
    const label = this.m_titleLabel;
    label.AlignTopToTop(this);
    label.AlignBottomToBottom(this);
    label.AlignLeftToLeft(this, TITLE_INSET);
    // Ends the label before the buttons, so that a long title does not run under them.
    label.AlignRightToLeft(this.m_minimizeButton, TITLE_INSET);
    label.SetTextColor(TITLE_COLOR);
    label.SetTextAlignment(HorizontalAlignment.Left);
    label.SetTextVerticalAlignment(VerticalAlignment.Middle);
    // Presses on the text have to reach the bar, whose pointer hooks drag the widget.
    label.SetDisablePointerEvents();
    this.AddView(label);
  }
}

function setIcon(button: Button, icon: Path): void {
  button.SetIcon(icon, ColorScheme.Current.ToolSettingsTitleBarIcon, ICON_SIZE);
}

function createButton(icon: Path): Button {
  const button = new Button();
  button.SetDimensions(BUTTON_SIZE, BUTTON_SIZE);
  setIcon(button, icon);
  button.OnApplyStyle((state) => {
    const isLit = state === ButtonState.Pressed || state === ButtonState.MouseOver;
    button.SetBackgroundColor(isLit ? ColorScheme.Current.ToolSettingsTitleBarButtonHoverBackground : 0);
    return true;
  });
  return button;
}
