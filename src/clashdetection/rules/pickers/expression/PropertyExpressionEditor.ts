/*
 * Lets a user build a condition from a class, one of its properties, an operator and, where the
 * operator takes one, a value. Control runs down a chain in which `OnClassSelected` fills the
 * properties, a property decides the operators, and `OnOperatorSelected` prepares the value.
 * `EditValue` must come first, since it supplies the classes, and it replays the stored expression
 * down the same chain. The editor keeps the first three choices and `ValueInput` holds the value,
 * until `OnApply` joins them into one result.
 */
import { LayoutScheme } from '../../../../pyxclientfx/theming/LayoutScheme';
import type { ContainerView } from '../../../../pyxclientfx/views/ContainerView';
import { setShown } from '../../../../pyxclientfx/views/helpers/setShown';
import { l10n } from '../../../core/l10n';
import { Utilities } from '../../../core/Utilities';
import { keepFitting } from '../../../kit/dialogs/dialogPlacement';
import type { ClassInfo, ClassInfoMap, PropertyInfo } from '../../messages';
import { RuleUiHelper } from '../../RuleUiHelper';
import type { PrimitiveValue, PropertyExpressionValue, SetNewValue } from '../../values';
import { classesOf, classOptions, comparableProperties, type Labelled, sortByLabel } from '../labels';
import { OptionSelector, SELECTOR_HEIGHT, SELECTOR_WIDTH } from '../OptionSelector';
import { NULL_OPERATORS, type OperatorEntry, operatorEntry, operatorsOfType } from '../operators/operators';
import { RuleOperatorButton } from '../operators/RuleOperatorButton';
import { createApplyButton, createPickerContent } from '../pickerDialog';
import { RuleReplacementPicker } from '../RuleReplacementPicker';
import { type TypedProperty, ValueInput } from './ValueInput';

const WIDTH = 808;
const HEIGHT = 60;
/**
 * Centres a selector in the one-line layout: (60 - 44) / 2 = 8. The stacked layout uses the same 8
 * above, between and below its lines, which makes it 3 * (44 + 8) + 8 = 164 high.
 */
const TOP = (HEIGHT - SELECTOR_HEIGHT) / 2;
/** On a narrow screen the class, the property and the operator with its value each take a line. */
const STACKED = { width: 400, height: 3 * (SELECTOR_HEIGHT + TOP) + TOP };
const BUTTON_SIZES = { width: 68, menuWidth: 72, longLabelSize: 10 };

interface ClassOption extends Labelled {
  classKey: string;
  classInfo: ClassInfo;
  relationshipPath: string;
}

interface PropertyOption extends Labelled, TypedProperty {
  propertyName: string;
}

/**
 * Edits a condition on the clashing element or on an item related to it. Each choice resets the ones after it: the
 * class, the property, the operator, the value.
 */
export class PropertyExpressionEditor extends RuleReplacementPicker<PropertyExpressionValue> {
  private readonly m_classSelector: OptionSelector<ClassOption>;
  private readonly m_propertySelector: OptionSelector<PropertyOption>;
  private readonly m_operatorButton: RuleOperatorButton;
  private readonly m_valueInput: ValueInput;
  private m_classKeys: string[] = [];
  private m_classInfoMap: ClassInfoMap = {};
  private m_class?: ClassOption;
  private m_property?: PropertyOption;
  private m_operator?: OperatorEntry;

  constructor(parentView: ContainerView) {
    // Without arguments the base's `_SetUp` returns early. The callbacks below need `this`, which
    // is usable only after `super()`, so the constructor's last line does the real set-up.
    super();
    const content = createPickerContent(WIDTH, HEIGHT);
    this.m_classSelector = new OptionSelector({
      showsTooltips: true,
      placeholder: l10n.TEXT_ClashRuleClassPicker,
      onChosen: (index) => this.OnClassSelected(index),
    });
    this.m_propertySelector = new OptionSelector({
      showsTooltips: true,
      placeholder: l10n.TEXT_ClashRulePropertyPicker,
      onChosen: (index) => this.OnPropertySelected(index),
    });
    this.m_operatorButton = new RuleOperatorButton(BUTTON_SIZES, operatorEntry('='), () =>
      this.OnOperatorButtonPressed(),
    );
    this.m_operatorButton.Hide();
    for (const view of [this.m_classSelector, this.m_propertySelector, this.m_operatorButton]) content.AddView(view);
    this.m_valueInput = new ValueInput(content, this.m_operatorButton, this);
    keepFitting(content, () => this._Arrange(content));
    const apply = createApplyButton(() => this.OnApply());
    this._SetUp(l10n.TEXT_ClashRulePropertyExpression, parentView, content, apply);
  }

