/*
 * Shows the templates in a list beside a column of buttons, and turns button presses into requests
 * to the host. The list view knows the selection by position, while requests carry an ObjectId, so
 * a reply is matched to its row again before the array changes. After a change to the array,
 * Refresh brings the list view up to date, and _ShowButtonsFor fits the buttons to the selected
 * template. The array is shared with the code that passed it in, which therefore sees additions,
 * replacements and removals without being told.
 */
import { Analytics } from '../../../larkspur/Analytics';
import type { ReplyData, RequestData } from '../../../pyxclientfx/core/bridge/messageTypes';
import { sendRequest } from '../../../pyxclientfx/core/bridge/send';
import { LOGE } from '../../../pyxclientfx/core/log';
import { ListView } from '../../../pyxclientfx/lists/ListView';
import { ContainerView } from '../../../pyxclientfx/views/ContainerView';
import { setShown } from '../../../pyxclientfx/views/helpers/setShown';
import { DeviceIsPhone, GetDeviceScreenWidth, GetFreeScreenHeight } from '../../../yarrowui/helpers/device';
import { BasicTextButton } from '../../kit/buttons/BasicTextButton';
import { findFreeName } from '../../kit/freeNames';
import { switchSharing } from '../../kit/switchSharing';
import { LayoutScheme } from '../../kit/theme/LayoutScheme';
import { TessivaneUi } from '../../shell/TessivaneUi';
import { alertFailure } from '../alertFailure';
import { liveEditor } from '../editor/liveEditor';
import type { TemplateHeader } from '../messages';
import { convertDate } from '../query/convertDate';
import { type QueryGroup, queriesOf } from '../query/QueryGroup';
import { AdvancedSearchUi, outcomeTexts, SearchUi } from '../strings';
import { askForName } from './askForName';
import { SaveSearchTemplateContainer } from './SaveSearchTemplateContainer';

const FILE_VERSION = '2.0';
const SIZE = { width: 500, height: 400 };
const INSET = 10;
const BUTTON_COLUMN_WIDTH = 180;
const BUTTON_GAP = 20;

/**
 * Gives each changing request the key of its failure text. The Change type comes from these keys,
 * so _Request accepts a new kind of request once it has an entry here.
 */
const FAILURE_TEXTS = {
  'Tessivane.Query.SaveSearchTemplate': 'ALERT_Template_SaveFailed',
  'Tessivane.Query.UpdateSearchTemplate': 'ALERT_Template_SaveFailed',
  'Tessivane.Query.DeleteSearchTemplate': 'ALERT_Template_DeleteFailed',
  'Tessivane.Query.ToggleShareSearchTemplate': 'ALERT_Template_ShareFailed',
} as const;
type Change = keyof typeof FAILURE_TEXTS;

/** The content of the dialog that adds, updates, deletes and shares templates. It changes the given list in place. */
export class SaveSearchTemplateView extends ContainerView {
  /**
   * Change this array in place. Assigning a new one cuts the tie to the caller's list, which
   * ShowTemplates may do because its caller holds the new array too.
   */
  templates: TemplateHeader[];
  private readonly templateListView = new ListView();
  private readonly addTemplateButton = new BasicTextButton(() => this.OnAddTemplate(), null, SearchUi.TEXT_Add);
  private readonly updateTemplateButton = new BasicTextButton(
    () => this.OnUpdateTemplate(),
    null,
    SearchUi.TEXT_Update,
  );
  private readonly deleteTemplateButton = new BasicTextButton(
    () => this.OnDeleteTemplate(),
    null,
    SearchUi.Text_Delete,
  );
  private readonly shareTemplateButton = new BasicTextButton(() => this.OnShareTemplate());
  /** Templates that the host has been asked to delete. They take no more commands. */
  private readonly m_deletedIds = new Set<string | undefined>();

