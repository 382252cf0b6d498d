import { ColorScheme } from '../../theming/ColorScheme';
import { StatusBarLayout, StatusField, type StatusFieldParams } from '../StatusField';

const DEFAULT_TEXT_WIDTH = 30;

export interface TextualFieldParams extends StatusFieldParams {
  /** The width of the text in the Footer layout. */
  minDockedTextWidth?: number;
  /** The width of the text in the Open and Popup layouts. */
  minOpenTextWidth?: number;
  showBorder?: boolean;
}

/** A status field with a text whose width the configuration gives for each layout. */
export abstract class TextualStatusField extends StatusField {
  private m_minOpenTextWidth = DEFAULT_TEXT_WIDTH;
  private m_minDockedTextWidth = DEFAULT_TEXT_WIDTH;

  override SetLayoutParams(params?: TextualFieldParams | null): void {
    this.m_minOpenTextWidth = params?.minOpenTextWidth ?? DEFAULT_TEXT_WIDTH;
    this.m_minDockedTextWidth = params?.minDockedTextWidth ?? DEFAULT_TEXT_WIDTH;
  }

  override OnLoad(params?: TextualFieldParams | null): void {
    super.OnLoad(params);
    if (!params?.showBorder) return;
    this.SetBorderColor(ColorScheme.Current.StatusBarButtonForegroundColor);
    this.SetBorderWidth(1);
  }

  protected _GetTextWidth(layout: StatusBarLayout): number {
    return layout === StatusBarLayout.Footer ? this.m_minDockedTextWidth : this.m_minOpenTextWidth;
  }
}
