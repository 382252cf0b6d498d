/*
 * Shows issues as selectable rows and turns a press on a row into a selection of the element in
 * the model. ShowIssues takes in the rows, which are sorted and drawn through the overrides here.
 * A press goes to SelectViewHandler, which remembers the issue, asks for its element and then
 * passes the press on to the base class. The remembered issue, not the position, decides whether
 * the selection outlives a change of the rows. Editing is left to the callback that the
 * constructor receives.
 */
import { Analytics } from '../../../larkspur/Analytics';
import { sendWithoutReply } from '../../../pyxclientfx/core/bridge/send';
import { PyxClientFx } from '../../../pyxclientfx/core/facade/PyxClientFx';
import { LatestRequest } from '../../../pyxclientfx/core/lifetime/LatestRequest';
import { LOGI, LOGW } from '../../../pyxclientfx/core/log';
import { NavNodeType } from '../../../pyxclientfx/presentation/keys/NavNodeKey';
import { YarrowUiGridListView } from '../../../yarrowui/collections/YarrowUiGridListView';
import { ColorScheme } from '../../../yarrowui/core/ColorScheme';
import { GridListSelectionType, ThumbnailTileMode } from '../../../yarrowui/core/enums';
import { DeviceIsPhone } from '../../../yarrowui/helpers/device';
import { toWholeNumber } from '../../../yarrowui/helpers/numbers';
import { compareIssueValues, type Issue, isSameIssue } from '../records';
import { PunchlistUi } from '../strings';
import { IssuesListViewItem } from './IssuesListViewItem';

export const COLUMN_WIDTH = 300;

const LIST_ID = 'IssuesListView';
const ROW_HEIGHT = 48;
const GRID_SPACING = 10;
const SECTION = 0;

/** The rows of the issues widget, highest number first. Pressing one selects the issue's element. */
export class IssuesList extends YarrowUiGridListView<Issue, IssuesListViewItem> {
  private m_pickedIssue: Issue | null = null;
  private readonly m_elementQuery = new LatestRequest(this.Lifetime);

  constructor(private readonly m_onEdit: (row: IssuesListViewItem) => void) {
    super(LIST_ID, ThumbnailTileMode.List, 0);
    this.Configure({ id: LIST_ID, background: ColorScheme.current.PanelBackgroundColor });
    this.SetSortByField('IdNumber');
    this.SetFilterByFields(['Subject', 'IdNumber']);
    this.SetEmptyTitle(PunchlistUi.l10n.ISSUES_Text_NoIssues);
    this.SetEmptyDescription(PunchlistUi.l10n.ISSUES_Description_NoIssues);
    // A phone asks for columns of at least 600 instead of 300, which leaves less room for a second
    // one.
    this.SetMinColumnWidth(DeviceIsPhone() ? 2 * COLUMN_WIDTH : COLUMN_WIDTH);
    this.SetListRowHeight(ROW_HEIGHT);
    this.SetMinimumHorizontalSpacing(GRID_SPACING);
    this.SetVerticalSpacing(GRID_SPACING);
    this.SetSelectionType(GridListSelectionType.SingleSelection);
  }

  /** Includes those that a search hides. */
  get Issues(): readonly Issue[] {
    return this.m_items?.raw ?? [];
  }

  ShowIssues(issues: readonly Issue[]): void {
    // A copy, so that sorting in place, as CustomSortItemsBy does, cannot reorder the caller's
    // array.
    this.SetItems([...issues]);
    // Showing the list again would take the focus from the 3D view.
    if (!this.m_shownOnce) this.ShowItems();
    this.UpdateFilteredItems();
    // The list remembers a position, which may now hold another issue.
    const picked = this.m_pickedIssue;
    // With issue 2 picked at position 0, a new issue 3 moves it to position 1. Position 1 is not
    // the selected one, so the selection is dropped instead of passing to issue 3. If nothing was
    // picked, the position is -1.
    const position = picked ? this.FindPosition((issue) => isSameIssue(issue, picked)) : -1;
    if (!this.IsSelected(position, SECTION)) this.DeselectAll();
  }

  SelectViewHandler(row: IssuesListViewItem, position: number): void {
    const issue = this.GetItem(position);
    if (!issue) {
      LOGW('SelectViewHandler: the list shows no issues');
      return;
    }
    this.m_pickedIssue = issue;
    this._SelectElementOf(issue);
    this.OnItemPressed(row, position, SECTION);
  }

  override FieldHasCustomSorting(): boolean {
    return true;
  }

  override CustomSortItemsBy(issues: Issue[]): void {
    // The arguments are swapped to get a descending order: ISS-003 comes before ISS-001.
    issues.sort((a, b) => compareIssueValues(b.IdNumber, a.IdNumber));
  }

  override CreateItemView(): IssuesListViewItem {
    const row = new IssuesListViewItem();
    // The position is read at the time of the press, because ShowIssue gives a reused row a new
    // one.
    row.OnPressGesture = () => this.SelectViewHandler(row, row.position);
    row.editIssueButton.OnPressed(() => this.m_onEdit(row));
    return row;
  }

  override ConfigureItemView(row: IssuesListViewItem, position: number): void {
    const issue = this.GetItem(position);
    if (!issue) return;
    row.ShowIssue(issue, position);
    row.SetSelectedLook(this.IsSelected(position, SECTION));
  }

  override SelectItem(): void {
    // The look is not set here: ConfigureItemView derives it from IsSelected for the row it fills.
    this.Refresh();
  }

  override DeselectItem(row: IssuesListViewItem, position: number): void {
    // A row may have ended before it is deselected, and its views must not be touched after that.
    if (!row.Lifetime.IsEnded) row.SetSelectedLook(false);
    LOGI(`DeselectItem at position ${position}`);
  }

  private _SelectElementOf(issue: Issue): void {
    this.m_elementQuery.Send('Tessivane.Query.ElementIdFromURI', { ElementURI: issue.Indicator }).Then(
      ({ QxClassId, QxInstanceId, QxInstanceLabel, ElementId }) => {
        const ids = { QxClassId: toWholeNumber(QxClassId), QxInstanceId, ElementId: toWholeNumber(ElementId) };
        const key = { Type: NavNodeType.QxInstanceNode, ...ids, QxInstanceLabel };
        // The source differs from the one that IssuesWidget knows for the 3D view, so pressing a
        // row does not narrow the list to that row's element.
        PyxClientFx.Selection.ReplaceSelection('IssuesList', false, [key], { RulesetId: 'Properties' });
        sendWithoutReply('Tessivane.Command.SelectPunchListItem', issue);
        Analytics.log('ISSUES_SELECT');
      },
      () => LOGI("The issue's element was not found"),
    );
  }
}
