import { defaultContainer } from '../../core/contexts/defaultContainer';
import type { Release } from '../../core/lifetime/Lifetime';
import { ColorScheme } from '../../theming/ColorScheme';
import { LoadingView } from '../rows/LoadingView';
import type { TreeView } from '../TreeView';

const INDICATOR_SIZE = 48;
/** A loading state that ends sooner doesn't block the screen. */
const BLOCKING_DELAY = 50;

/** The view that covers a loading tree, and the one that blocks the screen. Each works only if it has an indicator. */
export class TreeLoadingViews {
  /** Has no background, so that presses reach the rows below it. */
  readonly LoadingView = new LoadingView();
  private readonly m_blockView = new LoadingView();
  private m_cancelBlocking: Release | null = null;

  constructor(private readonly m_tree: TreeView) {
    this.LoadingView.SetIndicator(m_tree._CreateActivityIndicatorView(), INDICATOR_SIZE);
    this.LoadingView.FitInView(m_tree);
    const block = m_tree.Lifetime.Own(this.m_blockView);
    block.SetBackgroundColor(ColorScheme.Current.DisabledForegroundColor);
    block.SetIndicator(m_tree._CreateBlockView());
    block.activityIndicatorView?.Hide();
    block.Hide();
    block.FitInView(defaultContainer());
  }

  SetLoading(isLoading: boolean): void {
    if (!this.LoadingView.activityIndicatorView) return;
    const list = this.m_tree.GetListView();
    if (isLoading) {
      list.Hide();
      this.LoadingView.Start();
      this.m_cancelBlocking ??= this.m_tree.Lifetime.Delay(BLOCKING_DELAY, () => {
        this.m_cancelBlocking = null;
        if (this.LoadingView.IsVisible()) this.m_blockView.Start();
      });
      return;
    }
    this.m_cancelBlocking?.();
    this.m_cancelBlocking = null;
    this.m_blockView.Stop();
    this.LoadingView.Stop();
    list.Show();
  }

  Block(isBlocked: boolean): void {
    if (!this.m_blockView.activityIndicatorView) return;
    if (isBlocked) this.m_blockView.Start();
    else this.m_blockView.Stop();
  }
}