  /** What the model no longer offers is replaced by the first choice; a missing class leaves nothing chosen. */
  override EditValue(
    oldValue: PropertyExpressionValue,
    setNewValue?: SetNewValue<PropertyExpressionValue>,
    classKeys?: string[],
    classInfoMap?: ClassInfoMap,
  ): void {
    // The last two parameters are optional only to keep the override compatible with the base
    // signature. Without them, or without a callback, the editor stays as it was.
    if (!setNewValue || !classKeys || !classInfoMap) return;
    super.EditValue(oldValue, setNewValue);
    this.m_classKeys = classKeys;
    this.m_classInfoMap = classInfoMap;
    this.InitClassDropDown();
    // The order matters: a new class picks its first property, a property picks its first
    // operator, and an operator empties the value. A value restored before the operator would be
    // lost again.
    this.SelectClass(oldValue.relationshipPath);
    this.SelectProperty(oldValue.propertyName);
    this.SelectOperator(oldValue.operator);
    this.SetupValue(oldValue.propertyValue);
  }

  /** Does nothing while the expression is incomplete, but a text that is not a value is refused. */
  private OnApply(): void {
    const { held, correction } = this.m_valueInput;
    if (!this.m_class || !this.m_property || !this.m_operator) return;
    // `held` is an object, so a held value of 0, as for False, still counts as a value. The
    // operators in `NULL_OPERATORS` pass without one and report null. A blank text box gives no
    // correction, so Apply then returns without a message.
    if (!held && !this.IsNullValueOperator(this.m_operator)) {
      if (correction) Utilities.ShowError(`${this.m_property.DisplayLabel}: ${correction}`);
      return;
    }
    this._ReportAndDismiss({
      relationshipPath: this.m_class.relationshipPath,
      propertyName: this.m_property.propertyName,
      operator: this.m_operator.LogicalValue,
      propertyValue: held?.value ?? null,
      propertyValueDisplayLabel: held?.label ?? null,
    });
  }

  private IsNullValueOperator(operator: OperatorEntry): boolean {
    return NULL_OPERATORS.includes(operator.LogicalValue);
  }

  public GetFormattedClasses(): ClassOption[] {
    return classOptions(classesOf(this.m_classKeys, this.m_classInfoMap), (classInfo) => ({
      classKey: `${classInfo.SchemaName}.${classInfo.Name}`,
      classInfo,
      relationshipPath: classInfo.RelationshipPath,
    }));
  }

  public GetFormattedProperties(classInfo: ClassInfo): PropertyOption[] {
    return sortByLabel(comparableProperties(classInfo, this.m_classInfoMap).map(propertyOption));
  }

  // Showing the stored expression

  private SelectClass(relationshipPath?: string | null): void {
    const leaf = RuleUiHelper.GetLeafClassFromRelationshipPath(relationshipPath);
    selectFirst(this.m_classSelector, ({ classKey }) => classKey === leaf);
  }

  public SelectProperty(name?: string | null): void {
    selectFirst(this.m_propertySelector, ({ propertyName }) => propertyName === name);
  }

  private SelectOperator(operator?: string | null): void {
    const index = this.m_operatorButton.operators.findIndex(({ LogicalValue }) => LogicalValue === operator);
    if (index >= 0) this.OnOperatorSelected(index);
  }

  private SetupValue(value?: PrimitiveValue | null): void {
    this.m_valueInput.ShowValue(value);
  }

  // The choices

  private InitClassDropDown(): void {
    this.m_class = undefined;
    this.m_classSelector.Offer(this.GetFormattedClasses());
  }

  /**
   * The selector reports `NO_CHOICE`, which is -1, when the typed text names no option. The class
   * chosen before then stays in force, with everything chosen after it.
   */
  public OnClassSelected(index: number): void {
    if (index < 0) return;
    this.m_class = this.m_classSelector.options[index];
    this.InitPropertyDropDown();
  }

  /**
   * Takes the first property at once, so that the operator and the value match the new class. With
   * no comparable property `m_property` becomes undefined, which hides the selector and, through
   * `InitValueView`, both value views.
   */
  private InitPropertyDropDown(): void {
    const options = this.m_class ? this.GetFormattedProperties(this.m_class.classInfo) : [];
    this.m_property = options[0];
    this.m_propertySelector.Offer(options, 0);
    setShown(this.m_propertySelector, options.length > 0);
    this.InitOperatorButton();
  }

