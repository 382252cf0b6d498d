/*
 * Lets the user edit one condition through a check box, a join, a class, a property, a comparison
 * and a value. The editor sets section and index and then configures the row, which binds the
 * class, then the property, then the comparison and the value. A choice by the user runs the same
 * chain from the changed control onwards. Handlers fetch the condition through the editor each
 * time, so they write to the one at the row's present position. The value editor is rebuilt
 * whenever the comparison is shown for a chosen property, while the other controls last as long as
 * the row.
 */
import type { DropDownControl } from '../../../pyxclientfx/controls/dropdown/DropDownControl';
import { Borders } from '../../../pyxclientfx/core/enums';
import { ImageView } from '../../../pyxclientfx/images/ImageView';
import { TextField } from '../../../pyxclientfx/text/TextField';
import { ColorScheme } from '../../../pyxclientfx/theming/ColorScheme';
import { ContainerView } from '../../../pyxclientfx/views/ContainerView';
import { setAccessibleName } from '../../../pyxclientfx/views/helpers/setAccessibleName';
import { setShown } from '../../../pyxclientfx/views/helpers/setShown';
import { uiContext } from '../../../yarrowui/core/uiContext';
import { DeviceIsPhone, DeviceIsTablet } from '../../../yarrowui/helpers/device';
import { pressByKeyboard } from '../../../yarrowui/helpers/pressByKeyboard';
import { type FilterOption, YarrowUiFilterDropDown } from '../../../yarrowui/inputs/YarrowUiFilterDropDown';
import { FieldUnit } from '../../kit/FieldUnit';
import { TessivaneUi } from '../../shell/TessivaneUi';
import { comparisonsFor, createOperator, type Operator, takesValue } from '../query/operators';
import type { Query } from '../query/Query';
import { QxPrimitiveType } from '../query/QxPrimitiveType';
import {
  type ClassEntry,
  NONE,
  PropertyValueType,
  QxClass,
  QxProperty,
  type RawValue,
  type StandardValue,
} from '../query/records';
import { fieldNames } from '../strings';
import { CHECK_BOX, CONTROL_HEIGHT, GAP, placeBelow, placeBeside } from './editorLayout';
import { findClass, findProperty, isChosen } from './findInCriteria';
import { liveEditor } from './liveEditor';
import { OperatorButton } from './OperatorButton';
import {
  type Axis,
  booleanEntries,
  createValueDropDown,
  createValueField,
  editableValueOf,
  findPickedEntry,
  keepTypedUnit,
  PointBox,
  storePickedEntry,
  storeTypedText,
  VISIBLE_OPTIONS,
} from './valueEditors';

/** The row of one condition. It keeps no copy: every choice is written into the editor's condition at once. */
export class QueryItemView extends ContainerView {
  public static readonly PropertyValueType = PropertyValueType;

  /** The position of the group, and that of the condition in it. The editor sets both before it configures the row. */
  section?: number;
  index?: number;
  /** The position in the editor's list, where a larger group starts with a header. */
  private listViewIndex = 0;
  /**
   * Both list positions serve only to report a focused field to the editor. The condition itself
   * is found through section and index.
   */
  private listViewSection = 0;
  checkbox: ImageView;
  boolConditionButton: OperatorButton;
  classSelector: YarrowUiFilterDropDown<ClassEntry>;
  propertySelector: YarrowUiFilterDropDown<QxProperty>;
  operatorButton: OperatorButton;
  propertyValue: TextField | PointBox | DropDownControl | null = null;
  /** The unit of a typed length. */
  private m_unit: FieldUnit | null = null;
  /**
   * The entries behind the current value drop-down. OnPropertyValueSelected receives just an index
   * and needs this same list to turn it into a value.
   */
  private m_standardValues: StandardValue[] = [];

