import type { PackedColor } from '../../../pyxclientfx/core/colors';
import { GridView } from '../../../pyxclientfx/lists/GridView';
import { ContainerView } from '../../../pyxclientfx/views/ContainerView';
import { View } from '../../../pyxclientfx/views/View';
import { withOpaqueAlpha } from '../../../yarrowui/colors/colorRecords';

const CELL_SIZE = 55;
const SWATCH_INSET = 7.5;
const BORDER = { width: 1, color: 0x000000ff };
const SELECTED_BORDER_WIDTH = 4;

class SwatchCell extends ContainerView {
  readonly colorView = new View();

  constructor(borderColor: PackedColor) {
    super();
    this.colorView.SetBorderColor(borderColor);
    this.colorView.FitInView(this, SWATCH_INSET, SWATCH_INSET, SWATCH_INSET, SWATCH_INSET);
  }
}

/** A scrolling grid of colour swatches. Its colours are 0xRRGGBB, and it selects by value, not by position. */
export class ColorPicker extends GridView {
  /** Call `Refresh` after changing the list. */
  colors: number[];
  private m_selectedColor: number | undefined;
  private m_selectionColor: PackedColor = 0xffffffff;

  constructor(colors: number[]) {
    super();
    this.colors = colors;
    this.m_selectedColor = colors[0];
    this.SetRowHeight(CELL_SIZE);
    this.SetColumnWidth(CELL_SIZE);
    this.Refresh();
  }

  public SelectedColor(): number | undefined {
    return this.m_selectedColor;
  }

  /** Sets the border colour of the selected swatch, as 0xRRGGBBAA. It shows after the next refresh. */
  public SetSelectionColor(color: PackedColor): void {
    this.m_selectionColor = color;
  }

  Refresh(): void {
    this.SetItemCount(this.colors.length);
  }

  /** Called for each tap on a swatch, also on the selected one. */
  OnColorSelected(_color: number): void {}

  override CreateItemView(): View {
    return new SwatchCell(this.m_selectionColor);
  }

  override ConfigureItemView(cell: SwatchCell, position: number): void {
    const color = this.colors[position];
    const isSelected = color === this.m_selectedColor;
    cell.colorView.Configure({
      background: withOpaqueAlpha(color),
      border: isSelected ? { width: SELECTED_BORDER_WIDTH, color: this.m_selectionColor } : BORDER,
    });
    cell.OnPointerUp = () => {
      this.m_selectedColor = color;
      this.Update();
      this.OnColorSelected(color);
      return false;
    };
  }
}
