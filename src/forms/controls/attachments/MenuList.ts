/*
 * Builds a column of buttons, one for each entry it is given, inside a box of fixed row height. An
 * entry's key is turned into localized text by its button, and a press on the button runs the
 * entry's action. The container itself hides on pointer up, so the actions do not have to close
 * the menu.
 */
import { Button } from '../../../pyxclientfx/controls/buttons/Button';
import { VerticalAlignment } from '../../../pyxclientfx/core/enums';
import { ContainerView } from '../../../pyxclientfx/views/ContainerView';
import { RowLayoutView } from '../../../pyxclientfx/views/layouts/RowLayoutView';
import { attachmentStrings } from '../../strings';

const BACKGROUND = 0xffffffff;
const BORDER_COLOR = 0x00000080;
const ENTRY = { height: 48, textSize: 16, padding: 8, borderColor: 0x000000ff };

export interface MenuEntry {
  /** The key of the entry's text. */
  Name: string;
  TapEvent: () => void;
}

export class MenuListItem extends Button {
  constructor(textKey: string, action: () => void) {
    super();
    // Setting a label first matters, because the next line takes the label view as present. The
    // visible text follows below.
    this.SetLabel('');
    const label = this.GetLabelView()!;
    label.SetTextSize(ENTRY.textSize);
    label.SetTextVerticalAlignment(VerticalAlignment.Middle);
    label.SetTextPadding(ENTRY.padding, 0, 0, 0);
    label.SetBorderWidth(1);
    this.SetBorderColor(ENTRY.borderColor);
    this.SetLocalizedLabel(textKey, attachmentStrings.Namespace);
    this.OnPressed(() => action());
  }
}

/** The menu with the ways to add a file. */
export class MenuList extends ContainerView {
  private readonly m_menu = new RowLayoutView();

  constructor(entries: readonly MenuEntry[], width: number) {
    super();
    // Three entries give a height of 3 * 48 = 144, and no entries give 0.
    this.SetDimensions(width, entries.length * ENTRY.height);
    const menu = this.m_menu;
    menu.SetBackgroundColor(BACKGROUND);
    menu.SetBorderWidth(1);
    menu.SetBorderColor(BORDER_COLOR);
    menu.SetRowHeight(ENTRY.height);
    menu.SetWidth(width);
    for (const { Name, TapEvent } of entries) menu.AddView(new MenuListItem(Name, TapEvent));
    this.AddView(menu);
  }

  override OnPointerUp(): boolean {
    this.Hide();
    return false;
  }
}