  constructor(private readonly m_editor = liveEditor()) {
    super();
    this.checkbox = this.CreateCheckbox();
    this.boolConditionButton = this.CreateOperatorButton(createOperator('And'));
    this.ConfigureBoolOperator();
    this.CreateOperatorContextMenu(this.boolConditionButton, () => this.OnBoolConditionOperatorSelected());
    this.classSelector = this.CreateClassSelector();
    this.propertySelector = this.CreatePropertySelector();
    this.operatorButton = this.CreateOperatorButton(createOperator('='));
    this.ConfigureValueSearchOperator();
    this.CreateOperatorContextMenu(this.operatorButton, () => this.OnValueOperatorSelected());
    // A new row has no property yet, so there is nothing to compare. _ShowComparison reveals the
    // button once a property is chosen.
    this.operatorButton.Hide();
    this._Arrange();
  }

  public GetSearchCriteria(): ClassEntry[] {
    return this.m_editor.GetSearchCriteria();
  }

  /** A class or property that this model lacks stays in the condition, and is marked as invalid. */
  ConfigureQueryItemView(query: Query, index: number, section: number): void {
    // The tick has to be dropped before the check box is drawn from IsSelected() below.
    if (this.m_editor.GetQueryGroups().length === 0) query.UnselectQuery();
    this.listViewIndex = index;
    this.listViewSection = section;
    this.SetCheckboxSelected(query.IsSelected());
    this.boolConditionButton.SetOperator(query.Condition);
    this.operatorButton.SetOperator(query.Operator);
    // A stored condition may lack its records. The user completes it here after the validation has failed.
    query.QxClass ??= new QxClass();
    query.QxProperty ??= new QxProperty();
    // The order matters. The class entry supplies the property options, _BindProperty searches
    // those options, and the comparison depends on the property found. Binding the property first
    // would search the options of the class that the row showed before.
    const classEntry = this._BindClass(query);
    this._OfferProperties(classEntry);
    this.propertySelector.Show();
    this._BindProperty(query);
    this._ShowComparison(query);
  }

  // The check box

  private CreateCheckbox(): ImageView {
    const checkbox = new ImageView();
    checkbox.SetDimensions(CHECK_BOX.size, CHECK_BOX.size);
    const toggle = () => {
      this.OnCheckboxToggle();
      return true;
    };
    // On the Windows desktop too, this makes the picture take pointers.
    checkbox.RegisterPlatformTargetPressGestureListener();
    // Only one of the two handlers is set. If both ran for one press, the second toggle would undo
    // the first.
    checkbox[uiContext().IsWpfPlatform() ? 'OnPointerUp' : 'OnPressGesture'] = toggle;
    pressByKeyboard(checkbox, toggle);
    // The original method is bound before it is replaced; calling checkbox._Describe() inside the
    // replacement would recurse without end. The checked state is read from the condition on each
    // call, so it needs no update when the tick changes.
    const describe = checkbox._Describe.bind(checkbox);
    const name = fieldNames.LABEL_Condition;
    checkbox._Describe = () => ({ ...describe(), role: 'checkbox', name, isChecked: !!this._Query?.IsSelected() });
    return checkbox;
  }

  private SetCheckboxSelected(isSelected: boolean): void {
    this.checkbox.SetPath(TessivaneUi.GetCheckResourcePath(isSelected));
  }

  private OnCheckboxToggle(): void {
    const query = this._Query;
    if (!query) return;
    // The assertions hold because _Query is null while either position is undefined. The picture
    // is then drawn from the condition's own state, not from a flag in the row.
    this.m_editor.ToggleQuerySelection(this.section!, this.index!);
    this.SetCheckboxSelected(query.IsSelected());
    this.m_editor.ShowHideSelectionBasedButtons();
  }

  // The join and the comparison

  public CreateOperatorButton(operator: Operator, onPressed?: () => void): OperatorButton {
    return new OperatorButton(operator, onPressed);
  }

  /**
   * Both callbacks read the button's operator, so it must already hold the new choice when
   * onChosen runs.
   */
  public CreateOperatorContextMenu(button: OperatorButton, onChosen: () => void): void {
    button.OnPressed(() => button.OpenMenu(onChosen));
  }

