/*
 * Turns the layout that a tool describes into a strip of controls. The rows are sorted by
 * priority, the width of the label column is measured over all of them, and then each row is
 * stacked below the one before. The `itemType` of a row's editor column selects the control, which
 * is bound to the instance name and to the column's `controlData`. The labels are remembered by
 * editor while building, and later messages use that map to keep the two in step.
 */
import { reportHostMistake } from '../core/bridge/hostMistakes';
import type { Message } from '../core/bridge/Message';
import type { MessageType } from '../core/bridge/messageTypes';
import { HorizontalAlignment, VerticalAlignment } from '../core/enums';
import { measureWidest } from '../text/measureWidest';
import { TextView } from '../text/TextView';
import { LayoutScheme } from '../theming/LayoutScheme';
import { PlatformTextSizes } from '../theming/platformStyles';
import { setShown } from '../views/helpers/setShown';
import type { View } from '../views/View';
import { BaseUiDataViewGroup } from './BaseUiDataViewGroup';
import { QxIntPicker, QxLongPicker, QxStringPicker } from './controls/pickers';
import { QxCheckBoxControl } from './controls/QxCheckBoxControl';
import { QxDoubleInputView } from './controls/QxDoubleInputView';
import { QxStringInput } from './controls/QxStringInput';
import type { ToolSettingsColumn, ToolSettingsLayout, ToolSettingsRow } from './messages';

const CHECK_BOX = 'QxCheckBoxControl';
/**
 * The keys are matched against `itemType`, and the shorthand takes them from the imported names,
 * so renaming an import here changes what a layout may ask for.
 */
const PICKERS = new Map(Object.entries({ QxIntPicker, QxLongPicker, QxStringPicker }));
const INPUTS = new Map(Object.entries({ QxStringInput, QxDoubleInputView }));
const PICKER_BACKGROUND = 0xffffffff;
/** A layout with this many columns has a check box at the start of its rows. */
const COLUMNS_WITH_CHECK_BOX = 3;
/** Labels are measured at a larger size than they are shown in, which leaves room beside them. */
const LABEL_MEASURING_SCALE = 1.5;

interface Row {
  label: string;
  editor: ToolSettingsColumn;
  /** The property of the leading check box, or the empty text. */
  leadingProperty: string;
}

/** The generic settings strip: a label and an editor for each row of the layout that the tool describes. */
export class UiDataToolSettingsViewGroup extends BaseUiDataViewGroup {
  static readonly Name = 'UiDataToolSettings';

  private readonly m_labels = new Map<View, TextView>();

  constructor() {
    super('PyxClientFxTools:UiDataToolSettings');
  }

  override GetName(): string {
    return UiDataToolSettingsViewGroup.Name;
  }

  override OnLoad(params?: { toolSettings?: ToolSettingsLayout } | null): void {
    // Without a layout no rows are built, but the base class still loads and the messages are
    // still listened to.
    if (params?.toolSettings) this._Build(params.toolSettings);
    super.OnLoad(params);
    for (const type of [
      'PyxClientFxTools.Messages.VisibilityChanged',
      'PyxClientFxTools.Messages.ToolExiting',
    ] as const)
      this.Lifetime.OnWholeMessage(type, (message) => this.HandleMessages(message));
  }

  /** A label comes and goes with its editor, also while the whole strip is hidden. */
  override HandleMessages(message: Message<MessageType>): void {
    // Goes first, so that the loop reads `m_visible` after any change the base class makes; the
    // other way round, labels would lag one message behind.
    super.HandleMessages(message);
    for (const [editor, label] of this.m_labels) setShown(label, editor.m_visible);
  }

  private _Build(layout: ToolSettingsLayout): void {
    const { SmallMargin } = LayoutScheme.Current;
    this.AddInstanceName(layout.instanceName);
    for (const name of layout.picklistProperties ?? []) this.AddPickListPropertyName(name);
    // Priorities 10, 50, 30 are laid out as 50, 30, 10, and equal ones keep their order because
    // the sort is stable. It sorts `layout.rows` in place. Rows that `readRow` returns as an empty
    // list drop out here and take up no height.
    const rows = (layout.rows ?? []).sort((a, b) => b.priority - a.priority).flatMap((row) => readRow(row, layout));
    // One left edge serves all editors so that they line up, hence it is measured before the first
    // row is placed.
    const editorLeft = measureEditorLeft(rows, layout);
    let top = SmallMargin;
    for (const row of rows) {
      this._AddRow(layout.instanceName, row, editorLeft, top);
      // With a row height of 24 and a margin of 4, a single row and then one of three rows move
      // `top` from 4 to 32 to 116, which becomes the height of the container.
      top += (row.editor.heightInRows ?? 1) * rowSlot();
    }
    this.GetContainerView().SetHeight(top);
  }

  private _AddRow(instanceName: string, row: Row, left: number, top: number): void {
    const { SmallMargin } = LayoutScheme.Current;
    const container = this.GetContainerView();
    const editor = createEditor(instanceName, row.editor);
    // The unknown type has been reported by now. The row stays blank but keeps its slot, as
    // `_Build` moves on regardless.
    if (!editor) return;
    container.AddView(editor);
    editor.AlignTopToTop(container, top);
    editor.AlignLeftToLeft(container, left);
    const label = createLabel(row, editor);
    container.AddView(label);
    // A check box keeps its own width, and its label fills the rest of the row.
    const last = row.editor.itemType === CHECK_BOX ? label : editor;
    last.AlignRightToRight(container, SmallMargin);
    this.m_labels.set(editor, label);
    if (!row.leadingProperty) return;
    // `measureEditorLeft` has kept room for this box at the start of the row.
    const checkBox = new QxCheckBoxControl(instanceName, row.leadingProperty);
    checkBox.LeftEdgeMidpoint().Align(editor.LeftEdgeMidpoint(), SmallMargin);
    checkBox.AlignLeftToLeft(container, SmallMargin);
    container.AddView(checkBox);
  }
}

