/*
 * Keeps a drop-down of templates in step with the host, and puts an opened template into the
 * editor. The list is loaded at construction, after a change message and when the managing dialog
 * closes. Each loaded list passes through OnTemplatesLoaded, which also hands it to that dialog if
 * it is open, so both go on working with one array. Choosing an option requests the template by
 * its ObjectId, and the groups in the reply replace those in the editor.
 */
import { DropDownControl } from '../../../pyxclientfx/controls/dropdown/DropDownControl';
import { LatestRequest } from '../../../pyxclientfx/core/lifetime/LatestRequest';
import { LOGE } from '../../../pyxclientfx/core/log';
import { ContainerView } from '../../../pyxclientfx/views/ContainerView';
import { setAccessibleName } from '../../../pyxclientfx/views/helpers/setAccessibleName';
import { setShown } from '../../../pyxclientfx/views/helpers/setShown';
import { DismissKeyboard } from '../../../yarrowui/helpers/device';
import { createPlainRow, frameOptions, type OptionRow } from '../../../yarrowui/inputs/filterOptionRows';
import { IconButton } from '../../kit/buttons/IconButton';
import { Dialog } from '../../kit/dialogs/Dialog';
import { LayoutScheme } from '../../kit/theme/LayoutScheme';
import { TessivaneUi } from '../../shell/TessivaneUi';
import { alertFailure } from '../alertFailure';
import { GAP } from '../editor/editorLayout';
import { liveEditor } from '../editor/liveEditor';
import type { TemplateFile, TemplateHeader, TemplateList } from '../messages';
import { queriesOf } from '../query/QueryGroup';
import { readStoredGroups } from '../query/readStoredGroups';
import { outcomeTexts, SearchUi } from '../strings';
import { presentOver } from './presentOver';
import { SaveSearchTemplateView } from './SaveSearchTemplateView';

const DROP_DOWN_HEIGHT = 40;
const VISIBLE_TEMPLATES = 6;
const OPTION_PADDING = 10;

/** The end of the editor's toolbar: a drop-down that opens templates, and a button that manages them. */
export class SearchTemplateToolbar extends ContainerView {
  static readonly FullWidth = 350;

  /** The dialog that manages the templates changes this very list. */
  private templates: TemplateHeader[] = [];
  private isShareButtonEnabled = false;
  private readonly templateDropDown = new DropDownControl();
  private readonly manageTemplatesButton: IconButton;
  /** The template that was opened last. Its position changes when the list is loaded again. */
  private m_chosenId?: string;
  /** The content of the dialog that manages the templates, while it is open. */
  private m_manageView: SaveSearchTemplateView | null = null;
  /**
   * Loading the list and opening a template are tracked separately, so that a reload and an
   * opening don't displace each other.
   */
  private readonly m_loading = new LatestRequest(this.Lifetime);
  private readonly m_opening = new LatestRequest(this.Lifetime);

  constructor(private readonly m_editor = liveEditor()) {
    super();
    this.SetDimensions(SearchTemplateToolbar.FullWidth, LayoutScheme.tableRowHeight);
    // Has to exist before _AddDropDown runs, because the drop-down's right edge is aligned to this
    // button.
    this.manageTemplatesButton = new IconButton(
      () => this.OnManageTemplates(),
      'cog.png',
      SearchUi.TOOLTIP_ManageTemplates,
    );
    this.manageTemplatesButton.RightEdgeMidpoint().Align(this.RightEdgeMidpoint(), GAP);
    this._AddDropDown();
    this.AddView(this.manageTemplatesButton);
    // Listening starts before the first load, so a change reported while that load is under way
    // leads to another one.
    this.Lifetime.OnMessage('Tessivane.Message.SearchTemplatesChanged', () => this.GetSearchTemplates());
    this.GetSearchTemplates();
  }

  GetSearchTemplates(): void {
    this.m_loading.Send('Tessivane.Query.GetSearchTemplates', {}).Then(
      (reply) => this.OnTemplatesLoaded(reply),
      () => LOGE('Tessivane', 'Tessivane.Query.GetSearchTemplates failed'),
    );
  }

  private OnTemplatesLoaded(reply?: TemplateList | null): void {
    const { data, IsShareButtonEnabled } = reply ?? {};
    // Each missing part is logged by itself, and the code goes on with defaults. A null reply logs
    // three times and results in an empty list with sharing turned off.
    for (const isPresent of [reply, Array.isArray(data), IsShareButtonEnabled !== undefined]) {
      if (!isPresent) LOGE('Tessivane', 'OnTemplatesLoaded: malformed data');
    }
    this.templates = Array.isArray(data) ? data : [];
    // The dialog receives the very array that was just stored here, not a copy, so its later
    // changes reach the toolbar as well.
    this.m_manageView?.ShowTemplates(this.templates);
    this.isShareButtonEnabled = IsShareButtonEnabled ?? false;
    setShown(this.templateDropDown, this.templates.length > 0);
    this.Refresh();
  }

