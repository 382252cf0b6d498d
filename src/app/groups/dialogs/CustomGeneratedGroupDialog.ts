/*
 * Lets the user rename a generated group and add, delete and reorder its properties. The name and
 * the list may arrive in either order; each marks its part as loaded, and the add and OK buttons
 * are worked out again after each. The rows follow one array: every change is made there first,
 * then the rows are shown anew, which also decides whether the buttons for a selected row are
 * visible. The callbacks run only on confirmation, after the priorities have been rewritten from
 * the positions.
 */
import { compareShownTexts } from '../../../pyxclientfx/core/compareTexts';
import type { TextInputView } from '../../../pyxclientfx/text/TextInputView';
import { LayoutScheme } from '../../../pyxclientfx/theming/LayoutScheme';
import { setShown } from '../../../pyxclientfx/views/helpers/setShown';
import type { ListOptions } from '../components/BaseListDialog';
import { rowHeight } from '../components/parts';
import type { GroupingProperty } from '../messages';
import { groupStrings } from '../strings';
import { createNameRow, createToolButton, createToolsRow, onTextChange, showModal, stackRows } from './dialogParts';
import { PropertyDialog } from './PropertyDialog';
import { ReorderingDialog } from './ReorderingDialog';

const WIDTH = 350;

/**
 * Edits the name and the ordered properties of a generated group. It may be shown before they have arrived, but
 * cannot be confirmed until then: that would overwrite the group with an empty name and list.
 */
export class CustomGeneratedGroupDialog extends ReorderingDialog {
  /**
   * A getter, so that the text for the empty list is read when a dialog is created and not when
   * the class is loaded.
   */
  static get Configuration(): ListOptions {
    return { emptyListMessageText: groupStrings.Texts.LABEL_GeneratedGroupEmptyListMessage, mustSelectItem: false };
  }

  readonly m_addButton = createToolButton(() => this.OnCreateButtonClicked(), 'add_light_32.png', 'FSTAB_LABEL_Add');
  readonly m_deleteButton = createToolButton(
    () => this.OnDeleteButtonClicked(),
    'Trash_Light_32.png',
    'FSTAB_LABEL_Delete',
  );
  readonly m_textInput: TextInputView;
  private m_properties: GroupingProperty[] = [];
  private m_allProperties: GroupingProperty[] = [];
  private m_hasName = false;
  private m_hasProperties = false;

  constructor(
    private readonly m_callbackProperties: (properties: GroupingProperty[]) => unknown,
    private readonly m_callbackName: (name: string) => unknown,
  ) {
    super(CustomGeneratedGroupDialog.Configuration, groupStrings.Texts.DIALOG_TITLE_GeneratedGroup);
    const { SmallMargin, MediumMargin, LargeMargin } = LayoutScheme.Current;
    const layout = { height: rowHeight() + SmallMargin, top: SmallMargin, gap: MediumMargin, right: LargeMargin };
    const { row, field } = createNameRow(`${groupStrings.Texts.FSTAB_LABEL_NAME}: `, layout);
    this.m_textInput = field;
    field.SetBackgroundColor(this.GetDefaultContentBackgroundColor());
    onTextChange(field, () => this._UpdateButtons());
    const tools = createToolsRow([this.m_addButton, this.m_orderUpButton, this.m_orderDownButton, this.m_deleteButton]);
    const rows = stackRows(row, tools);
    this.SetContentView(rows);
    this._SetSize(WIDTH, rows.GetHeight());
    // No row is selected yet, so this hides the move and delete buttons.
    this.ToggleTools();
    this._UpdateButtons();
  }

  SetName(name: string): void {
    this.m_hasName = true;
    this.m_textInput.SetText(name);
    this._UpdateButtons();
  }

  /** Takes the array as the dialog's own list. */
  SetProperties(properties: GroupingProperty[]): void {
    this.m_hasProperties = true;
    // Lower priorities come first: 9, 2, 5, 11 become 2, 5, 9, 11. Gaps do no harm, as HandleOk
    // numbers the list afresh.
    this.m_properties = properties.sort((a, b) => a.priority - b.priority);
    this._ShowList();
    this._UpdateButtons();
  }

  /** Sets what the add button offers. */
  SetAllProperties(properties: GroupingProperty[]): void {
    this.m_allProperties = properties.sort((a, b) =>
      compareShownTexts(a.displayLabel.toLocaleLowerCase(), b.displayLabel.toLocaleLowerCase()),
    );
  }

  GetPropertyStrings(): string[] {
    return this.m_properties.map(({ displayLabel }) => displayLabel);
  }

  override HandleItemSelected(index: number): void {
    // The base method stores the index that ToggleTools reads, so it has to run first.
    super.HandleItemSelected(index);
    this.ToggleTools();
  }

  /** Shows the buttons that act on a row only while one is selected. */
  private ToggleTools(): void {
    for (const button of [this.m_orderUpButton, this.m_orderDownButton, this.m_deleteButton]) {
      setShown(button, this.m_selectedIndex >= 0);
    }
  }

  public OnCreateButtonClicked(): void {
    const dialog = new PropertyDialog((property) => {
      // The picker passes undefined when its selected index points at no property.
      if (!property) return;
      // This is the same object as in m_allProperties, not a copy, so the priority that HandleOk
      // writes shows up there too.
      this.m_properties.push(property);
      this._ShowList();
    });
    dialog.SetProperties(this.m_allProperties, this.m_properties);
    showModal(this.Lifetime.Own(dialog));
  }

  OnDeleteButtonClicked(): void {
    if (this.m_selectedIndex < 0) return;
    this.m_properties.splice(this.m_selectedIndex, 1);
    // The next property takes over the index and gets selected: deleting C at 2 from B, A, C, D
    // selects D. After the last row is deleted the index lies outside the list, and no row is
    // selected.
    this._ShowList(this.m_selectedIndex);
  }

  HandleOk(): boolean {
    if (!this._IsLoaded()) return false;
    // The position becomes the priority, counted from 0, so the next sort in SetProperties gives
    // the same order again.
    for (const [index, property] of this.m_properties.entries()) property.priority = index;
    this.m_callbackName(this.m_textInput.GetText());
    this.m_callbackProperties(this.m_properties);
    return true;
  }

  protected _Swap(index: number, otherIndex: number): void {
    // Only the places are exchanged, not the priorities as in OrderingDialog, because HandleOk
    // derives them from the places.
    const list = this.m_properties;
    [list[index], list[otherIndex]] = [list[otherIndex], list[index]];
  }

  protected override _ShowList(selectedIndex?: number): void {
    super._ShowList(selectedIndex);
    // Needed after the base method has settled the selection: when no row ends up selected, the
    // buttons must disappear as well.
    this.ToggleTools();
  }

  private _IsLoaded(): boolean {
    return this.m_hasName && this.m_hasProperties;
  }

  private _UpdateButtons(): void {
    this.m_addButton.SetEnabled(this._IsLoaded());
    this.SetOkButtonEnabled(this._IsLoaded() && this.m_textInput.GetText() !== '');
  }
}
