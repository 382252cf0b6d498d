/*
 * Shows a boolean as a check box, or as plain text when the record is read-only. Layout sets the
 * box from the record and connects its press to the host, so each press commits directly without a
 * pending state. The alignment is read during layout only, so a later change has no effect on a
 * box already placed.
 */
import { CheckBoxControl } from '../../../controls/CheckBoxControl';
import { CheckBoxState, HorizontalAlignment } from '../../../core/enums';
import { ColorScheme } from '../../../theming/ColorScheme';
import { LayoutScheme } from '../../../theming/LayoutScheme';
import type { PropertyDescription } from '../../PropertyDescription';
import type { PropertyRecord } from '../../PropertyRecord';
import { addReadOnlyText } from '../addReadOnlyText';
import { alignControl } from '../editorLooks';
import { findFocusedEditor, PropertyEditor, type PropertyEditorHost } from '../PropertyEditor';

/** Edits a boolean with a check box. Every press commits. */
export class BooleanPropertyEditor extends PropertyEditor {
  /**
   * Stays null before layout and for a read-only record, so the methods below skip it in those
   * cases.
   */
  private m_checkBox: CheckBoxControl | null = null;
  private m_horizontalAlignment: HorizontalAlignment = HorizontalAlignment.Center;

  /** Call this before `PerformEditorLayout`. */
  SetHorizontalAlignment(alignment: HorizontalAlignment): void {
    this.m_horizontalAlignment = alignment;
  }

  /** Returns null for a read-only record. */
  public GetCheckBox(): CheckBoxControl | null {
    return this.m_checkBox;
  }

  /**
   * Returns a box with neither a state nor a press handler; the layout step adds both.
   */
  public CreateCheckBox(): CheckBoxControl {
    const { PropertyEditorForegroundColor: color, DisabledForegroundColor } = ColorScheme.Current;
    const { TreeNodeHeight, TreeLabelTextSize, TreeCheckBoxIconViewDimension } = LayoutScheme.Current;
    return new CheckBoxControl(
      { IconForegroundColor: color, LabelForegroundColor: color, DisabledForegroundColor },
      { Height: TreeNodeHeight, LabelTextSize: TreeLabelTextSize, IconViewDimension: TreeCheckBoxIconViewDimension },
    );
  }

  override PerformEditorLayout(
    host: PropertyEditorHost,
    description: PropertyDescription,
    record: PropertyRecord,
  ): void {
    if (record.IsReadonly) {
      addReadOnlyText(this, host, description, record);
      return;
    }
    const checkBox = this.CreateCheckBox();
    // Any truthy value shows as on. Null, undefined and 0 show as off, as there is no third state
    // here.
    checkBox.SetCheckedState(record.Value ? CheckBoxState.On : CheckBoxState.Off);
    alignControl(checkBox, this, this.m_horizontalAlignment);
    checkBox.OnPressed(() => {
      // The new state is read first, so nothing that the other editor's commit sets off can change
      // what is committed here.
      const isOn = checkBox.GetCheckedState() === CheckBoxState.On;
      // Text typed elsewhere commits first. The host would report the lost focus only after this press.
      findFocusedEditor()?.CommitPendingText();
      checkBox.SetFocus();
      host.CommitPropertyValue(record, description, isOn);
    });
    this.m_checkBox = checkBox;
    this.AddView(checkBox);
  }

  override ShowEditor(): void {
    super.ShowEditor();
    this.m_checkBox?.Show();
  }

  override _RefreshStyle(): void {
    this.m_checkBox?.SetEnabled(this.IsEnabled());
  }
}
