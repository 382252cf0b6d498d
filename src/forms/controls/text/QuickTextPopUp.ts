/*
 * Shows the canned texts in a bordered list at the button and appends the chosen one to the
 * button's text control. The constructor does all the opening: it copies the texts, derives its
 * size from them, places itself, covers the screen and fills the list. The size must be set before
 * the placement, which reads the width or the height. Choosing a text and pressing the cover both
 * end in _OnClose, which destroys the cover and with it the pop-up that the cover owns.
 */
import { VerticalAlignment } from '../../../pyxclientfx/core/enums';
import { GridView } from '../../../pyxclientfx/lists/GridView';
import { ListView } from '../../../pyxclientfx/lists/ListView';
import { SectionListView } from '../../../pyxclientfx/lists/SectionListView';
import { TextView } from '../../../pyxclientfx/text/TextView';
import { ContainerView } from '../../../pyxclientfx/views/ContainerView';
import { destroyView } from '../../../pyxclientfx/views/helpers/destroyView';
import type { View } from '../../../pyxclientfx/views/View';
import { screenContainer, uiContext } from '../../../yarrowui/core/uiContext';
import { pressByKeyboard } from '../../../yarrowui/helpers/pressByKeyboard';
import { coverScreen } from '../presses';
import type { QuickTextButton } from './QuickTextButton';

const BORDER = { width: 1, color: 0x000000ff };
const BACKGROUND = 0xffffffff;
const WIDTH = { min: 100, max: 300, perCharacter: 10 };
const MAX_HEIGHT = 300;
const ROW = { height: 48, padding: 5, textSize: 14 };
/** How far the pop-up overlaps its button. */
const OVERLAP = 2;
const FLASH_DELAY = 25;

/** The list of canned texts. It opens when it is created, and appends the chosen text to its button's text control. */
export class QuickTextPopUp extends ContainerView {
  readonly m_button: QuickTextButton;
  private readonly m_strings: string[];
  /** Covers the screen below the pop-up, and owns it. */
  private readonly m_cancelButton: View;
  readonly m_listView = new ListView();

  constructor(button: QuickTextButton) {
    super();
    this.m_button = button;
    // A copy keeps the row indexes and the texts in step while the pop-up is open. Without a
    // builder the list is empty.
    this.m_strings = [...(button.m_builder?.GetQuickTextStrings() ?? [])];
    button._popUpVisible = true;

    this.SetBorderColor(BORDER.color);
    this.SetBorderWidth(BORDER.width);
    this.SetBackgroundColor(BACKGROUND);
    this._FitToTexts();
    if (uiContext().IsWpfPlatform()) this._PlaceOnDesktop();
    else this._PlaceOnScreen();

    // The cover is created before the pop-up is added to the screen, so the pop-up lies above it
    // and its rows receive the presses.
    this.m_cancelButton = coverScreen(button, () => this._OnClose());
    this._AddList();
    screenContainer().AddView(this.m_cancelButton.Lifetime.Own(this));
    this.Lifetime.Delay(FLASH_DELAY, () => this.m_listView.FlashScrollIndicators());
  }

  _CreateItemView(): TextView {
    const row = new TextView();
    row.SetTextPadding(ROW.padding, ROW.padding, ROW.padding, ROW.padding);
    row.SetTextSize(ROW.textSize);
    row.SetTextVerticalAlignment(VerticalAlignment.Middle);
    // The index is read at the key press and not when the row is created, because the list can
    // reuse the row at another position.
    pressByKeyboard(row, () => this.m_listView.SelectItem(row.m_index ?? 0));
    return row;
  }

  _ConfigureItemView(view: TextView, position: number): void {
    view.SetText(this.m_strings[position]);
  }

  public _OnItemSelected(index: number, _section?: number): void {
    this.m_button.m_textBox.AppendText(this.m_strings[index]);
    this._OnClose();
  }

  /** Closes after the current event, which the list may still be handling. */
  private _OnClose(): void {
    this.Lifetime.Delay(0, () => {
      // The flag stays set until this delayed step, so the second press of a double-reported click
      // still finds the pop-up open.
      this.m_button._popUpVisible = false;
      destroyView(this.m_cancelButton);
    });
  }

