/*
 * Builds the parts of the chat panel and places them: a toolbar at the top, the message list in
 * the middle and an input bar at the bottom. The functions share the measures below, so that the
 * parts meet without overlapping. The field has to be in its bar before addAttachButton shortens
 * it.
 */
import { FontWeight, VerticalAlignment } from '../../../pyxclientfx/core/enums';
import { noteTypedText } from '../../../pyxclientfx/text/noteTypedText';
import { TextField } from '../../../pyxclientfx/text/TextField';
import { TextView } from '../../../pyxclientfx/text/TextView';
import { LayoutScheme } from '../../../pyxclientfx/theming/LayoutScheme';
import { ContainerView } from '../../../pyxclientfx/views/ContainerView';
import { setAccessibleName } from '../../../pyxclientfx/views/helpers/setAccessibleName';
import type { View } from '../../../pyxclientfx/views/View';
import { uiContext } from '../../../yarrowui/core/uiContext';
import { Toolbar } from '../../kit/bars/Toolbar';
import { Theme } from '../../kit/theme/Theme';
import { l10n } from '../strings';
import { ChatList } from './ChatList';

const NAME = { width: 300, height: 25, textSize: 17 };
/** It keeps the name clear of the zone's settings button, which covers the corner and is smaller on a desktop. */
const NAME_PADDING = { mobile: 35, desktop: 10 };
/**
 * Gap between the panel's edge and each of the toolbar, the list and the input bar.
 */
const BORDER = 1;
const IOS_RIGHT_INSET = 10;
/**
 * The list does not measure the toolbar, so a taller toolbar needs a larger value here.
 */
const LIST_TOP = 50;
/**
 * The height also sets where the list ends, and attachButtonRoom is both the width of the button
 * and what the field gives up for it.
 */
const INPUT = { height: 40, textPadding: 10, attachButtonRoom: 50 };

export function createNameLabel(): TextView {
  const label = new TextView();
  // Read once, when the label is created: 10 in the desktop scheme, 35 in any other.
  const padding = NAME_PADDING[LayoutScheme.Current === LayoutScheme.Desktop ? 'desktop' : 'mobile'];
  label.Configure({
    width: NAME.width,
    height: NAME.height,
    text: { size: NAME.textSize, weight: FontWeight.Bold, padding: [padding, 0, 0, 0] },
  });
  return label;
}

export function addToolbar(chat: ContainerView, nameLabel: View, shareButton: View, endButton: View): Toolbar {
  const toolbar = new Toolbar(null, [nameLabel]);
  // The buttons form a chain from the right: the share button hangs on the end button, and the
  // name ends where the share button begins. The inset on iOS therefore moves all three.
  endButton.RightEdgeMidpoint().Align(toolbar.RightEdgeMidpoint(), uiContext().IsIosPlatform() ? IOS_RIGHT_INSET : 0);
  shareButton.RightEdgeMidpoint().Align(endButton.LeftEdgeMidpoint());
  toolbar.AddView(endButton);
  toolbar.AddView(shareButton);
  nameLabel.AlignRightToLeft(shareButton);
  // The null leaves the bottom edge free, so the toolbar keeps its own height.
  chat.FillH([toolbar], BORDER, BORDER, BORDER, null);
  return toolbar;
}

export function addList(chat: ContainerView): ChatList {
  const list = new ChatList();
  list.SetBackgroundColor(Theme.contentBackgroundColor);
  // The bottom inset is 40 + 1 = 41, the height of the input bar and its gap, so the list ends
  // where the bar begins.
  list.FitInView(chat, BORDER, LIST_TOP, BORDER, INPUT.height + BORDER);
  return list;
}

export function addInputBar(chat: ContainerView): ContainerView {
  const bar = new ContainerView();
  bar.SetHeight(INPUT.height);
  chat.FillH([bar], BORDER, null, BORDER, BORDER);
  return bar;
}

export function addField(bar: ContainerView): TextField {
  const field = new TextField();
  noteTypedText(field);
  field.SetIsMultiline(true);
  field.SetBackgroundColor(Theme.contentBackgroundColor);
  field.SetDisabledBackground(Theme.inactiveContentBackgroundColor);
  field.SetPlaceholderText(l10n.TEXT_ChatTxtBoxPlaceholder);
  field.SetTextPadding(INPUT.textPadding, 0, INPUT.textPadding, 0);
  field.SetTextVerticalAlignment(VerticalAlignment.Middle);
  setAccessibleName(field, l10n.TEXT_ChatTxtBoxPlaceholder);
  // Fills the whole bar, which is the final layout if no attach button is added.
  field.FitInView(bar);
  return field;
}

/** Shortens the field to make room. */
export function addAttachButton(bar: ContainerView, field: View, attachButton: View): void {
  field.AlignRightToRight(bar, INPUT.attachButtonRoom);
  attachButton.SetDimensions(INPUT.attachButtonRoom, INPUT.height);
  attachButton.RightBottomCorner().Align(bar.RightBottomCorner());
  bar.AddView(attachButton);
}
