import type { ThemeListName } from '../../theming/themes/themeState';
import { HorizontalFlowGridLayoutView } from './HorizontalFlowGridLayoutView';

/** Stacks its children from top to bottom, each in a row of the view's full width. */
export class RowLayoutView extends HorizontalFlowGridLayoutView {
  static override readonly ThemeList: ThemeListName = 's_rowLayoutViewThemes';

  /** Does nothing: the column width is always the view's width. */
  override SetColumnWidth(_width: number): void {}
  override SetMinimumHorizontalSpacing(_spacing: number): void {}

  override _ComputeCells(): void {
    this.m_columnWidth = this.GetWidth();
    super._ComputeCells();
  }
}
