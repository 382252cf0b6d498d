/*
 * Shows measurement results as an expandable list under a centred title. Each batch of results
 * opens the widget and is copied into `sections` and `sectionLabels`, either in place of all held
 * results or as new totals plus one segment; then the whole list is rebuilt from them. The list's
 * callbacks read both arrays by index whenever they run, so the arrays must stay parallel and be
 * updated before the rebuild. Clearing turns the widget off and empties them.
 */
import { WidgetState } from '../../pyxclientfx/configurableui/enums';
import { HorizontalAlignment, VerticalAlignment } from '../../pyxclientfx/core/enums';
import { ExpandableListView } from '../../pyxclientfx/lists/ExpandableListView';
import { TextView } from '../../pyxclientfx/text/TextView';
import { LayoutScheme } from '../../pyxclientfx/theming/LayoutScheme';
import { ContainerView } from '../../pyxclientfx/views/ContainerView';
import { describeAs } from '../../pyxclientfx/views/helpers/describeAs';
import { setShown } from '../../pyxclientfx/views/helpers/setShown';
import { pressByKeyboard } from '../../yarrowui/helpers/pressByKeyboard';
import { FullHeightWidget } from '../kit/bars/FullHeightWidget';
import { ListItemSubtitleView } from '../kit/lists/ListItemSubtitleView';
import { copyText, onMenuGesture, showSingleChoice } from '../kit/lists/rowMenu';
import { SectionHeader } from '../kit/lists/SectionHeader';
import { Theme } from '../kit/theme/Theme';
import { propertyStrings } from '../properties/strings';
import type { MeasureInfo, MeasureRow } from './messages';
import { measureStrings } from './strings';

/**
 * The flag sits on the array itself, so a copy made by spreading loses it.
 */
type Section = MeasureRow[] & { expanded?: boolean };

const LEFT_INSET = 10;
const TITLE_SIZE = 16;
const TITLE_PADDING = 6;
const ROW_HEIGHT = 48;
const MENU_WIDTH = 80;

/** Lists the results of the measure tools. It opens with the first result, and turns off when they are cleared. */
export class MeasureInfoWidget extends FullHeightWidget {
  /** The totals first, then the segments from the newest to the oldest. */
  sections: Section[] = [];
  /**
   * Parallel to `sections`: the label at an index heads the section at that index.
   */
  sectionLabels: string[] = [];
  private m_list: ExpandableListView;

  override _Initialize(): void {
    super._Initialize();
    const content = new ContainerView();
    content.SetBackgroundColor(Theme.toolbarBackgroundColor);
    this.m_list = this._CreateList();
    content.FillV([createTitleBar(), this.m_list], LEFT_INSET, 0, 0, 0);
    const border = LayoutScheme.Current.WidgetBorderSize;
    content.FitInView(this, border, border, border, border);
    // The list exists by now, which the handler needs, as each batch of results ends in a rebuild.
    this.Lifetime.OnMessage('Yarrow.Tool.Measure.Info', (info) => this.OnMeasureInfo(info));
    this.Lifetime.OnMessage('Yarrow.Tool.Measure.Cleanup', () => this.OnCleanup());
    this.Lifetime.OnMessage('Yarrow.Tool.Measure.ClearCumulative', () => this.OnClearCumulative());
  }

  /** The user is measuring, so the results matter more than what the zone showed. */
  override ShouldAutoActivate(): boolean {
    return true;
  }

  private OnMeasureInfo({ updateAllSegements, sections, sectionLabels }: MeasureInfo): void {
    this.ChangeWidgetState(WidgetState.Open);
    // Copies, because `expanded` is written onto the arrays and should not end up in the message.
    const received: Section[] = sections.map((rows) => [...rows]);
    if (updateAllSegements) this._ReplaceAll(received, sectionLabels);
    else this._AddSegment(received, sectionLabels);
    this._Rebuild();
  }

  private OnCleanup(): void {
    this.ChangeWidgetState(WidgetState.Off);
    this.sections = [];
    this.sectionLabels = [];
  }

  private OnClearCumulative(): void {
    this.OnCleanup();
  }

  /** Offers to copy a row's value. */
  private OnContextMenu(row: ListItemSubtitleView, value: string): void {
    this.Lifetime.Own(showSingleChoice(row, propertyStrings.Texts.Text_CopyText, MENU_WIDTH, () => copyText(value)));
  }

