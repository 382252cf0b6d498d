/*
 * Draws one criterion and reports what the user wants done with it; it changes no data itself.
 * `ShowItem` hands it an item and its position, and the handlers read both when they are used, so
 * one row can serve different items in turn. Removal is reported by position, editing by the
 * search itself. Only searches can be edited, and only on the edit frontstage.
 */
import { onMenuGesture, showSingleChoice } from '../../app/kit/lists/rowMenu';
import { describeGroups, QueryGroup, type QueryGroupRecord } from '../../app/search/query/QueryGroup';
import { getManager } from '../../pyxclientfx/configurableui/getManager';
import { Button } from '../../pyxclientfx/controls/buttons/Button';
import { LineBreakMode, VerticalAlignment } from '../../pyxclientfx/core/enums';
import { IconView } from '../../pyxclientfx/images/IconView';
import { ResourcePath } from '../../pyxclientfx/images/paths/ResourcePath';
import { TextView } from '../../pyxclientfx/text/TextView';
import { ContainerView } from '../../pyxclientfx/views/ContainerView';
import { l10n } from '../core/l10n';
import { UiTheme } from '../core/UiTheme';
import { LayoutScheme } from '../kit/LayoutScheme';
import { Theme } from '../kit/Theme';
import type { CriteriaItem, SearchItem } from './criteria';
import { EDIT_STAGE_ID } from './JobEditor';

/**
 * Partial, so that looking up a type without an icon of its own is seen to give undefined, which
 * `ShowItem` replaces with `OTHER_ICON`.
 */
const ICONS: Partial<Record<string, string>> = {
  category: 'levels_models.png',
  model: 'model.png',
  search: 'magnifier.png',
};
const OTHER_ICON = 'element.png';
const MENU_WIDTH = 80;

/** A row of a set's list: the kind and the name of a criterion, and a button that removes it. */
export class CriteriaRow extends ContainerView {
  private readonly m_icon = new IconView();
  private readonly m_name = new TextView();
  private readonly m_removeButton = new Button();
  /**
   * The place in the set's list as of the last `ShowItem`. It is stale if the list changes and the
   * row isn't shown anew.
   */
  private m_position = 0;
  /** Only a search has a menu. */
  private m_search: SearchItem | null = null;

  constructor(
    onRemove: (position: number) => void,
    private readonly m_onEdit: (search: SearchItem) => void,
  ) {
    super();
    const { buttonIconSize: iconSize, tableRowHeight: buttonSize, smallMargin } = LayoutScheme;
    this.SetBackgroundColor(Theme.listItemBackgroundColor);
    this.m_icon.SetDimensions(iconSize, iconSize);
    this.m_icon.LeftEdgeMidpoint().Align(this.LeftEdgeMidpoint(), smallMargin);
    this.AddView(this.m_icon);

    const text = { size: UiTheme.listItemTextSize, color: Theme.listItemForegroundColor };
    this.m_name.Configure({
      text: { ...text, verticalAlignment: VerticalAlignment.Middle, lineBreakMode: LineBreakMode.TruncateTail },
    });
    // The name lies between the icon, with a margin on both of its sides, and the button. With an
    // icon of 24 and margins of 4 it would start at 32.
    this.m_name.FitInView(this, iconSize + 2 * smallMargin, 0, buttonSize, 0);

    // It is no higher than the row, or it would take presses that are meant for its neighbours' buttons.
    const icon = { icon: 'cancel.png', color: Theme.foregroundColor, width: iconSize, height: iconSize };
    this.m_removeButton.Configure({ width: buttonSize, background: 0x00000000, icon });
    // Goes through the field, so that the press removes the item shown now and not the first one
    // the row had.
    this.m_removeButton.OnPressed(() => onRemove(this.m_position));
    this.FillH([this.m_removeButton], null, 0, 0, 0);
    // The icon and the name lie over the row and need the gesture too. The remove button is left
    // out.
    for (const view of [this, this.m_icon, this.m_name]) onMenuGesture(view, () => this._OpenMenu());
  }

  /**
   * Each property is set for each kind of item. A row that showed a search before must lose its
   * menu and its tooltip when it gets a category.
   */
  ShowItem(item: CriteriaItem, position: number): void {
    // A host may list a category without a name.
    const name = item.type === 'search' ? l10n.TEXT_Search : (item.name ?? '');
    const icon = ICONS[item.type] ?? OTHER_ICON;
    this.m_position = position;
    this.m_search = item.type === 'search' ? item : null;
    // Built from the name, so it is not unique: all searches of a set share one id.
    this.SetPlatformTargetId(`CriteriaListItem_${name}`);
    this.m_name.SetText(name);
    // All searches have the same name.
    this.SetTooltip(item.type === 'search' ? describeSearch(item) : null);
    this.m_icon.SetPath(new ResourcePath(icon));
    this.m_icon.SetIconColor(Theme.listItemForegroundColor);
    this.m_icon.SetPlatformTargetId(icon);
    this.m_removeButton.SetTooltip(`${l10n.Text_Delete} ${name}`);
  }

  private _OpenMenu(): void {
    // Kept in a local, so the choice edits the search that the menu was opened on even if the row
    // shows another item by then.
    const search = this.m_search;
    // With no frontstage at all the comparison fails as well, and no menu opens.
    if (!search || getManager().Frontstage()?.GetFrontstageId() !== EDIT_STAGE_ID) return;
    // Owned by the row, so the menu can't outlast it.
    this.Lifetime.Own(showSingleChoice(this, l10n.Text_Edit, MENU_WIDTH, () => this.m_onEdit(search)));
  }
}

/** Returns null for conditions that can't be read, such as those of a damaged job. */
function describeSearch({ data }: SearchItem): string | null {
  // Covers text that isn't JSON, JSON that isn't an array, and records that can't be made into
  // groups. One bad criterion must not stop the row from being shown.
  try {
    const records: QueryGroupRecord[] = JSON.parse(data);
    // An empty description also becomes null, so there is no blank tooltip.
    return describeGroups(records.map((record) => new QueryGroup(record))) || null;
  } catch {
    return null;
  }
}