  private ConfigureBoolOperator(): void {
    this.boolConditionButton.operators = [createOperator('And'), createOperator('Or')];
  }

  private ConfigureValueSearchOperator(type?: QxPrimitiveType | null, standardValues?: StandardValue[] | null): void {
    // When comparisonsFor has no list for the type, the button keeps the operators it already
    // offers instead of ending up with none.
    this.operatorButton.operators = comparisonsFor(type, standardValues) ?? this.operatorButton.operators;
  }

  private OnBoolConditionOperatorSelected(): void {
    if (this._Query) this._Query.Condition = this.boolConditionButton.operator;
  }

  private OnValueOperatorSelected(): void {
    const { operator } = this.operatorButton;
    if (this._Query) this._Query.Operator = operator;
    // The editor is hidden, not removed, for an operator that takes no value. The stored value is
    // left alone too, so the typed text is there again when the user returns to an operator that
    // needs it.
    this._ShowValueEditor(takesValue(operator));
  }

  // The class and the property

  private CreaterFilterDropDown<Option extends FilterOption>(): YarrowUiFilterDropDown<Option> {
    const { selectorWidth } = this.m_editor.layout;
    const showsErrors = this.m_editor.ShouldDisplayValidationErrors();
    const selector = new YarrowUiFilterDropDown<Option>(CONTROL_HEIGHT, selectorWidth, showsErrors);
    if (DeviceIsPhone() || DeviceIsTablet()) selector.SetMaxVisibleOptions(VISIBLE_OPTIONS);
    selector.m_textInput.DisableSystemViewAutoCorrection();
    selector.Configure({ borderWidth: 1 });
    return selector;
  }

  private CreateClassSelector(): YarrowUiFilterDropDown<ClassEntry> {
    const selector = this.CreaterFilterDropDown<ClassEntry>();
    // The options are set once, whereas _BindClass looks up its index in a fresh
    // GetSearchCriteria(). Both lists must keep the same order for that index to select the right
    // class.
    selector.options = this.GetSearchCriteria();
    return prepareSelector(selector, fieldNames.LABEL_ConditionClass, (index) => this.OnClassSelected(index));
  }

  private CreatePropertySelector(): YarrowUiFilterDropDown<QxProperty> {
    const selector = this.CreaterFilterDropDown<QxProperty>();
    return prepareSelector(selector, fieldNames.LABEL_ConditionProperty, (index) => this.OnPropertySelected(index));
  }

  /**
   * An index without an option puts blank class and property records into the condition and hides
   * the property selector, but leaves the user's text in the class selector.
   */
  public OnClassSelected(index: number): void {
    const query = this._Query;
    if (!query) return;
    const entry = this.classSelector.options[index];
    showLabel(this.classSelector, entry);
    setShown(this.propertySelector, entry !== undefined);
    if (entry) {
      query.ClassIndex = index;
      this.SetQueryQxClass(entry);
      this._OfferProperties(entry);
      // The property survives a change of class only if the new class has the same id at the same
      // position. With PropertyIndex 2 and id 40, entry.Properties[2] must have id 40. Otherwise
      // the record is blanked and _BindProperty works out PropertyIndex afresh.
      const keepsProperty = entry.Properties[query.PropertyIndex]?.QxPropertyId === query.QxProperty.QxPropertyId;
      if (!keepsProperty) query.QxProperty = new QxProperty();
      this._BindProperty(query);
    } else {
      query.QxClass = new QxClass();
      query.QxProperty = new QxProperty();
    }
    this._ShowComparison(query);
  }

