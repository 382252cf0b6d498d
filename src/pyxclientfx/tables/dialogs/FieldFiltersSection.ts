/*
 * Lays out a caption, a first condition, an And/Or drop-down and a second condition from top to
 * bottom, and writes them back to the column's field filter. The two conditions edit Filter1 and
 * Filter2 of that filter and start from the same sample record. Each is built first, then named,
 * then placed, since the placing aligns it to a view above it. Nothing is written until Apply,
 * which sets the joining operator and lets each condition write its own part.
 */
import type { DropDownControl } from '../../controls/dropdown/DropDownControl';
import { VerticalAlignment } from '../../core/enums';
import { PlatformViewProxy } from '../../core/platform/PlatformViewProxy';
import type { PropertyRecord } from '../../properties/PropertyRecord';
import { CONTROL_STRINGS } from '../../properties/strings';
import { TextView } from '../../text/TextView';
import { ColorScheme } from '../../theming/ColorScheme';
import { LayoutScheme } from '../../theming/LayoutScheme';
import { ContainerView } from '../../views/ContainerView';
import { setAccessibleName } from '../../views/helpers/setAccessibleName';
import type { FilterableColumn } from '../columns/FilterableColumn';
import type { FieldFilterDescriptor } from '../filters/FieldFilterDescriptor';
import { FilterCompositionLogicalOperator } from '../filters/FilterOperator';
import { tableStrings } from '../strings';
import type { ColumnFilteringDialog } from './ColumnFilteringDialog';
import { FieldCondition, ROW_GAP } from './FieldCondition';

/**
 * The order is that of the options: position 0 is And and 1 is Or, which the constructor and Apply
 * both rely on. The names also serve as keys of the operator enum and as parts of the label keys.
 */
const LOGICAL_OPERATORS = ['And', 'Or'] as const;
const GAP_BETWEEN_CONDITIONS = 8;
/** How much lower than the list of values this section is. */
export const HEIGHT_DIFFERENCE = 16;

/** The filter dialog's two conditions, and the operator that joins them. */
export class FieldFiltersSection extends ContainerView {
  readonly Conditions: readonly FieldCondition[];
  readonly LogicalDropDown: DropDownControl;
  private readonly m_filter: FieldFilterDescriptor;

  constructor(dialog: ColumnFilteringDialog, column: FilterableColumn, sample: PropertyRecord | undefined) {
    super();
    const sizes = LayoutScheme.Current.Filter;
    this.SetDimensions(sizes.SectionContainerWidth, sizes.SectionContainerHeight - HEIGHT_DIFFERENCE);
    // On touch devices the check boxes are wider than the room beside the drop-downs.
    PlatformViewProxy.SetClipChildren(this, false);
    this.m_filter = column.ColumnFilterDescriptor.FieldFilter;
    this.LogicalDropDown = dialog.CreateFieldDropdown(LOGICAL_OPERATORS);
    const first = new FieldCondition(dialog, column, this.m_filter.Filter1, sample);
    const second = new FieldCondition(dialog, column, this.m_filter.Filter2, sample);
    this.Conditions = [first, second];
    first.SetName(tableStrings.Texts.LABEL_FirstCondition);
    second.SetName(tableStrings.Texts.LABEL_SecondCondition);
    setAccessibleName(this.LogicalDropDown, tableStrings.Texts.LABEL_CombineConditions);
    // The argument is evaluated first, so the caption is already in the section when the condition
    // is aligned below it.
    first.AddTo(this, this._AddCaption(), 0);
    // Whatever is not Or selects And.
    this.LogicalDropDown.SelectOption(this.m_filter.LogicalOperator === FilterCompositionLogicalOperator.Or ? 1 : 0);
    this.LogicalDropDown.AlignTopToBottom(first.Editor, GAP_BETWEEN_CONDITIONS);
    this.LogicalDropDown.AlignRightToRight(this);
    // The drop-down is passed twice: as the view above and as the neighbour of the check box. As
    // neighbour it joins the controls of the second condition, so AddTo is what adds it to the
    // section and enables it only while that condition is ticked. The second check box therefore
    // stands beside And/Or, not beside its own operator.
    second.AddTo(this, this.LogicalDropDown, ROW_GAP, this.LogicalDropDown);
  }

  /** Writes the conditions into the column's filter. */
  Apply(): void {
    // Goes from position to name to enum member: position 1 gives 'Or', which gives the Or
    // operator.
    const name = LOGICAL_OPERATORS[this.LogicalDropDown.GetSelectedOptionIndex()];
    this.m_filter.LogicalOperator = FilterCompositionLogicalOperator[name];
    for (const condition of this.Conditions) condition.Apply();
  }

  private _AddCaption(): TextView {
    const caption = new TextView();
    caption.SetHeight(LayoutScheme.Current.Filter.FieldControlHeight);
    caption.SetTextColor(ColorScheme.Current.PropertyEditorForegroundColor);
    caption.SetTextSize(LayoutScheme.Current.PropertyEditorTextSize);
    caption.SetTextVerticalAlignment(VerticalAlignment.Middle);
    caption.SetLocalizedText('LABEL_ShowRows', CONTROL_STRINGS);
    // The null leaves the bottom edge open, so the height set above stays in force.
    this.FillV([caption], 0, 0, 0, null);
    return caption;
  }
}
