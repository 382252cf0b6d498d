/*
 * Builds the cells of a table and decides what each shows for a record. The create functions
 * choose a view by column type and frame it, without knowing any record; the table later fills the
 * same cell for one record after another, using `getCellText`, `isIconShown` and `showLink`.
 * Because cells are reused, these results must also cover missing values, so that nothing of the
 * previous record stays visible. The view's class tells the table how to fill a cell: text, icon
 * or check box, or link button.
 */
import { Button } from '../../pyxclientfx/controls/buttons/Button';
import type { PackedColor } from '../../pyxclientfx/core/colors';
import { ButtonState, DateFormat, FontWeight, TimeFormat, VerticalAlignment } from '../../pyxclientfx/core/enums';
import type { IconView } from '../../pyxclientfx/images/IconView';
import { TextView } from '../../pyxclientfx/text/TextView';
import { ContainerView } from '../../pyxclientfx/views/ContainerView';
import type { View } from '../../pyxclientfx/views/View';
import { uiContext } from '../core/uiContext';
import { CreateResourceIconView } from '../helpers/views';
import { CheckBoxButton } from './CheckBoxButton';
import {
  DefaultColorScheme,
  readField,
  readText,
  TABLE_COLUMN_TYPE,
  type TableColumn,
  type TableLink,
  type TableLook,
} from './tableTypes';

const TEXT_PADDING = 6;
const ICON_SIZE = 24;
const DEFAULT_ICON = 'punch_list_item_dirty.png';

/** A cell that holds an icon or a check box, centred. */
export class IconCell<Icon extends View = IconView | CheckBoxButton> extends ContainerView {
  /**
   * The icon stays reachable, because `getCheckBox` and the table work on it through the cell.
   */
  constructor(readonly icon: Icon) {
    super();
    icon.Midpoint().Align(this.Midpoint());
    this.AddView(icon);
  }
}

export type TableCell = TextView | Button | IconCell;

export function createHeaderCell(column: TableColumn, look: TableLook): ContainerView {
  const color = look.colorScheme.TableHeaderTextColor;
  // In the header, a `BUTTON` column gets the check-all box in place of its title.
  if (column.type === TABLE_COLUMN_TYPE.BUTTON) return frame(new IconCell(new CheckBoxButton(color)), column, look);
  const cell = frame(new ContainerView(), column, look);
  const title = createText(look.layoutScheme.TableHeaderTextSize, look);
  title.SetText(column.title);
  title.SetTextColor(color);
  title.SetTextWeight(FontWeight.Bold);
  title.FitInView(cell);
  return cell;
}

export function createRowCell(column: TableColumn, look: TableLook): TableCell {
  const color = look.colorScheme.TableRowTextColor;
  switch (column.type) {
    case TABLE_COLUMN_TYPE.ICON:
      return frame(
        new IconCell(CreateResourceIconView(column.icon || DEFAULT_ICON, color, ICON_SIZE, ICON_SIZE)),
        column,
        look,
      );
    case TABLE_COLUMN_TYPE.BUTTON:
      return frame(new IconCell(new CheckBoxButton(color)), column, look);
    case TABLE_COLUMN_TYPE.LINK:
      return frame(createLinkButton(look), column, look);
    // Text, date and yes/no columns share one kind of cell; `getCellText` tells them apart.
    default:
      return frame(createText(look.layoutScheme.TableRowTextSize, look), column, look);
  }
}

/**
 * Returns null for other views, including a header's title cell, so callers can pass in whatever
 * cell they have.
 */
export function getCheckBox(cell: View): CheckBoxButton | null {
  return cell instanceof IconCell && cell.icon instanceof CheckBoxButton ? cell.icon : null;
}

/** Colours texts and icons. Links and check boxes keep their colours. */
export function tintCell(cell: TableCell, color: PackedColor): void {
  if (cell instanceof TextView) cell.SetTextColor(color);
  else if (cell instanceof IconCell && !(cell.icon instanceof CheckBoxButton)) cell.icon.SetIconColor(color);
}