  public OnPropertySelected(index: number): void {
    const query = this._Query;
    if (!query) return;
    const entry = this.propertySelector.options[index];
    showLabel(this.propertySelector, entry);
    // This must be tested before PropertyIndex is overwritten below. Picking option 3 while
    // PropertyIndex is 3 keeps the value and the operator; picking option 4 empties the value and
    // returns to "=", since the old value may not fit the new property.
    if (entry && index !== query.PropertyIndex) {
      Object.assign(query.PropertyValue, { Value: '', DisplayValue: '', ValueIndex: NONE });
      query.Operator = createOperator('=');
      this.operatorButton.SetOperator(query.Operator);
    }
    query.PropertyIndex = index;
    this.SetQueryQxCProperty(entry ?? new QxProperty());
    this._ShowComparison(query);
  }

  /** Copies the entry into the condition's class record, which `other` then shares. */
  private SetQueryQxClass({ DisplayLabel, QxClassId, QxClassName, QxSchemaName }: ClassEntry, other?: Query): void {
    const record = this._Query?.QxClass;
    if (!record) return;
    // The record is changed in place, so any condition that shares it sees the new class as well.
    // Only these four fields are copied; the entry's property list stays out of the condition.
    Object.assign(record, { DisplayLabel, QxClassId, QxClassName, QxSchemaName });
    if (other) other.QxClass = record;
  }

  /**
   * Unlike the class, a picked property is stored as the entry itself. Changing a field of it
   * would therefore change the class entry's list too.
   */
  private SetQueryQxCProperty(entry: QxProperty): void {
    if (this._Query) this._Query.QxProperty = entry;
  }

  /** A condition without a class gets the one that it had last, or else the entry for all classes. */
  private _BindClass(query: Query): ClassEntry | undefined {
    const criteria = this.GetSearchCriteria();
    // The last position counts only if it still exists and the condition is not from a template.
    // With three classes, a ClassIndex of 4 falls back to 0.
    const lastIndex = query.ClassIndex in criteria && !query.IsFromTemplate() ? query.ClassIndex : 0;
    const index = query.QxClass.QxClassId === NONE ? lastIndex : findClass(criteria, query.QxClass);
    const entry = criteria[index];
    if (entry) {
      query.ClassIndex = index;
      this.SetQueryQxClass(entry);
    }
    this._ShowChoice(this.classSelector, entry ? index : NONE, query.QxClass.DisplayLabel);
    return entry;
  }

  /**
   * Without a class entry the property list becomes empty. The comparisons set here follow the
   * class; _ShowComparison replaces them with those of the property once one is chosen.
   */
  private _OfferProperties(entry: ClassEntry | undefined): void {
    this.propertySelector.options = entry?.Properties ?? [];
    this.ConfigureValueSearchOperator(entry?.QxPrimitiveType, entry?.StandardValues);
  }

  private _BindProperty(query: Query): void {
    const { options } = this.propertySelector;
    query.PropertyIndex = isChosen(query.QxProperty) ? findProperty(options, query.QxProperty) : NONE;
    const entry = options[query.PropertyIndex];
    if (entry) {
      // This runs while the condition still holds its former property record. After the next line
      // that record, and the unit in it, would be replaced by the entry.
      keepTypedUnit(query, entry.Unit);
      this.SetQueryQxCProperty(entry);
    }
    this._ShowChoice(this.propertySelector, query.PropertyIndex, query.QxProperty.DisplayLabel);
  }

  /** Shows a choice without reporting it. A label without an option is marked as invalid. */
  private _ShowChoice(selector: YarrowUiFilterDropDown, index: number, label: string): void {
    // The index counts positions in the full option list, so the filter is cleared before the
    // option is selected.
    selector.filterString = '';
    selector.ResetFilter();
    selector.SetSelectedOptionIndex(index);
    selector.SetOptionText(label);
    selector.SetTooltip(label);
    selector.Refresh();
    // A label "Wall" with index NONE is marked at once. An empty label with NONE is a choice not
    // yet made, and is marked only when the editor displays validation errors.
    selector.CheckValidSelectedOption(this.m_editor.ShouldDisplayValidationErrors() || (index === NONE && !!label));
  }

  // The value

  /** The fields in which the user types the value. */
  get ValueFields(): TextField[] {
    const { propertyValue: editor } = this;
    if (editor instanceof PointBox) return editor.Fields;
    return editor instanceof TextField ? [editor] : [];
  }

