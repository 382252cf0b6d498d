/*
 * Builds a page's top bar from a back button and an optional title. The constructor sizes the bar
 * and creates the button, while the title's view is made by the first SetLabel call and placed
 * against that button. Pressing the button tries the current frontstage's browser control first
 * and opens the backstage if that did not go back.
 */
import { Button } from '../../../controls/buttons/Button';
import { ButtonState, VerticalAlignment } from '../../../core/enums';
import { shared } from '../../../core/shared';
import { IconView } from '../../../images/IconView';
import { ImageView } from '../../../images/ImageView';
import { ResourcePath } from '../../../images/paths/ResourcePath';
import { TextView } from '../../../text/TextView';
import { ContainerView } from '../../../views/ContainerView';
import type { View } from '../../../views/View';
import { getManager } from '../../getManager';

const Properties = {
  DrawerIconPath: 'drawer_8x32.png',
  ComponentMgrIconPath: 'tessivane_32.png',
  Height: 48,
  DrawerWidth: 8,
  IconSize: 32,
  FontSize: 24,
  BackgroundColor: 0x2a2f34ff,
  ForegroundColor: 0xffffffff,
  ButtonColor: 0x00000000,
  ButtonColor_Pressed: 0x4d595fff,
};

/**
 * 8 + 32 + 8 = 48, which equals the bar's height without the status bar, so the button is square.
 */
const BACK_BUTTON_WIDTH = Properties.DrawerWidth + Properties.IconSize + 8;

/** What the back button asks of the control with the id "browser". */
interface BrowserLike {
  /** Returns whether there was a page to go back to. */
  GoBack(): boolean;
}

/** The bar at the top of a page: a button that leads back or to the backstage, and the page's title. */
export class ApplicationBar extends ContainerView {
  m_labelControl: TextView | null;
  private m_backButtonControl: Button;

  override _InitFields(): void {
    super._InitFields();
    this.m_labelControl = null;
  }

  /** Spans the top of a container, to which the caller adds the bar. */
  constructor(container: View) {
    super();
    // Zero when there is no context or it gives no height.
    const statusBarHeight = shared.s_context?.GetApplicationStatusBarHeightIos() ?? 0;
    this.LeftTopCorner().Align(container.LeftTopCorner());
    this.AlignRightToRight(container);
    // With a status bar of 20, for example, the bar is 48 + 20 = 68 high.
    this.SetHeight(Properties.Height + statusBarHeight);
    this.SetBackgroundColor(Properties.BackgroundColor);
    this.m_backButtonControl = this._AddBackButton(statusBarHeight);
  }

  private _AddBackButton(top: number): Button {
    const button = new Button();
    // Starts below the status bar and ends at the bar's bottom, so the button stays 48 high
    // whatever the status bar takes.
    button.LeftTopCorner().Align(this.LeftTopCorner(), 0, false, top);
    button.AlignBottomToBottom(this);
    button.SetWidth(BACK_BUTTON_WIDTH);
    button.OnApplyStyle((state) => {
      // Hovering and pressing look the same.
      const isPressed = state === ButtonState.MouseOver || state === ButtonState.Pressed;
      button.SetBackgroundColor(isPressed ? Properties.ButtonColor_Pressed : Properties.ButtonColor);
      return false;
    });
    button.OnPressed(goBackOrOpenBackstage);
    this._AddBackButtonContent(button);
    this.AddView(button);
    return button;
  }

  private _AddBackButtonContent(button: Button): void {
    const drawer = new IconView();
    drawer.SetPath(new ResourcePath(Properties.DrawerIconPath));
    drawer.SetIconColor(Properties.ForegroundColor);
    drawer.SetDimensions(Properties.DrawerWidth, Properties.IconSize);
    drawer.LeftEdgeMidpoint().Align(button.LeftEdgeMidpoint());
    button.AddView(drawer);

    const app = new ImageView();
    app.SetPath(new ResourcePath(Properties.ComponentMgrIconPath));
    app.SetDimensions(Properties.IconSize, Properties.IconSize);
    app.Midpoint().Align(button.Midpoint());
    // The icon covers much of the button, so pointer events must pass through it for the press to
    // register.
    app.SetDisablePointerEvents();
    button.AddView(app);
  }

  SetLabel(text: string): void {
    // Created once and then reused, so later calls only change the text; a bar that never gets a
    // title has no label view.
    this.m_labelControl ??= this._AddLabel();
    this.m_labelControl.SetText(text);
  }

  private _AddLabel(): TextView {
    const label = new TextView();
    // Hangs on the button's top corner, not the bar's, so the text is centred in the area below
    // the status bar.
    label.LeftTopCorner().Align(this.m_backButtonControl.RightTopCorner());
    label.RightBottomCorner().Align(this.RightBottomCorner());
    label.SetTextColor(Properties.ForegroundColor);
    label.SetTextVerticalAlignment(VerticalAlignment.Middle);
    label.SetTextSize(Properties.FontSize);
    label.SetDisablePointerEvents();
    this.AddView(label);
    return label;
  }
}

/**
 * Uses no this, so it can be handed to OnPressed directly.
 */
function goBackOrOpenBackstage(): void {
  const browser = getManager().Frontstage()?.GetControl('browser') as Partial<BrowserLike> | null | undefined;
  // The backstage opens in each of these cases: no frontstage, no control with that id, a control
  // without GoBack, or a GoBack that returns false.
  if (!browser?.GoBack?.()) getManager().Backstage().Open();
}
