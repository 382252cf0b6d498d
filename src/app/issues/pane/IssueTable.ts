/*
 * Lays out a seven-column table of issues and keeps its rows in order. Showing, adding and
 * removing issues end in SortByColumn, which sorts the inherited items in place, drops the
 * selection, scrolls to the top and applies the filter again. Columns and widths are paired by
 * index, so the width lists, the column indexes and the column list must change together.
 */
import { screenContainer, uiContext } from '../../../yarrowui/core/uiContext';
import { DeviceIsPhone } from '../../../yarrowui/helpers/device';
import { TABLE_COLUMN_TYPE, type TableColumn } from '../../../yarrowui/table/tableTypes';
import { YarrowUiTableView } from '../../../yarrowui/table/YarrowUiTableView';
import { compareIssueValues, type Issue, isSameIssue } from '../records';
import { PunchlistUi } from '../strings';

const WIDTHS = [48, 96, 304, 120, 96, 180, 180];
const IOS_PHONE_WIDTHS = [48, 96, 240, 80, 72, 160, 160];
/** The sum of `WIDTHS`. */
const TABLE_WIDTH = 1024;
const WPF_TABLE_WIDTH = 1280;
const NUMBER_COLUMN = 1;
const SUBJECT_COLUMN = 2;

/** The issues of the drawer pane: those changed on this device first, then by number, highest first. */
export class IssueTable extends YarrowUiTableView<Issue> {
  constructor() {
    super(createColumns());
  }

  ShowIssues(issues: Issue[]): void {
    this.SetItems(issues);
    this.SortByColumn(NUMBER_COLUMN, false);
  }

  AddIssue(issue: Issue): void {
    this.AddItemToFront(issue);
    this.SortByColumn(NUMBER_COLUMN, false);
  }

  /**
   * The row keeps its place, even if the new issue now carries LocalEdit; a later sort moves it.
   * An issue that is not listed is ignored.
   */
  ReplaceIssue(issue: Issue): void {
    const index = this.items.findIndex((listed) => isSameIssue(listed, issue));
    if (index >= 0) this.ReplaceItemAt(index, issue);
  }

  RemoveIssue(issue: Issue): void {
    this.ShowIssues(this.items.filter((listed) => !isSameIssue(listed, issue)));
  }

  private SortByColumn(columnIndex: number, isAscending: boolean): void {
    const key = this.Columns[columnIndex].key as keyof Issue;
    const direction = isAscending ? 1 : -1;
    // The negation gives a changed issue 0 and any other 1, so 0 - 1 = -1 puts the changed one
    // first in either direction. Only a tie reaches the comparison of the column's values.
    this.items.sort(
      (a, b) => Number(!a.LocalEdit) - Number(!b.LocalEdit) || direction * compareIssueValues(a[key], b[key]),
    );
    this.DeselectSelectedItem();
    this.grid.ScrollToVerticalOffset(0);
    this.ForceApplyFilter();
  }
}

function createColumns(): TableColumn[] {
  const { l10n } = PunchlistUi;
  const { ICON, TEXT, BOOLEAN, DATE } = TABLE_COLUMN_TYPE;
  const widths = getColumnWidths();
  return [
    { key: 'Synced', type: ICON },
    { key: 'IdNumber', type: TEXT, title: l10n.ISSUES_HEADER_LABEL_IDNumber },
    { key: 'Subject', type: TEXT, title: l10n.ISSUES_HEADER_LABEL_Subject },
    { key: 'ModelName', type: TEXT, title: l10n.ISSUES_HEADER_LABEL_Model },
    { key: 'Closed', type: BOOLEAN, title: l10n.ISSUES_HEADER_LABEL_Closed },
    { key: 'CreatedByDisplayName', type: TEXT, title: l10n.ISSUES_HEADER_LABEL_CreatedBy },
    { key: 'DateCreated', type: DATE, title: l10n.ISSUES_HEADER_LABEL_CreatedOn },
  ].map((column, index) => ({ ...column, width: widths[index] }));
}

/** The subject gets the room that is left over. */
function getColumnWidths(): number[] {
  const context = uiContext();
  if (context.IsIosPlatform() && DeviceIsPhone()) return IOS_PHONE_WIDTHS;
  // A copy, because the additions below would otherwise pile up in WIDTHS with each new table. On
  // WPF the subject becomes 304 + 1280 - 1024 = 560. An Android screen 800 wide gives a negative
  // difference, so the subject stays at 304.
  const widths = [...WIDTHS];
  if (context.IsWpfPlatform()) widths[SUBJECT_COLUMN] += WPF_TABLE_WIDTH - TABLE_WIDTH;
  if (context.IsAndroidPlatform()) widths[SUBJECT_COLUMN] += Math.max(0, screenContainer().GetWidth() - TABLE_WIDTH);
  return widths;
}