  /** Replaces the value editor with the one that suits the condition's property. */
  private SetupPropertyValue(): void {
    // The old editor goes first, even when no condition is found, so that two editors never stand
    // in the same place.
    this._RemoveValueEditor();
    const query = this._Query;
    if (!query) return;
    const editor = this._CreateValueEditor(query);
    setAccessibleName(editor, fieldNames.LABEL_ConditionValue);
    placeBeside(editor, this.operatorButton);
    editor.AlignRightToRight(this, GAP);
    this.propertyValue = this.AddView(editor);
    // The starting point is stored at once, so a point that the user leaves at zero still reaches
    // the condition. The handler reads propertyValue, which must therefore be assigned first.
    if (editor instanceof PointBox) this.OnPropertyValuePointTextChange();
    const { Unit } = query.QxProperty;
    // Only a single text field gets a unit view; point boxes and drop-downs show none.
    if (Unit && editor instanceof TextField) {
      this.m_unit = this.AddView(new FieldUnit(editor));
      this.m_unit?.ShowUnit(Unit);
    }
    // Visibility is set last, when both the editor and its unit exist, so that one call covers
    // both.
    this._ShowValueEditor(takesValue(query.Operator));
  }

  private CreatePropertyValueTextBox(value: RawValue): TextField {
    // A null or undefined value becomes an empty field, not the word "null".
    const field = createValueField(String(value ?? ''), () => this.OnPropertyValueTextChange());
    if (!TessivaneUi.IsMobile()) return field;
    // The list positions are read when the focus arrives, so a row that has been configured again
    // reports its present place.
    field.OnFocus = () => {
      this.m_editor.OnSearchFieldFocus(field, this.listViewIndex, this.listViewSection);
      return false;
    };
    field.OnBlur = () => {
      this.m_editor.OnSearchFieldBlur();
      return false;
    };
    return field;
  }

  private CreatePropertyValuePointBox(type: QxPrimitiveType): PointBox {
    const value = this._Query?.PropertyValue.Value;
    // The first test is needed because typeof null is also "object". A text or a missing value
    // starts the box at the origin.
    const start = value && typeof value === 'object' ? value : { x: 0, y: 0, z: 0 };
    const axes: Axis[] = type === QxPrimitiveType.Point3D ? ['x', 'y', 'z'] : ['x', 'y'];
    return new PointBox(axes, start, this.m_editor.layout.valueWidth, () => this.OnPropertyValuePointTextChange());
  }

  private CreatePropertyValueDropDown(entries: StandardValue[], selectedIndex: number = NONE): DropDownControl {
    this.m_standardValues = entries;
    const dropDown = createValueDropDown(entries, (index) => this.OnPropertyValueSelected(index));
    // NONE, or a position beyond the entries, leaves the drop-down without a selection.
    if (selectedIndex in entries) dropDown.SelectOption(selectedIndex);
    return dropDown;
  }

  /**
   * The unit view follows the text after every change, even when there is no condition to store it
   * in.
   */
  private OnPropertyValueTextChange(): void {
    const { _Query: query, propertyValue: field } = this;
    if (query && field instanceof TextField) storeTypedText(query.PropertyValue, field.GetText());
    this.m_unit?.FollowText();
  }

  private OnPropertyValuePointTextChange(): void {
    if (this._Query && this.propertyValue instanceof PointBox) this.propertyValue.Store(this._Query.PropertyValue);
  }

  private OnPropertyValueSelected(index: number): void {
    if (this._Query) storePickedEntry(this._Query.PropertyValue, this.m_standardValues[index], index);
  }

  /**
   * The value editor is built anew even if the same property is picked again. Nothing typed is
   * lost, because each change has already been written to the condition and is read back from
   * there.
   */
  private _ShowComparison({ QxProperty: property }: Query): void {
    setShown(this.operatorButton, isChosen(property));
    if (!isChosen(property)) {
      this._RemoveValueEditor();
      return;
    }
    this.ConfigureValueSearchOperator(property.QxPrimitiveType, property.StandardValues);
    this.SetupPropertyValue();
  }