  public OnPropertySelected(index: number): void {
    if (index < 0) return;
    this.m_property = this.m_propertySelector.options[index];
    this.InitOperatorButton();
  }

  /**
   * The operators depend on the property's type, so an index into the former list means nothing
   * here and the first operator is taken. An empty list leaves `m_operator` undefined, and Apply
   * then does nothing.
   */
  private InitOperatorButton(): void {
    const operators = operatorsOfType(this.m_property?.propertyType);
    this.m_operatorButton.operators = operators;
    setShown(this.m_operatorButton, operators.length > 0);
    this.OnOperatorSelected(0);
  }

  private OnOperatorButtonPressed(): void {
    this.m_operatorButton.OpenMenu((index) => this.OnOperatorSelected(index));
  }

  private OnOperatorSelected(index: number): void {
    this.m_operator = this.m_operatorButton.operators[index];
    if (this.m_operator) this.m_operatorButton.SetOperator(this.m_operator);
    this.InitValueView();
  }

  private InitValueView(): void {
    const takesValue = this.m_operator && !this.IsNullValueOperator(this.m_operator);
    // `takesValue` may be undefined or false, and `|| null` turns either into the null that
    // `Reset` accepts. `Reset` must precede the show methods: it hides both views and stores the
    // property whose options `ShowDropDown` counts.
    const property = (takesValue && this.m_property) || null;
    this.m_valueInput.Reset(property);
    if (property?.enumeratedValues) this.InitValueDropDown();
    else if (property) this.InitValueTextBox();
  }

  private InitValueTextBox(): void {
    this.m_valueInput.ShowTextBox();
  }

  private InitValueDropDown(): void {
    this.m_valueInput.ShowDropDown();
  }

  OnValueSelected(index: number): void {
    this.m_valueInput.HoldChoice(index);
  }

  OnValueTextChanged(): void {
    this.m_valueInput.HoldText();
  }

  private _Arrange(content: ContainerView): void {
    const margin = LayoutScheme.Current.MediumMargin;
    const isStacked = content.GetWidth() < WIDTH;
    if (isStacked) content.SetDimensions(Math.min(content.GetWidth(), STACKED.width), STACKED.height);
    const innerWidth = content.GetWidth() - 2 * margin;
    for (const view of [this.m_classSelector, this.m_propertySelector])
      view.SetWidth(isStacked ? innerWidth : SELECTOR_WIDTH);
    // The width left for the value. With a margin of 8, for example, one line has 808 - 16 = 792
    // inside, less 68 for the button and 2 * (225 + 8) = 466 for the selectors, which leaves 258.
    // `FitInto` takes off its own gap of 8, so the text box gets its full 250.
    const besideButton = innerWidth - BUTTON_SIZES.width - (isStacked ? 0 : 2 * (SELECTOR_WIDTH + margin));
    this.m_valueInput.FitInto(besideButton, isStacked);
    const views = [this.m_classSelector, this.m_propertySelector, this.m_operatorButton];
    // In a stack the tops are 8, 60 and 112. The value views are not placed here, because
    // `ValueInput` aligns them to the operator button.
    for (const [index, view] of views.entries()) {
      view.AlignLeftToLeft(content, margin + (isStacked ? 0 : index * (SELECTOR_WIDTH + margin)));
      view.AlignTopToTop(content, TOP + (isStacked ? index * (SELECTOR_HEIGHT + TOP) : 0));
    }
  }
}

/**
 * Without a match the selector is not touched, so the choice made earlier in the chain stays.
 */
function selectFirst<Option extends Labelled>(selector: OptionSelector<Option>, isWanted: (option: Option) => boolean) {
  const index = selector.options.findIndex(isWanted);
  if (index >= 0) selector.SelectOption(index);
}

/**
 * Standard values of the property win, even for a boolean. Other booleans offer 1 and 0 in a
 * drop-down, and for the remaining types null leads `InitValueView` to the text box.
 */
function propertyOption({ Name, DisplayLabel, PrimitiveType, Unit, EnumeratedValues }: PropertyInfo): PropertyOption {
  const flagValues = [
    { DisplayLabel: l10n.TEXT_True, Value: 1 },
    { DisplayLabel: l10n.TEXT_False, Value: 0 },
  ];
  return {
    propertyName: Name,
    propertyType: PrimitiveType,
    unit: Unit,
    enumeratedValues: EnumeratedValues ?? (PrimitiveType === 'boolean' ? flagValues : null),
    DisplayLabel,
  };
}