export function getCellText(record: object, { type, key }: TableColumn): string {
  if (type === TABLE_COLUMN_TYPE.TEXT) return readText(record, key);
  // Goes by truthiness: 1 gives 'Yes', while 0, null and a missing field give 'No'.
  if (type === TABLE_COLUMN_TYPE.BOOLEAN) return readField(record, key) ? 'Yes' : 'No';
  return type === TABLE_COLUMN_TYPE.DATE ? formatDate(readField(record, key)) : '';
}

/** Without an icon of its own, only the column "Synced" shows one: for records that are changed locally or are new. */
export function isIconShown(record: object, { icon, key }: TableColumn): boolean {
  // With its own icon, the column follows its own field and ignores the two sync fields.
  if (icon) return !!readField(record, key);
  // A record with `IdNumber` 7 and no `LocalEdit` shows nothing; one whose `IdNumber` is missing
  // or 0 counts as new and shows the icon.
  return key === 'Synced' && (!!readField(record, 'LocalEdit') || !readField(record, 'IdNumber'));
}

/** Shows the link and returns its target. A cell without a complete link is empty and lets taps through to the row. */
export function showLink(cell: Button, value: unknown): string | null {
  // Null cannot be destructured, so it becomes an empty object. The empty text that `readField`
  // gives for a missing field simply has neither property.
  const { Link, Label } = (value ?? {}) as TableLink;
  const target = Link && Label ? Link : null;
  // Label, tooltip, focus and pointer events are set in both cases, because the cell may still
  // carry the previous record's link.
  cell.SetLabel(target ? Label : '');
  cell.SetTooltip(target ?? '');
  cell.SetFocusable(!!target);
  if (target) cell.UnsetDisablePointerEvents();
  else cell.SetDisablePointerEvents();
  return target;
}

function formatDate(value: unknown): string {
  // Dates and numbers become ISO text, so the number 0 is a real date and is shown. An invalid
  // date turns into null here and, like null or empty text, gives an empty cell. Other values are
  // passed on as text.
  const text = value instanceof Date || typeof value === 'number' ? new Date(value).toJSON() : value;
  return text ? uiContext().FormatLocalizedDate(String(text), DateFormat.Short, TimeFormat.None) : '';
}

/**
 * Returns the cell it was given, with its type kept, so that it can wrap the creating call.
 */
function frame<Cell extends View>(cell: Cell, column: TableColumn, look: TableLook): Cell {
  cell.SetWidth(column.width);
  cell.SetBorderWidth(look.layoutScheme.TableBorderWidth);
  cell.SetBorderColor(look.colorScheme.TableBorderColor);
  return cell;
}

function createText(size: number, look: TableLook): TextView {
  const view = new TextView();
  styleText(view, size);
  view.SetIsMultiline(look.layoutScheme.TableMultilineText);
  return view;
}

/**
 * Shared by text cells and link labels, so that both line up within a row.
 */
function styleText(view: TextView, size: number): void {
  view.SetTextSize(size);
  view.SetTextPadding(TEXT_PADDING, 0, TEXT_PADDING, 0);
  view.SetTextVerticalAlignment(VerticalAlignment.Middle);
}

function createLinkButton(look: TableLook): Button {
  const button = new Button();
  button.SetLabel('');
  // The label view may be absent, so each use of it below is guarded.
  const label = button.GetLabelView();
  if (label) styleText(label, look.layoutScheme.TableRowTextSize);
  // A cell without a link is no button for screen readers.
  button._Describe = () => (label?.GetText() ? Button.prototype._Describe.call(button) : {});
  button.OnApplyStyle((state) => {
    const isHovered = state === ButtonState.MouseOver;
    label?.SetTextColor(isHovered ? DefaultColorScheme.TableRowLinkHoverColor : DefaultColorScheme.TableRowLinkColor);
    return isHovered;
  });
  return button;
}
