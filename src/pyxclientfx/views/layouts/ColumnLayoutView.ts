import type { ThemeListName } from '../../theming/themes/themeState';
import { VerticalFlowGridLayoutView } from './VerticalFlowGridLayoutView';

/** Arranges its children from left to right, each in a column of the view's full height. */
export class ColumnLayoutView extends VerticalFlowGridLayoutView {
  static override readonly ThemeList: ThemeListName = 's_columnLayoutViewThemes';

  /** Does nothing: the row height is always the view's height. */
  override SetRowHeight(_height: number): void {}
  override SetMinimumVerticalSpacing(_spacing: number): void {}

  override _OnLayoutChanged(leftPosition: number, topPosition: number, width: number, height: number): void {
    this.m_rowHeight = height;
    super._OnLayoutChanged(leftPosition, topPosition, width, height);
  }
}
