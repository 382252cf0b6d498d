/*
 * Builds a complete alert in its constructor: title bar, message and, if there is a close title, a
 * row of buttons. The `look` supplies the background and the classes of the bar and the close
 * button, so subclasses differ only in the look they pass. The message is measured first, because
 * its height decides that of the dialog.
 */
import { TextView } from '../../../pyxclientfx/text/TextView';
import type { View } from '../../../pyxclientfx/views/View';
import type { DialogLook } from '../../../yarrowui/dialogs/ButtonDialogBase';
import { addButtonRow, ownUnshownButtons } from '../../../yarrowui/dialogs/buttonRow';
import { TitledDialog } from '../../../yarrowui/dialogs/TitledDialog';
import { LayoutScheme } from '../theme/LayoutScheme';
import { Theme } from '../theme/Theme';

const TEXT_SIZE = { width: 250, height: 75 };
/**
 * Height added to that of the message: the smallest alert is 75 + 108 = 183 high with buttons and
 * 75 + 44 = 119 without.
 */
const EXTRA_HEIGHT_WITH_BUTTONS = 108;
const EXTRA_HEIGHT = 44;
const MARGIN = LayoutScheme.smallMargin;

export type AlertArguments = [
  title: string | null | undefined,
  content: string,
  /** Without it the alert shows no buttons at all. */
  closeButtonTitle?: string | null,
  otherButtons?: readonly View[] | null,
];

/** A small message, as high as a long text needs, with a title bar and a row of buttons. It cannot be dragged. */
export class AlertBase extends TitledDialog {
  constructor(look: DialogLook, ...[title, content, closeButtonTitle, otherButtons]: AlertArguments) {
    super('ignore');
    this.SetBackgroundColor(look.background());
    // An empty title counts as none, just like null.
    const extraHeight = closeButtonTitle ? EXTRA_HEIGHT_WITH_BUTTONS : EXTRA_HEIGHT;
    this._Arrange(new look.Toolbar(title), createMessage(content), extraHeight);
    if (closeButtonTitle) {
      const closeButton = new look.TextButton(() => this.Dismiss(), null, closeButtonTitle);
      addButtonRow(this, [closeButton, ...(otherButtons ?? [])], MARGIN);
    } else {
      // The other buttons never enter the view tree here, so the dialog takes them over to end
      // them together with itself.
      ownUnshownButtons(this, otherButtons);
      this.ShouldDismissOnEscape = () => false;
    }
  }
}

function createMessage(text: string): TextView {
  const message = new TextView(TextView.MultiTextViewType);
  message.Configure({
    ...TEXT_SIZE,
    text: {
      text,
      size: LayoutScheme.defaultFontSize,
      color: Theme.foregroundColor,
      padding: [MARGIN, MARGIN, MARGIN, MARGIN],
    },
  });
  // The text, its padding and the line mode must be set before `Measure`, or the height would be
  // that of another layout. A short text keeps the minimum of 75.
  message.SetIsMultiline(true);
  message.SetHeight(Math.max(TEXT_SIZE.height, message.Measure(TEXT_SIZE.width, 0).height));
  return message;
}
