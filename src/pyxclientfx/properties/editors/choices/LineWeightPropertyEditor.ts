/*
 * Lays out a drop-down of line weights, or a plain text if the record is read-only. Positions from
 * 0 serve within the list, through a copy of the record that the editor and its option views
 * share. The record itself is handed on only when a choice is committed.
 */
import { LineWeightChoicesAlignment } from '../../../core/enums';
import { TextView } from '../../../text/TextView';
import { ColorScheme } from '../../../theming/ColorScheme';
import { LayoutScheme } from '../../../theming/LayoutScheme';
import { ContainerView } from '../../../views/ContainerView';
import { View } from '../../../views/View';
import type { PropertyDescription } from '../../PropertyDescription';
import type { PropertyRecord } from '../../PropertyRecord';
import { addReadOnlyText } from '../addReadOnlyText';
import { styleEditorText } from '../editorLooks';
import { PropertyEditor, type PropertyEditorHost } from '../PropertyEditor';
import { DropDownPropertyEditor } from './DropDownPropertyEditor';
import { LineWeightChoicesPropertyRecord } from './LineWeightChoicesPropertyRecord';

const LINE_BEFORE_NUMBER = { left: 10, right: 55, gap: 5 };
const LINE_AFTER_NUMBER = { left: 30, right: 35 };

/** Offers line weights, each drawn as a line beside its number. It commits the weight, which counts from 1. */
export class LineWeightPropertyEditor extends DropDownPropertyEditor {
  override PerformEditorLayout(
    host: PropertyEditorHost,
    description: PropertyDescription,
    record: PropertyRecord,
  ): void {
    const weights = new LineWeightChoicesPropertyRecord(record);
    if (weights.IsReadonly) {
      addReadOnlyText(this, host, description, weights, () => weights.Choices[weights.Value].Label);
      return;
    }
    const dropDown = this._AddDropDown(host, weights.WeightCount, this._GetValueHeight());
    // The option views read their labels and the weight count from this shared copy.
    dropDown.OnCreateOptionView = () => new LineWeightOption(weights);
    dropDown.OnConfigureOptionView = (option: LineWeightOption, position) => option.ShowWeight(position);
    dropDown.SelectOption(weights.Value);
    // The handler is attached after the initial selection, so showing the current weight cannot
    // commit it.
    dropDown.OnOptionSelected = (position) => {
      if (position === weights.Value) return;
      // The copy moves on before the commit, so selecting the same position again does nothing.
      // Position 6 commits weight 7.
      weights.Value = position;
      host.CommitPropertyValue(record, description, position + 1);
    };
  }
}

class LineWeightOption extends ContainerView {
  private readonly m_line = new View();
  private readonly m_number = new TextView();

  constructor(private readonly m_weights: LineWeightChoicesPropertyRecord) {
    super();
    const { m_line: line, m_number: number } = this;
    const isNumberRight = m_weights.Alignment === LineWeightChoicesAlignment.Right;
    // With the number at the right, the line stops 55 before the edge and the number starts 5
    // after it.
    const insets = isNumberRight ? LINE_BEFORE_NUMBER : LINE_AFTER_NUMBER;
    line.SetBackgroundColor(ColorScheme.Current.PropertyEditorForegroundColor);
    line.LeftEdgeMidpoint().Align(this.LeftEdgeMidpoint(), insets.left);
    line.RightEdgeMidpoint().Align(this.RightEdgeMidpoint(), insets.right);
    styleEditorText(number);
    if (isNumberRight) number.AlignLeftToRight(line, LINE_BEFORE_NUMBER.gap);
    else PropertyEditor.SetPropertyEditorTextPadding(number);
    this.AddView(line);
    this.AddView(number);
  }

  /** The heaviest line is as high as the text. */
  ShowWeight(position: number): void {
    const { Choices, WeightCount } = this.m_weights;
    this.m_number.SetText(Choices[position].Label);
    // With 32 weights and a text size of 12, position 0 gives 0.375, which rounds up to 1, so even
    // the lightest line has a height. Position 31 gives 12.
    this.m_line.SetHeight(Math.ceil(((position + 1) * LayoutScheme.Current.PropertyEditorTextSize) / WeightCount));
  }
}