  Refresh(): void {
    const dropDown = this.templateDropDown;
    dropDown.SetVisibleOptionRowsCount(VISIBLE_TEMPLATES);
    dropDown.SetOptionCount(this.templates.length);
    // The test of id matters while nothing has been chosen: a template without an id would
    // otherwise equal the undefined m_chosenId. If the chosen template is no longer listed, the
    // index becomes -1.
    dropDown.m_selectedOptionIndex = this.templates.findIndex(({ ObjectId: id }) => id && id === this.m_chosenId);
    dropDown.SetPlaceholderText(SearchUi.TEXT_SelectTemplate);
    dropDown.ReloadOptions();
  }

  OnCreateOptionView(): OptionRow {
    const row = createPlainRow();
    row.label.SetTextPadding(OPTION_PADDING, 0, OPTION_PADDING, 0);
    return row;
  }

  OnConfigureOptionView(row: OptionRow, position: number): void {
    row.label.SetText(this.templates[position]?.Name);
  }

  private OnTemplateSelected(index: number): void {
    const ObjectId = this.templates[index]?.ObjectId;
    if (!ObjectId) return;
    // Stored before the reply arrives, so a reload in the meantime still marks this option as
    // selected.
    this.m_chosenId = ObjectId;
    this.m_opening.Send('Tessivane.Query.OpenSearchTemplate', { ObjectId }).Then(
      (reply) => this._ShowInEditor(reply?.FileData),
      (error) => alertFailure('Tessivane.Query.OpenSearchTemplate', outcomeTexts.ALERT_Template_OpenFailed, error),
    );
  }

  /** Does nothing while the dialog is open, as after a double press. */
  OnManageTemplates(editor = this.m_editor): void {
    if (TessivaneUi.TemplateSearchDialog) return;
    DismissKeyboard();
    const selected = this.templateDropDown.GetSelectedOptionIndex();
    const content = new SaveSearchTemplateView(this.templates, selected, this.isShareButtonEnabled, editor);
    // The toolbar owns the dialog, which ties the dialog's lifetime to its own.
    const dialog = this.Lifetime.Own(
      new Dialog(SearchUi.TEXT_SearchTemplates, content, SearchUi.Text_Close, null, true),
    );
    this.m_manageView = content;
    dialog.DidDismiss = () => {
      // Cleared before the reload, so that the reply isn't passed to the content of a dismissed
      // dialog. The reload then brings the drop-down up to date with what was changed in the
      // dialog, including whether it shows at all.
      this.m_manageView = null;
      this.GetSearchTemplates();
    };
    // The slot named here is the one tested at the top of this method, which is how a second press
    // is recognised.
    presentOver(TessivaneUi.AdvancedSearchDialog, dialog, 'TemplateSearchDialog', () => content.FitToScreen());
  }

  private _AddDropDown(): void {
    const dropDown = this.templateDropDown;
    dropDown.SetOptionHeight(DROP_DOWN_HEIGHT);
    frameOptions(dropDown.GetOptionsContainer()!);
    dropDown.LeftEdgeMidpoint().Align(this.LeftEdgeMidpoint());
    dropDown.AlignRightToLeft(this.manageTemplatesButton, GAP);
    dropDown.OnCreateOptionView = () => this.OnCreateOptionView();
    dropDown.OnConfigureOptionView = (row: OptionRow, position) => this.OnConfigureOptionView(row, position);
    dropDown.OnOptionSelected = (index) => this.OnTemplateSelected(index);
    setAccessibleName(dropDown, SearchUi.TEXT_SelectTemplate);
    // Stays hidden until a load brings at least one template.
    dropDown.Hide();
    this.AddView(dropDown);
  }

  private _ShowInEditor(file: TemplateFile | undefined): void {
    // A reply without groups is logged, and the editor keeps its present search.
    if (!file?.queryGroups) {
      LOGE('SearchManager: invalid data received');
      return;
    }
    const groups = readStoredGroups(file.queryGroups);
    // The queries are marked before the editor receives them, so it never holds unmarked ones from
    // this template.
    for (const query of queriesOf(groups)) query.SetFromTemplate(true);
    this.m_editor.SetQueryGroups(groups);
    this.m_editor.Refresh();
    this.m_editor.ShowHideSelectionBasedButtons();
  }
}
