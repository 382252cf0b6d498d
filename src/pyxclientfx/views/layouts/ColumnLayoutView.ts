import type { ThemeListName } from '../../theming/themes/themeState';
import { VerticalFlowGridLayoutView } from './VerticalFlowGridLayoutView';

/** Arranges its children from left to right, each in a column of the view's full height. */
export class ColumnLayoutView extends VerticalFlowGridLayoutView {
  static override readonly ThemeList: ThemeListName = 's_columnLayoutViewThemes';

  /** Does nothing: the row height is always the view's height. */
  override SetRowHeight(_height: number): void {}
  override SetMinimumVerticalSpacing(_spacing: number): void {}

  override _ComputeCells(): void {
    this.m_rowHeight = this.GetHeight();
    super._ComputeCells();
  }
}
