import { fitContentSize } from '../../app/kit/dialogs/fitContentSize';
import { AdvancedSearch } from '../../app/search/editor/AdvancedSearch';
import type { QueryGroupRecord } from '../../app/search/query/QueryGroup';
import { readStoredGroups } from '../../app/search/query/readStoredGroups';
import { TessivaneUi } from '../../app/shell/TessivaneUi';
import type { Button } from '../../pyxclientfx/controls/buttons/Button';
import { LOGI } from '../../pyxclientfx/core/log';
import { Promise } from '../../pyxclientfx/core/Promise';
import { noteUnsavedInput } from '../../pyxclientfx/views/helpers/unsavedInput';
import { DeviceIsPhone } from '../../yarrowui/helpers/device';
import { ElementSet } from '../core/ElementSet';
import { Utilities } from '../core/Utilities';
import type { EditedSearch, SearchItem } from './criteria';
import type { JobSetWidget } from './JobSetWidget';
import { lookOfSet } from './lookOfSet';
import { PANE_HEIGHT, SetDialog } from './SetDialog';
import { reportWrite } from './storedJob';

const HEIGHT = 400;
const BUTTON_SIDE_INSET = 100;

interface SetWidgets {
  readonly setAWidget?: JobSetWidget;
  readonly setBWidget?: JobSetWidget;
}

/** Describes the elements of a set by conditions on their properties. It adds a search, or edits that of one set. */
export class AddAdvancedCriteriaDialog extends SetDialog {
  readonly advancedSearch: AdvancedSearch;
  public readonly updateButton?: Button;
  public readonly addSetAButton?: Button;
  public readonly addSetBButton?: Button;
  /** The values of the conditions, as they are stored. */
  private m_storedValues: string;

  /** Throws if the stored query groups are not JSON. */
  constructor(
    title: string,
    private readonly editFrontstageManager: SetWidgets,
    searchCriteria?: Pick<EditedSearch, 'data' | 'set'>,
  ) {
    const records: QueryGroupRecord[] | undefined = searchCriteria && JSON.parse(searchCriteria.data);
    const groups = records && readStoredGroups(records);
    super(title);
    this.advancedSearch = new AdvancedSearch(groups);
    TessivaneUi.AdvancedSearch = this.advancedSearch;
    // The dialog has buttons of its own.
    this.Lifetime.Own(this.advancedSearch.SearchButton);
    this.mainContainer.FillV([this.advancedSearch], 0, 0, null, null);
    if (searchCriteria) {
      const { set } = searchCriteria;
      this.updateButton = this._AddSetButton(set, lookOfSet(set).updateLabel, () => this._Update(set));
    } else {
      this.addSetAButton = this._AddButtonFor(ElementSet.SetA);
      this.addSetBButton = this._AddButtonFor(ElementSet.SetB);
    }
    this._FitToScreen();
    this.m_storedValues = this._GetValues();
    noteUnsavedInput(this, () => this._GetValues() !== this.m_storedValues);
  }

  /** On a phone a condition takes several lines, so the dialog takes the height that the editor asks for. */
  protected _FitToScreen(): void {
    const editor = this.advancedSearch;
    editor.FitToScreen();
    const frameHeight = this.toolbar.GetHeight() + PANE_HEIGHT;
    const [, height] = fitContentSize(editor.width, DeviceIsPhone() ? editor.height + frameHeight : HEIGHT, 0);
    editor.SetHeight(height - frameHeight);
    this._SetSize(editor.width, height, BUTTON_SIDE_INSET);
  }

  private _AddButtonFor(set: ElementSet): Button {
    const { addLabel, updateLabel } = lookOfSet(set);
    let hasAdded = false;
    const button = this._AddSetButton(set, addLabel, () => {
      if (!this._Validate()) return;
      button.SetLabel(updateLabel);
      this.Lifetime.Guard(this._Save(set)).Then((isStored) => {
        hasAdded ||= isStored;
        button.SetLabel(hasAdded ? updateLabel : addLabel);
      });
    });
    return button;
  }

  /** The dialog stays open after a failure, so that the user's conditions are not lost. */
  private _Update(set: ElementSet): void {
    if (!this._Validate()) return;
    this.Lifetime.Guard(this._Save(set)).Then((isStored) => {
      if (isStored) this.Dismiss();
    });
  }

  /** Until its criteria have arrived the editor has no conditions, and there is nothing to store. */
  private _Validate(): boolean {
    const editor = this.advancedSearch;
    if (editor.ValidateQueries()) return editor.queryGroups.length > 0 && !editor.AlertToAmbiguity();
    LOGI('AddAdvancedCriteriaDialog: validation failed');
    editor.forceDisplayOfValidationErrors = true;
    editor.Refresh();
    return false;
  }

  private _Compile(): Promise<SearchItem> {
    const { queryGroups } = this.advancedSearch;
    AdvancedSearch.ConvertStringsToDates(queryGroups, true);
    const request = Utilities.RequestApplicationQuery('Tessivane.Query.ExecuteSearchForClash', { queryGroups });
    return request.Then((reply) => ({ type: 'search', query: reply.QXSQL, data: JSON.stringify(reply.queryGroups) }));
  }

  private _GetValues(): string {
    const conditions = this.advancedSearch.queryGroups.flatMap((group) => group.GetQueries());
    return conditions.map(({ PropertyValue }) => PropertyValue.Value ?? '').join('\n');
  }

  /** Resolves with false, after telling the user, if the host has refused the search or could not store it. */
  private _Save(set: ElementSet): Promise<boolean> {
    const { setAWidget, setBWidget } = this.editFrontstageManager;
    const widget = set === ElementSet.SetA ? setAWidget : setBWidget;
    const saving = widget?.SaveSearch(this._Compile()) ?? Promise.Reject<boolean>();
    const values = this._GetValues();
    return saving
      .Catch(() => reportWrite(saving))
      .Then((isStored) => {
        if (isStored) this.m_storedValues = values;
        return isStored;
      });
  }
}
