/*
 * Lists the plant's parts in two forms, a flat list whose parts can be exchanged and a tree with
 * one section per area. Both create the same kind of row and fill it by position, and a press on a
 * row chooses its part in the shared review state unless a user of the flat list replaces the
 * handler. Rows read that state when they are configured and keep no copy of it.
 */
import { isPressKey } from '../../src/pyxclientfx/core/input/isPressKey';
import type { KeyEvent } from '../../src/pyxclientfx/core/input/KeyEvent';
import { IconView } from '../../src/pyxclientfx/images/IconView';
import { PlatformResourcePath } from '../../src/pyxclientfx/images/paths/PlatformResourcePath';
import { ExpandableListView } from '../../src/pyxclientfx/lists/ExpandableListView';
import { ListView } from '../../src/pyxclientfx/lists/ListView';
import type { TextView } from '../../src/pyxclientfx/text/TextView';
import { ColorScheme } from '../../src/pyxclientfx/theming/ColorScheme';
import { LayoutScheme } from '../../src/pyxclientfx/theming/LayoutScheme';
import { PlatformColors } from '../../src/pyxclientfx/theming/PlatformColors';
import { ContainerView } from '../../src/pyxclientfx/views/ContainerView';
import type { View } from '../../src/pyxclientfx/views/View';
import { GAP, MARGIN, text } from './looks';
import { AREAS, type Part } from './plant';
import { review } from './review';

const TAG_WIDTH = 56;
const ICON_SIZE = 16;

/** A row of a list that can be pressed by keys too. */
class ListRow extends ContainerView {
  constructor() {
    super();
    this.SetFocusable(true);
  }

  /**
   * A press key takes the same path as a tap and counts as handled; other keys go to the base
   * class.
   */
  override OnKeyUp(event: KeyEvent): boolean {
    if (!isPressKey(event)) return super.OnKeyUp(event);
    this._OnTapGesture();
    return true;
  }
}

/** A part's tag and name, with a tick once it is reviewed. */
class PartRow extends ListRow {
  private readonly m_tag = text('', 'Body2');
  private readonly m_name = text('');
  private readonly m_tick = icon('ok.png', PlatformColors.Accent.Tone);

  constructor() {
    super();
    this.m_tag.SetWidth(TAG_WIDTH);
    this.FillH([this.m_tag, this.m_name], MARGIN, null, null, null);
    this.FillH([this.m_tick], null, null, MARGIN, null);
    // The name ends before the tick, so that a long one does not run under it.
    this.m_name.AlignRightToLeft(this.m_tick, GAP);
  }

  /**
   * Sets the whole look of the row, including hiding the tick, as the row may have shown another
   * part before. The default for `isChosen` is worked out at each call; the tree relies on it,
   * while the flat list passes its own value.
   */
  SetPart(part: Part, isChosen = part === review.chosen): void {
    const { ListRowBackgroundColor, ListRowSelectedBackgroundColor } = ColorScheme.Current;
    this.SetBackgroundColor(isChosen ? ListRowSelectedBackgroundColor : ListRowBackgroundColor);
    this.m_tag.SetText(part.tag);
    this.m_name.SetText(part.name);
    if (review.IsReviewed(part)) this.m_tick.Show();
    else this.m_tick.Hide();
  }
}

/** Some parts of the plant, one below the other. */
export class PartList extends ListView {
  m_parts: Part[] = [];

  constructor(readonly m_showsChosenPart = true) {
    super();
    this.SelectItemsOnViewPressGesture = true;
    this.SetRowHeight(LayoutScheme.Current.ListViewItemHeight);
  }

  SetParts(parts: Part[]): void {
    // Must come before the count: rows are configured by their position in this array.
    this.m_parts = parts;
    this.SetItemCount(parts.length);
  }

  /** Called when the user presses a part. */
  OnPartPressed(part: Part): void {
    review.Choose(part);
  }

  override CreateItemView(): View {
    return new PartRow();
  }
  override ConfigureItemView(row: View, position: number): void {
    const part = this.m_parts[position];
    // With `m_showsChosenPart` off this is false for every row, and an explicit false keeps
    // `SetPart` from using its default.
    (row as PartRow).SetPart(part, this.m_showsChosenPart && part === review.chosen);
  }
  /** The rows show what the review says, so the list itself needs no selection. */
  override OnItemSelected(position: number): void {
    // The selection is cleared before the handler runs, as that may close the stage that holds the
    // list.
    this.ResetSelection();
    this.OnPartPressed(this.m_parts[position]);
  }
}

/** A heading that opens and closes an area. */
class AreaHeader extends ListRow {
  readonly m_name: TextView = text('', 'Body2');
  /**
   * Open to the tree, which swaps the picture when the section opens or closes.
   */
  readonly m_arrow = icon('chevron_right.png', ColorScheme.Current.TreeHeaderForegroundColor);

  constructor() {
    super();
    this.SetBackgroundColor(ColorScheme.Current.TreeHeaderBackgroundColor);
    this.FillH([this.m_arrow, GAP, this.m_name], GAP, null, MARGIN, null);
  }
}

/** All parts of the plant under their areas. */
export class PartTree extends ExpandableListView {
  constructor() {
    super();
    this.SetRowHeight(LayoutScheme.Current.TreeNodeHeight);
    this.SetSectionHeaderHeight(LayoutScheme.Current.TreeHeaderHeight);
    this.SetSectionCount(AREAS.length, true);
    // The count comes first and the section second, in line with the position and section that the
    // methods below receive.
    for (const [section, { parts }] of AREAS.entries()) this.SetItemCount(parts.length, section, true);
    this.ExpandSection(0);
  }

  /** Opens the area of the chosen part and brings the part into sight. */
  ShowChosenPart(): void {
    // The chosen part must be one of the objects in AREAS, since both lookups compare by identity.
    // For the second part of the third area they give section 2 and position 1.
    const section = AREAS.findIndex(({ parts }) => parts.includes(review.chosen));
    this.ScrollItemIntoView(AREAS[section].parts.indexOf(review.chosen), section);
  }

  override CreateItemView(): View {
    return new PartRow();
  }
  override ConfigureItemView(row: View, position: number, section: number): void {
    (row as PartRow).SetPart(AREAS[section].parts[position]);
  }
  override OnItemSelected(position: number, section: number): void {
    this.ResetSelection();
    review.Choose(AREAS[section].parts[position]);
  }

  override CreateSectionHeaderView(): View {
    return new AreaHeader();
  }
  override ConfigureSectionHeaderView(header: View, section: number): void {
    (header as AreaHeader).m_name.SetText(AREAS[section].name);
  }
  override OnSectionExpanded(header: View): void {
    (header as AreaHeader).m_arrow.SetPath(new PlatformResourcePath('chevron_down.png'));
  }
  override OnSectionCollapsed(header: View): void {
    (header as AreaHeader).m_arrow.SetPath(new PlatformResourcePath('chevron_right.png'));
  }
}

function icon(name: string, color: number): IconView {
  const view = new IconView();
  view.SetPath(new PlatformResourcePath(name));
  view.SetIconColor(color);
  view.SetDimensions(ICON_SIZE, ICON_SIZE);
  return view;
}
