import { ColorScheme } from '../theming/ColorScheme';
import { ContainerView } from '../views/ContainerView';
import { alignEdges } from '../views/helpers/edges';
import { storeCommittedValue } from './committedValues';
import { PopupEditorTracker } from './editors/PopupEditorTracker';
import type { PropertyEditor, PropertyEditorHost } from './editors/PropertyEditor';
import { PropertyEditorManager } from './editors/PropertyEditorManager';
import type { PropertyDescription } from './PropertyDescription';
import type { PropertyRecord } from './PropertyRecord';

/** Hosts the editor of one property anywhere, outside a grid, table or tree. */
export class TypeEditorControl extends ContainerView implements PropertyEditorHost {
  private m_editor: PropertyEditor | null = null;
  private readonly m_popupEditor = new PopupEditorTracker(this.Lifetime);
  private m_lastWidth = 0;
  private m_lastHeight = 0;

  /** Without a description the control stays empty. Pass a fixed height here: editors read it when they are built. */
  constructor(
    private readonly m_description: PropertyDescription | null,
    private readonly m_record: PropertyRecord,
    private readonly m_editorHeight?: number,
    private readonly m_takesFocus = true,
  ) {
    super();
    this.SetBackgroundColor(ColorScheme.Transparent);
    if (m_editorHeight) this.SetHeight(m_editorHeight);
    this.CreateTypeEditor();
    this.RequestLayoutChangedCallback();
  }

  private CreateTypeEditor(): void {
    const description = this.m_description;
    if (!description) return;
    const editor = PropertyEditorManager.CreateEditor(description.Typename, description.Editor);
    this.m_editor = editor;
    alignEdges(editor, this);
    if (this.m_editorHeight) editor.SetHeight(this.m_editorHeight);
    editor.PerformEditorLayout(this, description, this.m_record);
    if (this.m_record.Description) editor.SetTooltip(this.m_record.Description);
    // Added first, because only a view that has a parent can take the focus.
    this.AddView(editor);
    if (this.m_takesFocus) editor.Activate();
    else editor.ShowEditor();
  }

  GetTypeEditor(): PropertyEditor | null {
    return this.m_editor;
  }

  GetPropertyRecord(): PropertyRecord {
    return this.m_record;
  }

  public GetPropertyDescription(): PropertyDescription | null {
    return this.m_description;
  }

  /** Called for each committed value. Return true to take the value and leave the record unchanged. */
  OnPropertyValueChanged(_record: PropertyRecord, _description: PropertyDescription, _value: unknown): boolean {
    return false;
  }

  CommitPropertyValue(record: PropertyRecord, description: PropertyDescription, value: unknown): void {
    if (!this.OnPropertyValueChanged(record, description, value)) storeCommittedValue(record, description, value);
  }

  SetPopupPropertyEditor(editor: PropertyEditor | null): void {
    this.m_popupEditor.Set(editor);
  }

  override OnLayoutChanged(left: number, top: number, width: number, height: number): void {
    super.OnLayoutChanged(left, top, width, height);
    if (width !== this.m_lastWidth || height !== this.m_lastHeight) this.m_popupEditor.CloseSoon();
    this.m_lastWidth = width;
    this.m_lastHeight = height;
  }

  override _RefreshStyle(): void {
    this.m_editor?.SetEnabled(this.IsEnabled());
  }
}
