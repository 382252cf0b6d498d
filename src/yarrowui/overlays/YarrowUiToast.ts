import { Button } from '../../pyxclientfx/controls/buttons/Button';
import { HorizontalAlignment, VerticalAlignment } from '../../pyxclientfx/core/enums';
import type { Release } from '../../pyxclientfx/core/lifetime/Lifetime';
import { TextView } from '../../pyxclientfx/text/TextView';
import { ContainerView } from '../../pyxclientfx/views/ContainerView';
import { setShown } from '../../pyxclientfx/views/helpers/setShown';
import { uiContext } from '../core/uiContext';

const WHITE = 0xffffffff;
const HEIGHT = 50;
const MARGIN = 15;
const PADDING = 10;
const LABEL_PADDING = 5;
const CORNER = { radius: 3 };

type Handler = (() => void) | null;

/**
 * A banner along the bottom of its parent that shows a message, and optionally a button, for a given time. Every display
 * ends exactly once: by its time, by the next display, by `Clear` or by its button.
 */
export class YarrowUiToast extends ContainerView {
  readonly m_button = new Button();
  readonly m_textView = new TextView();
  m_message: string | null = null;
  private m_onTimeout: Handler = null;
  private m_onButtonPressed: Handler = null;
  private m_cancelTimeout: Release | null = null;

  constructor(parentView: ContainerView) {
    super();
    this.Configure({ height: HEIGHT, background: 0x000000b2, corner: CORNER });
    this.AlignLeftToLeft(parentView, MARGIN);
    this.AlignRightToRight(parentView, MARGIN);
    this.AlignBottomToBottom(parentView, MARGIN);
    this._AddButton();
    this._AddMessage();
    this.Hide();
    parentView.AddView(this);
  }

  /** Shows a message for `time` milliseconds. The display before it ends as if its time had run out. */
  Display(
    message: string,
    buttonText?: string | null,
    time = 0,
    onTimeout: Handler = null,
    onButtonPressed: Handler = null,
  ): void {
    this.Clear(true);
    // The timeout handler may have shown a message of its own, which this one replaces too.
    if (this.m_message !== null) this.Clear(true);
    this.m_cancelTimeout?.();
    this.m_message = message;
    this.m_onTimeout = onTimeout;
    this.m_onButtonPressed = onButtonPressed;
    this.m_textView.SetText(message);
    this.m_button.SetLabel(buttonText);
    setShown(this.m_button, Boolean(buttonText));
    this.Show();
    this.BringToFront();
    this.m_cancelTimeout = this.Lifetime.Delay(time, () => this.Clear(true));
  }

  /** Ends the current display. Handlers run last, so that they can show the next one. */
  Clear(fireTimeout = false): void {
    const onTimeout = this.m_onTimeout;
    this.Hide();
    this._Forget();
    if (fireTimeout) onTimeout?.();
  }

  /** Without a button handler the banner stays until its time runs out. */
  private ButtonPressed(): void {
    const onButtonPressed = this.m_onButtonPressed;
    if (!onButtonPressed) return;
    this.Clear();
    onButtonPressed();
  }

  override OnDestroy(): void {
    this._Forget();
    super.OnDestroy();
  }

  private _Forget(): void {
    this.m_cancelTimeout?.();
    this.m_message = null;
    this.m_onTimeout = null;
    this.m_onButtonPressed = null;
  }

  private _AddButton(): void {
    const button = this.m_button;
    button.Configure({ width: 150, height: 40, background: 0x008be1ff, corner: CORNER });
    button.SetLabel('');
    button.GetLabelView()?.Configure({
      text: {
        color: WHITE,
        alignment: HorizontalAlignment.Center,
        verticalAlignment: VerticalAlignment.Middle,
        padding: [LABEL_PADDING, 0, LABEL_PADDING, 0],
      },
    });
    button.RightEdgeMidpoint().Align(this.RightEdgeMidpoint(), PADDING);
    button.OnPressed(() => this.ButtonPressed());
    this.AddView(button);
  }

  private _AddMessage(): void {
    const text = this.m_textView;
    text.Configure({ text: { size: 18, color: WHITE, verticalAlignment: VerticalAlignment.Middle } });
    if (uiContext().IsIosPlatform()) text.SetHeight(HEIGHT);
    else text.GetHeightFromPlatformTarget();
    text.LeftEdgeMidpoint().Align(this.LeftEdgeMidpoint(), PADDING);
    text.AlignRightToLeft(this.m_button);
    this.AddView(text);
  }
}
