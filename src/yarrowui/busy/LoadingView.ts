import type { PackedColor } from '../../pyxclientfx/core/colors';
import { PyxClientFx } from '../../pyxclientfx/core/facade/PyxClientFx';
import type { Release } from '../../pyxclientfx/core/lifetime/Lifetime';
import type { TextView } from '../../pyxclientfx/text/TextView';
import { ContainerView } from '../../pyxclientfx/views/ContainerView';
import { noteBusyCover } from '../../pyxclientfx/views/helpers/closableViews';
import type { View } from '../../pyxclientfx/views/View';
import { TessivaneBasicTextButton } from '../buttons/TessivaneBasicTextButton';
import { l10n } from '../core/l10n';
import { screenContainer } from '../core/uiContext';
import { PyxClientFxUiSpinnerView } from '../native/PyxClientFxUiSpinnerView';
import { BOX_BUTTON_SIZE, BOX_CORNER, boxColors, createMessageLabel, fitMessageToScreen, isMeasured } from './boxLook';

export interface LoadingViewOptions {
  /** "Loading..." when absent; null builds no label. */
  message?: string | null;
  /** True gives the dark box with white text. */
  lightBackground?: boolean;
  /** Adds a button that dismisses the view and tells the host to abort. The message becomes "Processing...". */
  AbortButton?: boolean;
}

export interface LoadingViewPresentation {
  container?: ContainerView | null;
  topInset?: number | null;
  /** True when absent. */
  modal?: boolean;
  backingColor?: PackedColor;
  dismissWhenTouchedOutside?: boolean;
}

/** The host stops the running conversion when this abstract UI state becomes true. */
const ABORT_STATE_KEY = 'Tessivane.Message.SynchronizePyxDb';
const DEFAULT_DELAY_MS = 500;
const DEFAULT_BACKING_COLOR = 0x000000a0;
const INITIAL_SIZE = { width: 200, height: 74 };
const PADDING = 10;
const SPINNER_SIZE = 64;
/** The extra height of the spinner's frame makes room for the abort button. */
const SPINNER_HEIGHT_WITH_ABORT = 100;

/** A box with a spinner and a message. It shows only after a delay, so that short waits show nothing. */
export class LoadingView extends ContainerView {
  readonly spinner = new PyxClientFxUiSpinnerView();
  readonly label?: TextView;
  readonly cancelButton?: TessivaneBasicTextButton;
  private readonly textColor: PackedColor;
  /** True once the box is about to be fitted to its content, which happens only once. */
  sizeFixed = false;
  private m_cancelDelayedShow: Release | null = null;

  constructor(options?: LoadingViewOptions | null) {
    super();
    const { message = l10n.LABEL_LoadingDotDotDot, lightBackground, AbortButton } = options ?? {};
    const colors = boxColors(lightBackground);
    this.textColor = colors.text;
    this.Configure({ background: colors.background, corner: BOX_CORNER, ...INITIAL_SIZE });
    this._AddSpinner(!lightBackground);
    if (message !== null) this.label = this._AddLabel(message);
    if (AbortButton) this.cancelButton = this._AddAbortButton();
    this.Hide();
  }

  /** Shows the view after the delay in milliseconds; 0 or null shows it at once. It replaces a pending show. */
  StartAnimating(delayMs: number | null = DEFAULT_DELAY_MS): void {
    this.m_cancelDelayedShow?.();
    this.spinner.SetDelay(0);
    this.spinner.StartAnimating();
    if (delayMs && delayMs > 0) this.m_cancelDelayedShow = this.Lifetime.Delay(delayMs, () => this._ShowWithLayer());
    else this._ShowWithLayer();
  }

  /** Hides the view and its modal layer, and cancels a pending show. */
  StopAnimating(): void {
    this.m_cancelDelayedShow?.();
    this.Hide();
    this.HideModalBackingView();
    this.spinner.StopAnimating();
  }

  /** Unlike other views, it takes one object of options. The modal layer stays hidden until the view shows. */
  override PresentCentered(options?: LoadingViewPresentation | ContainerView | null): void {
    const presentation = options instanceof ContainerView ? { container: options } : (options ?? {});
    const { container, topInset, modal = true, backingColor = DEFAULT_BACKING_COLOR } = presentation;
    // An owner may have started the view first.
    const hidesLayer = !this.m_visible;
    super.PresentCentered(container, topInset, modal, backingColor, presentation.dismissWhenTouchedOutside, hidesLayer);
    if (modal && !presentation.dismissWhenTouchedOutside && this.GetParent() === screenContainer()) noteBusyCover(this);
  }

  /** Fits the box to its content, once the host has measured that. */
  public FixLayout(): void {
    const isSpinnerMeasured = this.spinner.GetWidth() >= 0 && this.spinner.GetHeight() >= 0;
    if (this.sizeFixed || !isSpinnerMeasured || (this.label && !isMeasured(this.label))) return;
    this.sizeFixed = true;
    this.Lifetime.Delay(0, () => {
      if (this.label) fitMessageToScreen(this.label);
      const contentWidth = Math.max(this.spinner.GetWidth(), this.label?.GetWidth() ?? 0);
      const labelRoom = this.label ? PADDING + this.label.GetHeight() : 0;
      this.SetDimensions(2 * PADDING + contentWidth, 2 * PADDING + this.spinner.GetHeight() + labelRoom);
    });
  }

  private _ShowWithLayer(): void {
    this.Show();
    this.ShowModalBackingView();
  }

  private _AddSpinner(isDark: boolean): void {
    const { spinner } = this;
    spinner.Configure({ id: 'Spinner_Loading', width: SPINNER_SIZE, height: SPINNER_SIZE });
    if (isDark) spinner.SetDark(true);
    spinner.HorizontalAxisCenterline().Align(this.HorizontalAxisCenterline());
    spinner.AlignTopToTop(this, PADDING);
    this._AddContent(spinner);
  }

  private _AddLabel(message: string): TextView {
    const label = createMessageLabel('Text_Loading', message, this.textColor);
    label.AlignLeftToLeft(this, PADDING);
    label.AlignBottomToBottom(this, PADDING);
    this._AddContent(label);
    return label;
  }

  private _AddContent(view: View): void {
    view.OnLayoutChanged = () => this.FixLayout();
    view.RequestLayoutChangedCallback();
    this.AddView(view);
  }

  private _AddAbortButton(): TessivaneBasicTextButton {
    const button = new TessivaneBasicTextButton(() => this._Abort(), null, l10n.YARROW_NFS_LABEL_Abort);
    button.Configure(BOX_BUTTON_SIZE);
    button.HorizontalAxisCenterline().Align(this.HorizontalAxisCenterline());
    button.AlignBottomToBottom(this, PADDING);
    this.AddView(button);
    this.spinner.SetHeight(SPINNER_HEIGHT_WITH_ABORT);
    this.label?.SetText(l10n.LABEL_ProcessingDot);
    this.label?.AlignBottomToTop(button);
    return button;
  }

  private _Abort(): void {
    this.Dismiss();
    PyxClientFx.AbstractUiState.SetValue(ABORT_STATE_KEY, true);
  }
}