/**
 * The distance between the tops of two single rows. `_Build` and the height of multiline inputs
 * both count in it and must go on agreeing.
 */
function rowSlot(): number {
  return LayoutScheme.Current.PropertyPaneRowHeight + LayoutScheme.Current.SmallMargin;
}

/** A row that lacks its label or editor column is left out. */
function readRow({ columns }: ToolSettingsRow, { labelColumnIndex, numColumns }: ToolSettingsLayout): Row[] {
  // The editor column directly follows the label column: with a label index of 1 in a layout of
  // three columns, 0 is the check box, 1 the label and 2 the editor.
  const [label, editor] = [columns[labelColumnIndex], columns[labelColumnIndex + 1]];
  if (!label || !editor) return [];
  const leadingProperty = numColumns === COLUMNS_WITH_CHECK_BOX ? columns[0].controlData : '';
  return [{ label: label.controlData, editor, leadingProperty }];
}

function measureEditorLeft(rows: Row[], { numColumns }: ToolSettingsLayout): number {
  const { MediumMargin, PropertyPaneTextSize } = LayoutScheme.Current;
  // Labels of check boxes stand to the right of their box, so they need no room in the label
  // column.
  const labels = rows.filter(({ editor }) => editor.itemType !== CHECK_BOX).map(({ label }) => label);
  const widest = measureWidest(labels, LABEL_MEASURING_SCALE * PropertyPaneTextSize);
  // If the widest label measures 120 and `Body` is 14, the column is 134 wide; a leading check box
  // at a text size of 12 adds 24, which puts the editors at 158. With check box rows alone, the
  // column shrinks to `MediumMargin`.
  const labelColumn = Math.max(MediumMargin, labels.length > 0 ? widest + PlatformTextSizes.Current.Body : 0);
  return labelColumn + (numColumns === COLUMNS_WITH_CHECK_BOX ? 2 * PropertyPaneTextSize : 0);
}

/**
 * A missing `heightInRows` counts as 1, and other item types stay on one line whatever their
 * height.
 */
function isMultiline({ itemType, heightInRows = 1 }: ToolSettingsColumn): boolean {
  return itemType === 'QxStringInput' && heightInRows > 1;
}

function createEditor(instanceName: string, column: ToolSettingsColumn): View | null {
  const { PropertyPaneRowHeight, VerySmallMargin } = LayoutScheme.Current;
  const { itemType = '', controlData, heightInRows = 1 } = column;
  if (itemType === CHECK_BOX) return new QxCheckBoxControl(instanceName, controlData);
  const Picker = PICKERS.get(itemType);
  if (Picker) {
    const picker = new Picker(instanceName, controlData);
    picker.SetBackgroundColor(PICKER_BACKGROUND);
    picker.SetOptionHeight(PropertyPaneRowHeight);
    return picker;
  }
  const Input = INPUTS.get(itemType);
  if (!Input) {
    const known = [CHECK_BOX, ...PICKERS.keys(), ...INPUTS.keys()];
    // The accepted names are read from the maps, so an entry added there appears in this message
    // by itself.
    reportHostMistake(`A setting has the unknown "itemType" "${itemType}"`, `; there are only ${known.join(', ')}`);
    return null;
  }
  const input = new Input(instanceName, controlData);
  // Three rows of 28 with a very small margin of 2 give 82, which ends just short of the next row.
  input.SetHeight(isMultiline(column) ? heightInRows * rowSlot() - VerySmallMargin : PropertyPaneRowHeight);
  input.SetIsMultiline(isMultiline(column));
  // Keeps the first line level with the label, which `createLabel` ties to the top corner of such
  // an input.
  if (isMultiline(column)) input.SetTextVerticalAlignment(VerticalAlignment.Top);
  return input;
}

function createLabel(row: Row, editor: View): TextView {
  const { SmallMargin } = LayoutScheme.Current;
  const isBesideCheckBox = row.editor.itemType === CHECK_BOX;
  const label = new TextView();
  label.SetText(row.label);
  // Beside a check box, a label that is too long for the row takes another line.
  if (isBesideCheckBox) label.SetIsMultiline(true);
  else label.GetWidthFromPlatformTarget();
  label.GetHeightFromPlatformTarget();
  label.SetTextAlignment(isBesideCheckBox ? HorizontalAlignment.Left : HorizontalAlignment.Right);
  if (isBesideCheckBox) label.LeftEdgeMidpoint().Align(editor.RightEdgeMidpoint(), SmallMargin);
  else if (isMultiline(row.editor)) label.RightTopCorner().Align(editor.LeftTopCorner(), SmallMargin);
  else label.RightEdgeMidpoint().Align(editor.LeftEdgeMidpoint(), SmallMargin);
  // Pressing the text then acts on the box as well.
  if (editor instanceof QxCheckBoxControl) editor.TakePressesOf(label);
  return label;
}
