/*
 * Shows a palette as buttons and keeps a single index as the selection, which the frame, the
 * buttons' descriptions and `GetSelectedColor` all read. A press goes through `_Pick`, which moves
 * the frame and then reports the colour, while `SetSelectedColor` moves the frame silently.
 * Colours are held as 0xRRGGBBAA numbers, whatever form they were given in.
 */
import { Button } from '../../pyxclientfx/controls/buttons/Button';
import type { PackedColor } from '../../pyxclientfx/core/colors';
import { PlatformColors } from '../../pyxclientfx/theming/PlatformColors';
import { ContainerView } from '../../pyxclientfx/views/ContainerView';
import { View } from '../../pyxclientfx/views/View';
import { LayoutScheme } from '../core/LayoutScheme';
import { type ColorRecord, fromColorRecord, toColorRecord, withOpaqueAlpha } from './colorRecords';

const DEFAULT_COLORS = [
  0xffffffff, 0x7f7f7fff, 0x880015ff, 0xed1c24ff, 0xff7f27ff, 0xfff200ff, 0x22b14cff, 0x00a2e8ff, 0x3f48ccff,
  0xa349a4ff,
];
const DEFAULT_BUTTON_SIZE = 48;
const ROWS = 2;
const BUTTON_BORDER = { width: 1, color: 0x000000ff };
const FRAME_WIDTH = 4;
const NO_SELECTION = -1;

/** Two rows of colour buttons with a frame around the selected one. It sizes itself; at first the first is selected. */
export class ColorPickerView extends ContainerView {
  private readonly m_colors: PackedColor[];
  readonly m_colorButtons: Button[];
  readonly m_selectionBox = new View();
  private m_selectedIndex: number;

  /** `colorsIncludeAlpha` false means that the numbers in the list are 0xRRGGBB. */
  constructor(
    colors?: readonly (ColorRecord | number)[] | null,
    colorsIncludeAlpha?: boolean,
    buttonSize = DEFAULT_BUTTON_SIZE,
  ) {
    super();
    // Only a missing list brings in the defaults. An empty one stays empty and gives a picker
    // without buttons or selection.
    this.m_colors = colors?.map((color) => this._PackedColor(color, colorsIncludeAlpha)) ?? [...DEFAULT_COLORS];
    this.m_colorButtons = this.m_colors.map((background, index) => {
      const button = new Button();
      button.Configure({ background, border: BUTTON_BORDER });
      button.OnPressed(() => this._Pick(index));
      // Drops the alpha byte and restores leading zeros, so 0x00a2e8ff is named #00a2e8.
      const name = `#${(background >>> 8).toString(16).padStart(6, '0')}`;
      // A function, because the selection changes later and is not even set yet while the buttons
      // are built.
      button._Describe = () => ({ role: 'option', name, isSelected: index === this.m_selectedIndex });
      this.AddView(button);
      return button;
    });
    this._AddSelectionBox();
    this.SetButtonSize(buttonSize);
    this.m_selectedIndex = this.m_colors.length > 0 ? 0 : NO_SELECTION;
    this._SelectedIndexUpdated();
  }

  /** Places the buttons anew, and gives the view the size that they need. */
  SetButtonSize(size: number): void {
    const spacing = LayoutScheme.current.SmallMargin;
    // Ten colours make 5 columns. Nine also make 5, and leave the last place of the second row
    // empty.
    const columns = Math.ceil(this.m_colors.length / ROWS);
    const step = size + spacing;
    this.SetDimensions(columns * step + spacing, ROWS * step + spacing);
    for (const [index, button] of this.m_colorButtons.entries()) {
      button.SetDimensions(size, size);
      // The index runs along the first row and then the second. With 5 columns, index 7 lands in
      // column 2 of row 1, both counted from 0.
      button.AlignLeftToLeft(this, (index % columns) * step + spacing);
      button.AlignTopToTop(this, Math.floor(index / columns) * step + spacing);
    }
    // Reaches 4 beyond the button on each side: a button of 48 gets a frame of 56.
    this.m_selectionBox.SetDimensions(size + 2 * FRAME_WIDTH, size + 2 * FRAME_WIDTH);
  }

  /** Selects the first equal colour, or none, without calling `OnColorPicked`. A number must include its alpha. */
  SetSelectedColor(color: ColorRecord | PackedColor): void {
    // For a colour that is not in the list `indexOf` gives -1, which is `NO_SELECTION`. Alpha
    // counts too, so 0xffffff80 does not match 0xffffffff.
    this.m_selectedIndex = this.m_colors.indexOf(this._PackedColor(color));
    this._SelectedIndexUpdated();
  }

  /**
   * Gives undefined without a selection. Without alpha the number shrinks to 0xRRGGBB: 0xed1c24ff
   * becomes 0xed1c24.
   */
  GetSelectedColor(includeAlpha = true): number | undefined {
    if (this.m_selectedIndex === NO_SELECTION) return undefined;
    const color = this.m_colors[this.m_selectedIndex];
    return includeAlpha ? color : color >>> 8;
  }

  SetSelectionBoxColor(color: PackedColor): void {
    this.m_selectionBox.SetBorderColor(color);
  }

  /** Called when the user presses a colour other than the selected one. */
  OnColorPicked(_color: Required<ColorRecord>): void {}

  /**
   * The flag matters for numbers only. With it false, 0x1f4e79 becomes 0x1f4e79ff.
   */
  private _PackedColor(color: ColorRecord | number, colorIncludesAlpha = true): PackedColor {
    if (typeof color !== 'number') return fromColorRecord(color);
    return colorIncludesAlpha ? color : withOpaqueAlpha(color);
  }

  /**
   * Must follow every change of `m_selectedIndex`, as the frame does not move by itself.
   */
  private _SelectedIndexUpdated(): void {
    if (this.m_selectedIndex === NO_SELECTION) {
      this.m_selectionBox.Hide();
      return;
    }
    this.m_selectionBox.Midpoint().Align(this.m_colorButtons[this.m_selectedIndex].Midpoint());
    this.m_selectionBox.Show();
  }

  private _Pick(index: number): void {
    if (index === this.m_selectedIndex) return;
    // Set before the callback below, so that a handler which calls `GetSelectedColor` gets the new
    // colour.
    this.m_selectedIndex = index;
    this._SelectedIndexUpdated();
    this.OnColorPicked(toColorRecord(this.m_colors[index]));
  }

  private _AddSelectionBox(): void {
    const border = { width: FRAME_WIDTH, color: PlatformColors.Primary.Base };
    this.m_selectionBox.Configure({ border });
    // The frame covers the selected button and overlaps its surroundings, so presses have to pass
    // through it.
    this.m_selectionBox.SetDisablePointerEvents();
    this.AddView(this.m_selectionBox);
  }
}