  /** The sections keep their expansion if there are as many as before, or one more at the top. */
  private _ReplaceAll(sections: Section[], labels: string[]): void {
    const held = this.sections.map(({ expanded }) => expanded);
    const added = sections.length - held.length;
    // For example, held flags [false, true] become [true, false, true] for three sections and stay
    // as they are for two. Any other count gives no flags, so every section starts collapsed.
    const flags = added === 1 ? [true, ...held] : added === 0 ? held : [];
    for (const [index, section] of sections.entries()) section.expanded = flags[index];
    this.sections = sections;
    this.sectionLabels = [...labels];
  }

  private _AddSegment(totalsAndSegment: Section[], labels: string[]): void {
    // The new totals and the new segment both open, even if the user had collapsed the old totals.
    for (const section of totalsAndSegment) section.expanded = true;
    // The old totals at index 0 give way to the new totals and the segment: [Cumulative, Segment
    // 1] becomes [Cumulative, Segment 2, Segment 1]. If nothing is held, nothing is removed and
    // the received sections become the list.
    this.sections.splice(0, 1, ...totalsAndSegment);
    this.sectionLabels.splice(0, 1, ...labels);
  }

  private _Rebuild(): void {
    const list = this.m_list;
    list.SetSectionCount(this.sections.length, true);
    for (const [index, { length, expanded }] of this.sections.entries()) {
      list.SetItemCount(length, index, true);
      // Both cases are set explicitly, since after an insertion an index stands for another
      // section than before.
      if (expanded) list.ExpandSection(index, true);
      else list.CollapseSection(index, true);
    }
    list.Update();
    list.ScrollToTop();
  }

  private _CreateList(): ExpandableListView {
    const list = new ExpandableListView();
    list.Configure({ id: 'MeasureInfoList', background: Theme.bottomDrawerPaneBackgroundColor });
    list.SetRowHeight(ROW_HEIGHT);
    SectionHeader.UseIn(
      list,
      (section) => this.sectionLabels[section],
      (section, isExpanded) => {
        // Remembers what the user toggled, for `_ReplaceAll` and `_Rebuild` to restore. The check
        // covers a header whose section has been cleared.
        if (this.sections[section]) this.sections[section].expanded = isExpanded;
      },
    );
    list.CreateItemView = () => this._CreateRow();
    list.ConfigureItemView = (row: ListItemSubtitleView, position, section) =>
      this._ConfigureRow(row, position, section);
    return list;
  }

  private _ConfigureRow(row: ListItemSubtitleView, position: number, section: number): void {
    // A cleanup empties the sections without rebuilding the list, so the list may still ask for
    // rows of its old counts; these are left as they are.
    if (this.sections.length === 0) return;
    const result = this.sections[section]?.[position];
    setShown(row, result !== undefined);
    if (!result) return;
    row.label.SetText(result.displayLabel);
    row.detailLabel.SetText(result.value);
    row.Configure({ id: `ListItem_${result.displayLabel}`, background: Theme.listItemBackgroundColor });
  }

  private _CreateRow(): ListItemSubtitleView {
    const row = new ListItemSubtitleView();
    for (const line of [row.label, row.detailLabel]) line.SetTextColor(Theme.foregroundColor);
    // Reads the value from the row at the moment of the gesture, because `_ConfigureRow` sets the
    // text after the row is created.
    const openMenu = () => this.OnContextMenu(row, row.detailLabel.GetText());
    onMenuGesture(row, openMenu);
    pressByKeyboard(row, openMenu);
    describeAs(row, { role: 'button' });
    return row;
  }
}

function createTitleBar(): TextView {
  const title = new TextView();
  title.Configure({
    background: Theme.toolbarBackgroundColor,
    text: {
      size: TITLE_SIZE,
      color: Theme.toolbarForegroundColor,
      alignment: HorizontalAlignment.Center,
      verticalAlignment: VerticalAlignment.Middle,
    },
  });
  title.SetTextPadding(0, TITLE_PADDING, 0, TITLE_PADDING);
  title.SetLocalizedText('Label_MeasureInfo', measureStrings.Namespace);
  title.GetHeightFromPlatformTarget();
  return title;
}
