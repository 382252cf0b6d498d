import { ProgressBarView } from '../../pyxclientfx/controls/native/ProgressBarView';
import type { PackedColor } from '../../pyxclientfx/core/colors';
import type { TextView } from '../../pyxclientfx/text/TextView';
import { ContainerView } from '../../pyxclientfx/views/ContainerView';
import { noteClosableView } from '../../pyxclientfx/views/helpers/closableViews';
import type { View } from '../../pyxclientfx/views/View';
import { TessivaneBasicTextButton } from '../buttons/TessivaneBasicTextButton';
import { LayoutScheme } from '../core/LayoutScheme';
import { l10n } from '../core/l10n';
import { BOX_BUTTON_SIZE, BOX_CORNER, boxColors, createMessageLabel, fitMessageToScreen, isMeasured } from './boxLook';

const INITIAL_SIZE = { width: 200, height: 200 };
const BAR_SIZE = { width: 300, height: 32 };
const MARGIN = LayoutScheme.current.SmallMargin;

/** A box with a message over a progress bar. It shows itself once it has been fitted to its content. */
export class ProgressView extends ContainerView {
  readonly label?: TextView;
  readonly progressBar = new ProgressBarView();
  private cancelButton?: TessivaneBasicTextButton;
  private readonly textColor: PackedColor;
  /** True once the box is about to be fitted to its content, which happens only once. */
  sizeFixed = false;

  /** `lightBackground` gives the dark box; a message of null builds no label. */
  constructor(lightBackground?: boolean, message: string | null = l10n.LABEL_LoadingDotDotDot) {
    super();
    const colors = boxColors(lightBackground);
    this.textColor = colors.text;
    this.Configure({ background: colors.background, corner: BOX_CORNER, ...INITIAL_SIZE });
    if (message !== null) {
      this.label = createMessageLabel('ProgressView_Label', message, this.textColor);
      this._AddRow(this.label);
    }
    this.progressBar.Configure(BAR_SIZE);
    this._AddRow(this.progressBar, this.label);
    this.Hide();
  }

  /** Takes a whole percentage from 0 to 100. */
  SetProgress(value: number): void {
    this.progressBar.SetProgress(value);
  }

  /** Presents the box over the whole screen with a Cancel button, which Escape and a browser's Back press too. */
  PresentCancellable(backingColor: PackedColor, onCancel: () => void): void {
    this.cancelButton = new TessivaneBasicTextButton(onCancel, null, l10n.BUTTON_Cancel);
    this.cancelButton.Configure(BOX_BUTTON_SIZE);
    this._AddRow(this.cancelButton, this.progressBar);
    this.PresentCentered(null, null, true, backingColor);
    noteClosableView(this, onCancel);
  }

  /** Fits the box to its content and shows it, once the host has measured both the bar and the label. */
  public FixLayout(): void {
    const { label, progressBar } = this;
    if (this.sizeFixed || progressBar.GetHeight() <= 0 || (label && !isMeasured(label))) return;
    this.sizeFixed = true;
    this.Lifetime.Delay(0, () => {
      if (label) fitMessageToScreen(label);
      const contentWidth = Math.max(progressBar.GetWidth(), label?.GetWidth() ?? 0);
      const labelRoom = label ? MARGIN + label.GetHeight() : 0;
      const buttonRoom = this.cancelButton ? MARGIN + this.cancelButton.GetHeight() : 0;
      const height = 2 * MARGIN + labelRoom + progressBar.GetHeight() + buttonRoom;
      this.SetDimensions(2 * MARGIN + contentWidth, height);
      this.Show();
    });
  }

  private _AddRow(view: View, above?: View): void {
    view.HorizontalAxisCenterline().Align(this.HorizontalAxisCenterline());
    if (above) view.AlignTopToBottom(above, MARGIN);
    else view.AlignTopToTop(this, MARGIN);
    view.OnLayoutChanged = () => this.FixLayout();
    view.RequestLayoutChangedCallback();
    this.AddView(view);
  }
}
