/*
 * Lays out a message line, a progress bar and a cancel button once, in the constructor, and from
 * then on changes what shows and how high the box is. `Update` switches between a tall form with
 * all three parts and a low form with the message alone. `Present` and `HideLater` share the
 * handle of one delayed hide, so showing the box again revokes a hide that was asked for earlier.
 * A press on the button goes straight to the callback that the creator passed in.
 */
import { Button } from '../../pyxclientfx/controls/buttons/Button';
import { ProgressBarView } from '../../pyxclientfx/controls/native/ProgressBarView';
import { HorizontalAlignment } from '../../pyxclientfx/core/enums';
import type { Release } from '../../pyxclientfx/core/lifetime/Lifetime';
import { TextView } from '../../pyxclientfx/text/TextView';
import { ColorScheme as FrameworkColors } from '../../pyxclientfx/theming/ColorScheme';
import { PlatformTextStyles } from '../../pyxclientfx/theming/platformStyles';
import { ContainerView } from '../../pyxclientfx/views/ContainerView';
import { setShown } from '../../pyxclientfx/views/helpers/setShown';
import { ColorScheme } from '../core/ColorScheme';
import { LayoutScheme } from '../core/LayoutScheme';
import { uiContext } from '../core/uiContext';

const { SmallMargin: MARGIN, DefaultFontSize: TEXT_SIZE } = LayoutScheme.current;
const WHITE = 0xffffffff;
const HEIGHT_WITH_PROGRESS = 64;
const HEIGHT_WITHOUT_PROGRESS = 32;
const CANCEL_BUTTON_SIZE = 24;
const HIDE_DELAY_MS = 3000;

/** The green look that the change-set controls of a tile share. */
export const CHANGE_SETS_LOOK = { background: ColorScheme.Dark.SignInButtonBackground, corner: { radius: 5 } };

/** Shows how far the download of a model's change sets is, with a button that cancels it. */
export class ChangeSetsMessageBox extends ContainerView {
  private readonly m_message = new TextView();
  readonly progressBar = new ProgressBarView();
  readonly cancelButton = new Button();
  /**
   * Calling it revokes the delayed hide. The field keeps its last handle after the hide has run,
   * so a release may be called late or more than once.
   */
  private m_cancelDelayedHide: Release | null = null;

  constructor(onCancel: () => void) {
    super();
    this.Configure({ ...CHANGE_SETS_LOOK, height: HEIGHT_WITH_PROGRESS });
    this._AddMessage();
    this._AddProgressBar();
    this._AddCancelButton(onCancel);
  }

  /** Shows the box on top. A hide that is pending from the previous download is cancelled. */
  Present(): void {
    this.m_cancelDelayedHide?.();
    this.Show();
    this.BringToFront();
  }

  /** Without a progress only the message shows; without a message the text stays. */
  Update(progress?: number | null, message?: string | null): void {
    // The test is against null, so a progress of 0 counts as progress and shows an empty bar.
    const hasProgress = progress != null;
    // `Update(null, 'Done')` shrinks the box from 64 to 32. The bar and the button hang from the
    // bottom edge and would then lie over the message, which is why they are hidden below.
    this.SetHeight(hasProgress ? HEIGHT_WITH_PROGRESS : HEIGHT_WITHOUT_PROGRESS);
    this.m_message.SetTextAlignment(hasProgress ? HorizontalAlignment.Left : HorizontalAlignment.Center);
    for (const view of [this.progressBar, this.cancelButton]) {
      setShown(view, hasProgress);
    }
    if (hasProgress) this.progressBar.SetProgress(progress);
    // An empty string is not null, so it clears the text.
    if (message != null) this.m_message.SetText(message);
  }

  HideLater(): void {
    // Releasing the earlier timer first makes repeated calls restart the delay, so the box hides
    // three seconds after the last one.
    this.m_cancelDelayedHide?.();
    this.m_cancelDelayedHide = this.Lifetime.Delay(HIDE_DELAY_MS, () => this.Hide());
  }

  private _AddMessage(): void {
    const top = uiContext().IsAndroidPlatform() ? 0 : MARGIN;
    // The label ends at 32 whatever its top is, so it just fits the low form: with a margin of 8
    // it is 24 high, on Android 32.
    const height = HEIGHT_WITHOUT_PROGRESS - top;
    this.m_message.Configure({ height, text: { text: '', color: WHITE, size: TEXT_SIZE } });
    this.m_message.AlignLeftToLeft(this, MARGIN);
    this.m_message.AlignRightToRight(this, MARGIN);
    this.m_message.AlignTopToTop(this, top);
    this.AddView(this.m_message);
  }

  private _AddProgressBar(): void {
    this.progressBar.Configure({ height: TEXT_SIZE, background: WHITE });
    this.progressBar.SetProgress(0);
    this.progressBar.AlignLeftToLeft(this, MARGIN);
    // Leaves room for the button with a margin on both sides of it: a margin of 8 gives 8 + 24 + 8
    // = 40.
    this.progressBar.AlignRightToRight(this, 2 * MARGIN + CANCEL_BUTTON_SIZE);
    this.progressBar.AlignBottomToBottom(this, MARGIN);
    this.AddView(this.progressBar);
  }

  private _AddCancelButton(onCancel: () => void): void {
    const button = this.cancelButton;
    const title = { title: 'x', color: FrameworkColors.Current.AppBarForeground };
    button.Configure({ width: CANCEL_BUTTON_SIZE, height: CANCEL_BUTTON_SIZE, title });
    button.GetLabelView()?.SetStyle(PlatformTextStyles.Current.Body1);
    button.AlignRightToRight(this, MARGIN);
    button.AlignBottomToBottom(this, MARGIN);
    button.OnPressed(onCancel);
    this.AddView(button);
  }
}
