import type { ThemeListName } from '../../theming/themes/themeState';
import { VerticalFlowGridLayoutView } from './VerticalFlowGridLayoutView';

/** Lines its children up to the right, each in a column of the view's whole height. */
export class ColumnLayoutView extends VerticalFlowGridLayoutView {
  static override readonly ThemeList: ThemeListName = 's_columnLayoutViewThemes';

  /** The height is always the view's own. */
  override SetRowHeight(_height: number): void {}
  override SetMinimumVerticalSpacing(_spacing: number): void {}

  override _OnLayoutChanged(leftPosition: number, topPosition: number, width: number, height: number): void {
    this.m_rowHeight = height;
    super._OnLayoutChanged(leftPosition, topPosition, width, height);
  }
}