  constructor(
    templates: TemplateHeader[],
    _selectedTemplate: number,
    readonly IsShareButtonEnabled: boolean,
    private readonly m_editor = liveEditor(),
  ) {
    super();
    this.templates = templates;
    this.FitToScreen();
    this._AddList();
    this._AddButtons();
    this.Refresh();
  }

  FitToScreen(): void {
    // With a free height of 400 and a toolbar of 48, say, 352 remains: a phone takes that and its
    // full width, another device at most 500 by 352.
    const [width, height] = [GetDeviceScreenWidth(), GetFreeScreenHeight() - LayoutScheme.toolbarSize];
    if (DeviceIsPhone()) this.SetDimensions(width, height);
    else this.SetDimensions(Math.min(width, SIZE.width), Math.min(height, SIZE.height));
  }

  Refresh(): void {
    // The count goes first, so that the update works with the array's present length.
    this.templateListView.SetItemCount(this.templates.length);
    this.templateListView.Update();
  }

  /** Goes on with a list that was loaded again. The selected template stays selected, wherever it stands now. */
  ShowTemplates(templates: TemplateHeader[]): void {
    // Must be read before the array is swapped, because the list view's position refers to the old
    // one.
    const selectedId = this._GetSelected()?.ObjectId;
    this.templates = templates;
    this.templateListView.ResetSelection();
    this.Refresh();
    // If the selected template moved from position 2 to 0, row 0 is selected. If it is gone, or
    // nothing was selected, -1 leads to hidden buttons.
    const position = selectedId ? this._FindPosition(selectedId) : -1;
    if (position >= 0) this.templateListView.SelectItem(position);
    else this.OnItemDeselected();
  }

  // The list

  private CreateContainerView(): SaveSearchTemplateContainer {
    return new SaveSearchTemplateContainer();
  }

  private ConfigureContainerView(
    row: SaveSearchTemplateContainer,
    position: number,
    _section = 0,
    isSelected = false,
  ): void {
    // A position outside the array leaves the row as it is, because Set could not take an
    // undefined header apart.
    if (position in this.templates) row.Set(this.templates[position], isSelected);
  }

  OnItemSelected(position: number, _section?: number): void {
    this._ShowButtonsFor(this.templates[position]);
  }

  OnItemDeselected(_position?: number, _section?: number): void {
    this._ShowButtonsFor(undefined);
  }

  OnSelectionRejected(): void {}

  // Commands

  /** Does nothing while the dialog is open, as after a double press. */
  OnAddTemplate(): void {
    if (TessivaneUi.AddTemplateDialog) return;
    // Runs when a name has been accepted, so the search is read from the editor at that moment and
    // not when the dialog opens.
    const save = (Name: string) => {
      const FileData = { queryGroups: this._GetGroupsToSave(), Version: FILE_VERSION };
      this._Request('Tessivane.Query.SaveSearchTemplate', { Name, IsShared: false, FileData }, ({ Header }) => {
        // The host's header enters the list, not the typed name. It has to go to the end and the
        // list has to be refreshed before SelectLastItem can pick the new template.
        this.templates.push(Header);
        this.Refresh();
        this.templateListView.SelectLastItem();
      });
    };
    // The name dialog is tied to the lifetime of this view.
    this.Lifetime.Own(askForName(this.FindNextUserViewName(), (name) => this._IsTaken(name), save));
  }

  /** Returns the editor's search with its dates in universal form, because others may type theirs in another order. */
  private _GetGroupsToSave(): QueryGroup[] {
    const groups = this.m_editor.GetQueryGroups();
    // The conversion changes the query objects themselves, which is why the same groups can be
    // returned afterwards.
    for (const query of queriesOf(groups)) convertDate(query, true);
    return groups;
  }

  public FindNextUserViewName(): string {
    // The proposal is tested by the same rule as the name that the user finally enters.
    return findFreeName(SearchUi.TEXT_Template, SearchUi.FORMAT_TemplateN, (name) => this._IsTaken(name));
  }

