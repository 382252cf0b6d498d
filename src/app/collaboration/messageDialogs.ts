import type { PackedColor } from '../../pyxclientfx/core/colors';
import { LineBreakMode, VerticalAlignment } from '../../pyxclientfx/core/enums';
import { TextView } from '../../pyxclientfx/text/TextView';
import { ColorScheme } from '../../pyxclientfx/theming/ColorScheme';
import { ContainerView } from '../../pyxclientfx/views/ContainerView';
import type { View } from '../../pyxclientfx/views/View';
import type { BasicTextButtonArguments } from '../../yarrowui/buttons/BasicTextButtonBase';
import { BUTTON_ROW_HEIGHT, type ButtonDialogArguments } from '../../yarrowui/dialogs/ButtonDialogBase';
import { DeviceIsPhone, GetDeviceScreenWidth } from '../../yarrowui/helpers/device';
import { Theme } from '../kit/theme/Theme';

// The parts of the alerts and questions that both generations of the screens show.

export const MESSAGE_HEIGHT = 120;
const MESSAGE_WIDTH = 400;
const TEXT_SIZE = 16;
const INSET = 10;

const TOP_INSET = 140;

/** Gives a label the look of these screens' texts, which wrap. */
export function wrapText(label: TextView, size: number): void {
  label.SetIsMultiline(true);
  label.Configure({ text: { size, color: Theme.foregroundColor, lineBreakMode: LineBreakMode.WordWrap } });
}

export function createWrappingLabel(text = '', size = TEXT_SIZE): TextView {
  const label = new TextView(TextView.MultiTextViewType);
  wrapText(label, size);
  label.SetText(text);
  return label;
}

/** It is as high as given, and higher only for a message that needs more. */
export function createQuestionContent(message: string, background: PackedColor, height: number): ContainerView {
  const label = createWrappingLabel(message);
  label.SetTextVerticalAlignment(VerticalAlignment.Top);
  const textHeight = label.Measure(messageWidth() - 2 * INSET, 0).height;
  const content = createContent(background, Math.max(height, textHeight + INSET));
  label.FitInView(content, INSET, INSET, INSET, 0);
  return content;
}

export function createAlertContent(message: string): ContainerView {
  const label = createWrappingLabel(message);
  label.SetTextVerticalAlignment(VerticalAlignment.Middle);
  // An alert's only button lies over the lower part of its content.
  label.SetTextPadding(INSET, 0, INSET, BUTTON_ROW_HEIGHT);
  const height = Math.max(MESSAGE_HEIGHT, label.Measure(messageWidth(), 0).height);
  const content = createContent(ColorScheme.Current.BackgroundColor, height);
  label.FitInView(content);
  return content;
}

/** The classes with which one generation of the screens builds its dialogs. */
interface DialogKit<KitDialog extends View> {
  Dialog: new (...args: ButtonDialogArguments) => KitDialog;
  Button: new (...args: BasicTextButtonArguments) => View;
}

/** Accepting calls back before the dialog closes, and refusing afterwards. `Dismiss` doesn't call back. */
export function presentQuestion<KitDialog extends View>(
  kit: DialogKit<KitDialog>,
  title: string,
  content: View,
  labels: { close: string; accept: string },
  callback?: ((isAccepted: boolean) => void) | null,
): KitDialog {
  const accept = () => {
    callback?.(true);
    dialog.Dismiss();
  };
  const buttons = [new kit.Button(accept, null, labels.accept)];
  const dialog = new kit.Dialog(title, content, labels.close, buttons, false, () => callback?.(false));
  presentModally(dialog);
  return dialog;
}

export function presentModally(dialog: View): void {
  dialog.PresentCentered(null, DeviceIsPhone() ? null : TOP_INSET, true);
}

function messageWidth(): number {
  return Math.min(MESSAGE_WIDTH, GetDeviceScreenWidth());
}

function createContent(background: PackedColor, height: number): ContainerView {
  const content = new ContainerView();
  content.Configure({ background, width: messageWidth(), height });
  return content;
}
