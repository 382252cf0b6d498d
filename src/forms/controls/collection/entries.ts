/*
 * Provides the lines of a collection list and the styling they share with it. A line aligns itself
 * below the view above it, and its Configure applies an argument record to its box and its label.
 * Entries start with the list's default record and are configured again when the highlight moves,
 * while the header takes its title from its own record. A press on an entry goes back to the list,
 * which requests the form.
 */
import { Borders, type FontWeight, type HorizontalAlignment, VerticalAlignment } from '../../../pyxclientfx/core/enums';
import type { TextView } from '../../../pyxclientfx/text/TextView';
import type { View } from '../../../pyxclientfx/views/View';
import type { ViewDescription } from '../../../pyxclientfx/views/ViewDescription';
import type { CollectionListArgs } from '../../definitions';
import { GestureButton } from '../presses';
import type { CollectionList } from './CollectionList';

const HEIGHT = 50;
const DEFAULT_BACKGROUND = 0xffffffff;
const DEFAULT_BORDER = { width: 1, color: 0x000000ff, position: Borders.Bottom };
const DEFAULT_PADDING = [5, 0, 5, 0] as const;
const DEFAULT_HEADER_TEXT = 'Forms';

/** Applies the background and the border of an argument record. */
export function applyBox(view: View, { background, border }: CollectionListArgs): void {
  view.SetBackgroundColor(background ?? DEFAULT_BACKGROUND);
  // Width, sides and color fall back one by one, so a border that gives only a width of 3 is still
  // black and at the bottom.
  view.SetBorderWidth(border?.width ?? DEFAULT_BORDER.width, border?.position ?? DEFAULT_BORDER.position);
  view.SetBorderColor(border?.color ?? DEFAULT_BORDER.color);
}

function applyText(label: TextView, text: CollectionListArgs['text'] = {}): void {
  // Size, color, weight and horizontal alignment stay as they are when the record leaves them out.
  // Vertical alignment and padding return to their defaults instead.
  if (text.size !== undefined) label.SetTextSize(text.size);
  if (text.color !== undefined) label.SetTextColor(text.color);
  if (text.weight !== undefined) label.SetTextWeight(text.weight as FontWeight);
  if (text.alignment !== undefined) label.SetTextAlignment(text.alignment as HorizontalAlignment);
  label.SetTextVerticalAlignment((text.verticalAlignment as VerticalAlignment) ?? VerticalAlignment.Middle);
  const [left, top, right, bottom] = text.padding ?? DEFAULT_PADDING;
  label.SetTextPadding(left, top, right, bottom);
}

/** A line of the list, below its upper neighbour or, if that is the list itself, at the top. */
class Line extends GestureButton {
  constructor(list: CollectionList, above: View, text: string) {
    super();
    if (above === list) this.AlignTopToTop(list);
    else this.AlignTopToBottom(above);
    // The line's background would cover the list's border.
    const borderAt = (side: Borders) => (list.m_borderWidthMask & side ? list.GetBorderWidth() : 0);
    this.AlignLeftToLeft(list, borderAt(Borders.Left));
    this.AlignRightToRight(list, borderAt(Borders.Right));
    this.SetHeight(HEIGHT);
    // Configure relies on the label view, so the label is set here, and the subclasses call
    // Configure after this constructor.
    this.SetLabel(text);
  }

  override Configure(args: CollectionListArgs): void {
    applyBox(this, args);
    applyText(this.GetLabelView()!, args.text);
  }
}

/** The entry of one form. */
export class ListItem extends Line {
  constructor(
    readonly list: CollectionList,
    above: View,
    text: string,
    private readonly formIndex: number,
  ) {
    super(list, above, text);
    this.Configure(list.m_defaultListItemArgs);
  }

  override OnPressGesture(): void {
    this.list.m_builder?.SendCollectionRequestedForm();
    this.list.FormSelected(this.formIndex);
  }

  override _Describe(): ViewDescription {
    // Follows the form that is built, not the highlight, so the former entry stays current until
    // the host has delivered the new form.
    return { ...super._Describe(), isCurrent: this.list.m_selectedIndex === this.formIndex };
  }
}

/** The title above the entries. A press on it does nothing. */
export class Header extends Line {
  constructor(list: CollectionList, above: View) {
    super(list, above, '');
    this.Configure(list.m_headerArgs);
    this.SetFocusable(false);
  }

  override Configure(args: CollectionListArgs): void {
    super.Configure(args);
    // Comes with each Configure, which is why the constructor can pass a blank title.
    this.SetLabel(args.text?.text ?? DEFAULT_HEADER_TEXT);
  }
}