  private OnUpdateTemplate(): void {
    const ObjectId = this._GetSelectedId(
      'SearchManager: Updating multiple templates is not allowed',
      'SearchManager: Trying to update non existing template!',
    );
    if (!ObjectId) return;
    // ObjectId is fixed here. If the user selects another row before the reply arrives, the reply
    // still replaces the template that was updated.
    const request = { ObjectId, queryGroups: this._GetGroupsToSave() };
    this._Request('Tessivane.Query.UpdateSearchTemplate', request, ({ Header }) => this._Replace(ObjectId, Header));
    this.Refresh();
  }

  OnDeleteTemplate(): void {
    const ObjectId = this._GetSelectedId(
      'SearchManager: Deleting multiple templates is not allowed!',
      'SearchManager: Trying to delete non existing template!',
    );
    if (!ObjectId || this.m_deletedIds.has(ObjectId)) return;
    // Marking the id before sending hides the buttons at once and stops a second request. After a
    // success the mark stays, so a reloaded list that still contains the template offers no
    // commands for it.
    this.m_deletedIds.add(ObjectId);
    this._ShowButtonsFor(this._GetSelected());
    // Takes the mark back when the request fails, so that the template accepts commands again. The
    // buttons are set for whatever is selected by then, which may be another row.
    const keep = this.Lifetime.Bind(() => {
      this.m_deletedIds.delete(ObjectId);
      this._ShowButtonsFor(this._GetSelected());
    });
    // A failure has two handlers: _Request alerts the user, and this one restores the buttons.
    this._Request('Tessivane.Query.DeleteSearchTemplate', { ObjectId }, () => this._Remove(ObjectId)).Catch(keep);
  }

  private OnShareTemplate(): void {
    const ObjectId = this._GetSelectedId(
      'SearchManager: Sharing multiple templates is not allowed!',
      'SearchManager: Trying to Sharing non existing template!',
    );
    if (!ObjectId) return;
    const replace = ({ Header }: { Header: TemplateHeader }) => this._Replace(ObjectId, Header);
    // The assertion holds because _GetSelectedId has just read an id from this same row. The
    // request goes out from the callback, so it is switchSharing that sets it off.
    switchSharing(this._GetSelected()!, () => {
      Analytics.trackFeature('SEARCHMANAGER_SHARE');
      return this._Request('Tessivane.Query.ToggleShareSearchTemplate', { ObjectId }, replace);
    });
  }

  /** The user learns of a failure even after closing the dialog. */
  private _Request<Type extends Change>(type: Type, data: RequestData<Type>, onDone: (reply: ReplyData<Type>) => void) {
    // The success handler is bound to the lifetime of the view, so that a late reply doesn't work
    // on an ended list. The cast is needed because the request is typed for all changes together,
    // while onDone expects the reply to one. Returning the request lets a caller attach a failure
    // step of its own.
    const request = sendRequest<Change>(type, data);
    request.Then(
      this.Lifetime.Bind((reply) => onDone(reply as ReplyData<Type>)),
      (error) => alertFailure(type, outcomeTexts[FAILURE_TEXTS[type]], error),
    );
    return request;
  }

  /**
   * Yields an id when exactly one row is selected and its header has one. Otherwise it logs and
   * returns undefined, on which the callers stop; no selection counts as "not one", just as
   * several do.
   */
  private _GetSelectedId(notOneError: string, missingError: string): string | undefined {
    const isOne = this.templateListView.GetSelectedItemCount() === 1;
    const id = isOne ? this._GetSelected()?.ObjectId : undefined;
    if (!id) LOGE(isOne ? missingError : notOneError);
    return id;
  }

  private _GetSelected(): TemplateHeader | undefined {
    // An index that fits no template gives undefined, so callers have to allow for that.
    return this.templates[this.templateListView.GetLastSelectedItem().index];
  }

