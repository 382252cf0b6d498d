import type { PackedColor } from '../../../pyxclientfx/core/colors';
import {
  FontWeight,
  HorizontalAlignment,
  type LineBreakMode,
  VerticalAlignment,
} from '../../../pyxclientfx/core/enums';
import { IconView } from '../../../pyxclientfx/images/IconView';
import { ResourcePath } from '../../../pyxclientfx/images/paths/ResourcePath';
import { TextView } from '../../../pyxclientfx/text/TextView';
import { ColorScheme } from '../../../pyxclientfx/theming/ColorScheme';
import { ContainerView } from '../../../pyxclientfx/views/ContainerView';
import { setShown } from '../../../pyxclientfx/views/helpers/setShown';
import { UiTheme } from '../../core/UiTheme';

const BORDER_WIDTH = 0.5;
const ICON_SIZE = 24;
const TEXT_INSET = 6;

export interface PagedColumn {
  /** The column's expression in the statement. */
  name?: string;
  label: string;
  /** The text filter searches the columns of the type "string". */
  type?: string;
  /** Added to the column's even share of the width. */
  widthOffset?: number;
  widthMin?: number;
  /** The column's cells show the icon `imagePath` for a true value, instead of a text. */
  imageView?: boolean;
  imagePath?: string;
  /** Where a text that is too long is shortened. Defaults to its end. */
  lineBreakMode?: LineBreakMode;
}

type Cell = TextView | (ContainerView & { icon: IconView });

/** The header or one row of a paged list: a cell for each column. */
export class PagedRowView extends ContainerView {
  readonly columns: Cell[];
  /** The position that the row shows or is waiting for. */
  position?: number;

  constructor(columns: readonly PagedColumn[], isHeader: boolean) {
    super();
    this.SetBackgroundColor(ColorScheme.Current.TableRowBackgroundColor);
    this.columns = columns.map((column) => (isHeader ? createHeaderCell(column) : createCell(column)));
    for (const [index, cell] of this.columns.entries()) {
      const border = { width: BORDER_WIDTH, color: ColorScheme.Current.TableBorderColor };
      cell.Configure({ id: `column_${index}`, border });
    }
    this.FillH(this.columns, 0, 0, null, 0);
    if (!isHeader) this.SetSelected(false);
  }

  get isDestroyed(): boolean {
    return this.Lifetime.IsEnded;
  }

  /** Cells beyond the last value keep what they show. A missing value is shown as an empty cell. */
  ShowValues(values: readonly unknown[]): void {
    for (const [index, cell] of this.columns.slice(0, values.length).entries()) {
      if (cell instanceof TextView) setText(cell, String(values[index] ?? ''));
      else setShown(cell.icon, Boolean(values[index]));
    }
  }

  /** The width that each cell needs to show its whole text. */
  MeasureTexts(): number[] {
    const measure = (cell: TextView) =>
      Math.ceil(cell.MeasureText(cell.GetText(), cell.GetTextSize())) + 2 * TEXT_INSET;
    return this.columns.map((cell) => (cell instanceof TextView && cell.GetText() ? measure(cell) : 0));
  }

  /** A press gesture goes only to the view that was hit, which is usually a cell. */
  SetPressHandler(onPress: () => unknown): void {
    this.OnPressGesture = onPress;
    for (const cell of this.columns) {
      cell.RegisterPlatformTargetPressGestureListener();
      cell.OnPressGesture = onPress;
    }
  }

  ShowNothing(): void {
    this.ShowValues(this.columns.map(() => null));
  }

  SetSelected(isSelected: boolean): void {
    const colors = ColorScheme.Current;
    if (isSelected) this._SetColors(colors.TableRowSelectedForegroundColor, colors.TableRowSelectedBackgroundColor);
    else this._SetColors(colors.TableRowForegroundColor, colors.TableRowBackgroundColor);
  }

  private _SetColors(foreground: PackedColor, background: PackedColor): void {
    this.SetBackgroundColor(background);
    for (const cell of this.columns) {
      cell.SetBackgroundColor(background);
      if (cell instanceof TextView) cell.SetTextColor(foreground);
      else cell.icon.SetIconColor(foreground);
    }
  }
}

function createCell({ imageView, imagePath = '', lineBreakMode }: PagedColumn): Cell {
  if (!imageView) {
    const cell = createTextCell(UiTheme.listItemTextSize);
    cell.Configure({ text: { lineBreakMode } });
    return cell;
  }
  const icon = new IconView();
  const cell = Object.assign(new ContainerView(), { icon });
  icon.SetPath(new ResourcePath(imagePath));
  icon.SetDimensions(ICON_SIZE, ICON_SIZE);
  icon.Midpoint().Align(cell.Midpoint());
  icon.Hide();
  cell.AddView(icon);
  return cell;
}

function createHeaderCell({ label }: PagedColumn): TextView {
  const { TableHeaderBackgroundColor: background, TableHeaderForegroundColor: color } = ColorScheme.Current;
  const cell = createTextCell(UiTheme.listHeaderTextSize);
  cell.Configure({ background, text: { color, weight: FontWeight.Bold, alignment: HorizontalAlignment.Left } });
  setText(cell, label);
  return cell;
}

function createTextCell(size: number): TextView {
  const cell = new TextView();
  cell.Configure({
    text: { size, verticalAlignment: VerticalAlignment.Middle, padding: [TEXT_INSET, 0, TEXT_INSET, 0] },
  });
  return cell;
}

function setText(cell: TextView, text: string): void {
  cell.SetText(text);
  cell.SetTooltip(text);
}