  private _FitToTexts(): void {
    // The 0 covers an empty list, for which Math.max would otherwise return -Infinity.
    const longest = Math.max(0, ...this.m_strings.map((text) => text.length));
    // The width is an estimate from the character count: 5 characters give 50, raised to 100; 22
    // give 220; 40 give 400, cut to 300.
    this.SetWidth(Math.max(WIDTH.min, Math.min(WIDTH.max, WIDTH.perCharacter * longest)));
    // Three texts need 3 * 48 + 2 = 146. Seven would need 338, so the height stops at 300 and the
    // list has to scroll.
    this.SetHeight(Math.min(MAX_HEIGHT, ROW.height * this.m_strings.length + 2 * BORDER.width));
  }

  private _AddList(): void {
    const list = this.m_listView;
    list.SetRowHeight(ROW.height);
    list.SelectItemsOnViewPressGesture = true;
    list.CreateItemView = () => this._CreateItemView();
    list.ConfigureItemView = (view: TextView, position) => this._ConfigureItemView(view, position);
    list.OnItemSelected = (index, section) => this._OnItemSelected(index, section);
    list.SetItemCount(this.m_strings.length);
    // The list is inset by the border width on each side, so that it does not cover the border.
    list.FitInView(this, BORDER.width, BORDER.width, BORDER.width, BORDER.width);
  }

  /** Opens to the side that has more room. The button lies in another part of the view tree, which may be scrolled. */
  private _PlaceOnScreen(): void {
    const screen = screenContainer();
    const top = this.m_button.GetTopPositionRelativeToScreen();
    const bottom = top + this.m_button.GetHeight();
    const right = this.m_button.GetLeftPositionRelativeToScreen() + this.m_button.GetWidth();
    // The right edges line up unless the pop-up would then stick out at the left of the screen.
    // With a width of 300, a button ending at 350 gives 50 to 350, but one ending at 180 gives 0
    // to 300.
    this.AlignRightToLeft(screen, -Math.max(right, this.m_width));
    // Compares the room above the button with the room below it. On a screen 800 high, a button
    // from 600 to 648 has 600 above and 152 below, so the pop-up opens upwards; equal room opens
    // it downwards.
    if (top > screen.GetHeight() - bottom) this.AlignBottomToTop(screen, OVERLAP - top);
    else this.AlignTopToTop(screen, bottom - OVERLAP);
  }

  /** Alignment ignores scrolling on this host, so the insets make up for it. */
  private _PlaceOnDesktop(): void {
    const button = this.m_button;
    const scrolled = sumScrollOffsets(button);
    // This is where the pop-up would end if it opened downwards. Only when that lies beyond the
    // screen does it open above the button.
    const bottom = button.GetTopPositionRelativeToScreen() + button.GetHeight() - OVERLAP + this.m_height;
    this.AlignRightToRight(button);
    this.SetLeftInset(-scrolled.x);
    this.SetRightInset(-scrolled.x);
    if (bottom > uiContext().GetDeviceScreenHeight()) {
      this.AlignBottomToTop(button, -OVERLAP);
      this.SetTopInset(OVERLAP - scrolled.y);
    } else {
      // Moves the pop-up up by the overlap and by the scrolled distance: with 120 scrolled, the
      // offset is -122.
      this.AlignTopToBottom(button, -OVERLAP - scrolled.y);
    }
  }
}

function sumScrollOffsets(start: View): { x: number; y: number } {
  const sum = { x: 0, y: 0 };
  // Walks from the button up to the root and adds up the offsets, since scrolling views can be
  // nested: 30 in an inner view and 100 in an outer one make 130. The list classes contribute a
  // vertical offset only.
  for (let view: View | null = start; view; view = view.GetParent()) {
    if (view instanceof ListView || view instanceof GridView || view instanceof SectionListView) {
      sum.y += view.GetScrollOffset();
    } else {
      sum.x += view.GetHorizontalScrollOffset();
      sum.y += view.GetVerticalScrollOffset();
    }
  }
  return sum;
}