  /** Replies find their row by id, because a deletion may have moved it since the request. */
  private _FindPosition(id: string): number {
    return this.templates.findIndex(({ ObjectId }) => ObjectId === id);
  }

  /**
   * Order and length stay the same, so the selection can stand. The buttons are set again because
   * the new header may differ in IsShared, which decides the share button's label. A reply for a
   * template that has left the list is dropped.
   */
  private _Replace(id: string, header: TemplateHeader): void {
    const position = this._FindPosition(id);
    if (position < 0) return;
    this.templates[position] = header;
    this.Refresh();
    this._ShowButtonsFor(this._GetSelected());
  }

  private _Remove(id: string): void {
    const position = this._FindPosition(id);
    if (position < 0) return;
    // The selection is cleared while its position still fits the array; the splice moves the later
    // rows up by one.
    this.templateListView.ResetSelection();
    this.templates.splice(position, 1);
    this.Refresh();
    // Selects the row above the removed one: after removing position 2 this is 1. Removing
    // position 0 gives max(0, -1) = 0, the row that has moved up.
    if (this.templates.length > 0) this.templateListView.SelectItem(Math.max(0, position - 1));
    else this.OnItemDeselected();
  }

  private _IsTaken(name: string): boolean {
    // Names that differ in case alone count as equal: "Walls" is taken if "walls" exists.
    return this.templates.some(({ Name }) => Name.toLowerCase() === name.toLowerCase());
  }

  private _ShowButtonsFor(template: TemplateHeader | undefined): void {
    // False without a template, for a template of someone else, and while a deletion is pending.
    // When it is true, template is known to be defined, which the label below relies on.
    const isMine = template?.IsMine === true && !this.m_deletedIds.has(template.ObjectId);
    for (const view of [this.updateTemplateButton, this.deleteTemplateButton]) setShown(view, isMine);
    setShown(this.shareTemplateButton, isMine && this.IsShareButtonEnabled);
    const { LABEL_Share, LABEL_Unshare } = AdvancedSearchUi;
    if (isMine) this.shareTemplateButton.SetLabel(template.IsShared ? LABEL_Unshare : LABEL_Share);
  }

  // Construction

  private _AddList(): void {
    const list = this.templateListView;
    list.SetRowHeight(LayoutScheme.tableRowHeight);
    list.SelectItemsOnViewPressGesture = true;
    list.ToggleItemSelectionOnViewPressGesture = true;
    list.IsArrowKeySelectionNavigationEnabled = true;
    list.SetFocusable(true);
    // The arrow functions keep "this" bound to the view when the list calls back.
    list.CreateItemView = () => this.CreateContainerView();
    list.ConfigureItemView = (row: SaveSearchTemplateContainer, ...item) => this.ConfigureContainerView(row, ...item);
    list.OnItemSelected = (position, section) => this.OnItemSelected(position, section);
    list.OnItemDeselected = (position, section) => this.OnItemDeselected(position, section);
    list.OnSelectionRejected = () => this.OnSelectionRejected();
    // The right inset of 180 leaves free the strip that the button column takes up.
    list.FitInView(this, INSET, INSET, BUTTON_COLUMN_WIDTH, INSET);
  }

  private _AddButtons(): void {
    const buttons = [
      this.addTemplateButton,
      this.updateTemplateButton,
      this.deleteTemplateButton,
      this.shareTemplateButton,
    ];
    const column = new ContainerView();
    column.SetWidth(BUTTON_COLUMN_WIDTH);
    // Puts a gap of 20 after each button, the last one included.
    const spaced = buttons.flatMap((button) => [button, BUTTON_GAP]);
    column.FillV(spaced, INSET, INSET, INSET, null);
    column.AlignRightToRight(this);
    this.AddView(column);
    this.shareTemplateButton.SetEnabled(this.IsShareButtonEnabled);
    // Nothing is selected yet, so the column starts with the add button alone.
    this.OnItemDeselected();
  }
}