  private _CreateValueEditor({ QxProperty: property, PropertyValue: value }: Query) {
    const type = property.QxPrimitiveType;
    // A property's own entries take precedence, so a Boolean property with standard values offers
    // those instead of the general pair. Only null or undefined falls through; an empty list still
    // gives a drop-down.
    const entries = property.StandardValues ?? (type === QxPrimitiveType.Boolean ? booleanEntries() : null);
    if (entries) return this.CreatePropertyValueDropDown(entries, findPickedEntry(entries, value));
    const isPoint = type === QxPrimitiveType.Point2D || type === QxPrimitiveType.Point3D;
    return isPoint ? this.CreatePropertyValuePointBox(type) : this.CreatePropertyValueTextBox(editableValueOf(value));
  }

  private _ShowValueEditor(isShown: boolean): void {
    for (const view of [this.propertyValue, this.m_unit]) if (view) setShown(view, isShown);
    if (isShown) this.m_unit?.FollowText();
  }

  private _RemoveValueEditor(): void {
    for (const view of [this.propertyValue, this.m_unit]) if (view) this.RemoveView(view);
    // Clearing both references stops later handlers from reading or showing views that are no
    // longer in the row.
    this.propertyValue = null;
    this.m_unit = null;
  }

  /**
   * The result is null until the editor has set both positions. Handlers that fire before then
   * find no condition and write nothing.
   */
  private get _Query(): Query | null {
    if (this.section === undefined || this.index === undefined) return null;
    return this.m_editor.GetQueryFromSectionIndex(this.section, this.index);
  }

  /**
   * With one line, all controls stand side by side. With two, the comparison moves below the
   * property selector. With three, the property selector also moves below the class selector. The
   * value editor is placed beside the comparison later, so it follows in each case.
   */
  private _Arrange(): void {
    const { checkbox, boolConditionButton: join, classSelector, propertySelector, operatorButton } = this;
    const { lineCount } = this.m_editor.layout;
    checkbox.LeftEdgeMidpoint().Align(this.LeftEdgeMidpoint(), CHECK_BOX.inset);
    if (lineCount === 1) {
      placeBeside(join, checkbox);
    } else {
      // With several lines the join is tied to the top of the row, because the vertical middle no
      // longer matches the first line.
      join.AlignLeftToRight(checkbox, GAP);
      join.AlignTopToTop(this, GAP);
      this.SetBorderWidth(1, Borders.Bottom);
      this.SetBorderColor(ColorScheme.Current.TableBorderColor);
    }
    placeBeside(classSelector, join);
    if (lineCount === 3) placeBelow(propertySelector, classSelector, classSelector);
    else placeBeside(propertySelector, classSelector);
    if (lineCount === 1) placeBeside(operatorButton, propertySelector);
    else placeBelow(operatorButton, propertySelector, join);
    for (const view of [checkbox, join, classSelector, propertySelector, operatorButton]) this.AddView(view);
  }
}

function prepareSelector<Selector extends YarrowUiFilterDropDown>(
  selector: Selector,
  name: string,
  onSelected: (index: number) => void,
): Selector {
  // The class selector already has its options here, while the property selector gets them later
  // from _OfferProperties. The selection handler is attached only after this first filtering.
  selector.Filter();
  selector.OnFilterOptionSelected = onSelected;
  selector.SetPlaceholderText(name);
  setAccessibleName(selector, name);
  return selector;
}

/** Without an option, the text stays as the user is typing it. */
function showLabel(selector: YarrowUiFilterDropDown, option: FilterOption | undefined): void {
  if (option) selector.SetOptionText(option.DisplayLabel);
  // The tooltip is cleared even where the typed text stays, so it never names an option that is no
  // longer selected.
  selector.SetTooltip(option?.DisplayLabel ?? '');
}
