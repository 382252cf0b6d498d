/*
 * Ties a text view to its pane: focus stores the cell's row there and shades the cell, blur
 * restores the colour, and a text change has the pane send the whole parameter set, not just this
 * cell.
 */
import { TextInputView } from '../../text/TextInputView';
import type { ParametersPane } from './ParametersPane';
import { Properties } from './Properties';

/** A cell of the parameter grid. */
export class MyTextInputView extends TextInputView {
  /**
   * Zero-based row, shared by the four cells of a row.
   */
  private m_parameterIndex: number;
  private m_pane: ParametersPane;

  constructor(parameterIndex: number, pane: ParametersPane) {
    super();
    this.m_parameterIndex = parameterIndex;
    this.m_pane = pane;
    this._Paint(Properties.BackgroundColor);
  }

  override OnFocus(): boolean {
    this.m_pane.m_currentParameterIndex = this.m_parameterIndex;
    this._Paint(Properties.CurrentCellBackgroundColor);
    return false;
  }

  override OnBlur(): boolean {
    this._Paint(Properties.BackgroundColor);
    return false;
  }

  override OnChange(): boolean {
    this.m_pane.OnParameterChange();
    return false;
  }

  /** Read-only cells look the same as editable ones. */
  private _Paint(color: number): void {
    this.SetBackgroundColor(color);
    this.SetDisabledBackground(color);
  }
}
