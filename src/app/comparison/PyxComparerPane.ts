/*
 * Shows the legend of a comparison as a title above a list with one row for each filter. `SetData`
 * stores the filter records and sets the row count, and the list gets its rows through the two
 * hooks set in the constructor. A toggle changes the record itself, renews the list and sends the
 * record to the host.
 */
import { PyxClientFx } from '../../pyxclientfx/core/facade/PyxClientFx';
import { ListView } from '../../pyxclientfx/lists/ListView';
import { TextView } from '../../pyxclientfx/text/TextView';
import { ContainerView } from '../../pyxclientfx/views/ContainerView';
import { LegendRow } from '../kit/lists/LegendRow';
import { Theme } from '../kit/theme/Theme';
import { createFilters, shownNameOf } from './filters';
import type { ComparisonFilter } from './messages';
import { comparisonStrings } from './strings';

const TITLE = { height: 32, margin: [10, 10, 10, 10] as const, textSize: 24 };
const TOP_INSET = 20;
const ROW_HEIGHT = 44;
const LABEL_HEIGHT = 40;

class ItemContainerView extends LegendRow {
  constructor() {
    super(Theme, LABEL_HEIGHT);
  }
}

/** The legend of a comparison. Each row shows and hides the elements of one difference status. */
export class PyxComparerPane extends ContainerView {
  /** The rows change these records in place. */
  private dataFilters: ComparisonFilter[] = [];
  private readonly m_list = new ListView();

  constructor() {
    super();
    const background = Theme.listItemBackgroundColor;
    this.Configure({ id: 'PyxComparer', background });
    this.SetDrawerIcon('pyxcomparison_legend_light_32');
    const name = comparisonStrings.Texts.TITLE_KelvraComparison;
    this.SetDrawerTooltip(name);
    const title = new TextView();
    const text = { size: TITLE.textSize, color: Theme.listItemForegroundColor };
    title.Configure({ height: TITLE.height, margin: TITLE.margin, text });
    title.SetText(name);
    const list = this.m_list;
    list.Configure({ background, rowHeight: ROW_HEIGHT });
    list.CreateItemView = () => this.CreateItemView();
    list.ConfigureItemView = (row: ItemContainerView, position) => this.ConfigureItemView(row, position);
    this.FillV([title, list], 0, TOP_INSET, 0, 0);
    // Comes after the hooks are set, because the item count makes the list ask for rows.
    this.SetupFilters();
  }

  /** See `DrawerItem`. */
  GetNeededHeight(): number {
    const [, above, , below] = TITLE.margin;
    // Without rows this is 20 + 10 + 32 + 10 = 72, and each filter adds 44, so five filters need
    // 292.
    return TOP_INSET + above + TITLE.height + below + this.dataFilters.length * ROW_HEIGHT;
  }

  /** Goes back to the start values. The host is not told. */
  private SetupFilters(): void {
    this.SetData(createFilters());
  }

  public SetData(filters: ComparisonFilter[]): void {
    this.dataFilters = filters;
    this.m_list.SetItemCount(filters.length);
  }

  CreateItemView(): ItemContainerView {
    return new ItemContainerView();
  }

  ConfigureItemView(row: ItemContainerView, position: number): void {
    const filter = this.dataFilters[position];
    if (!filter) return;
    // The shown name is passed separately and may be translated, while the record keeps the
    // `DisplayName` that the host receives.
    row.ShowEntry(filter, shownNameOf(filter));
    row.OnToggle = () => {
      filter.IsDisplayed = !filter.IsDisplayed;
      // The count is unchanged; setting it again renews the rows, so that they show the new state.
      this.m_list.SetItemCount(this.dataFilters.length);
      PyxClientFx.Project.RequestApplicationQuery('PyxComparer.Message.SetComparisonFilter', filter);
    };
  }
}
