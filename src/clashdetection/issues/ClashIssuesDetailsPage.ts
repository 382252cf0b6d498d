import { ContainerView } from '../../pyxclientfx/views/ContainerView';
import { VerticalScrollView } from '../../pyxclientfx/views/scrolling/VerticalScrollView';

/** The fields of a clash. The form builder is loaded into its scroll view. */
export class ClashIssuesDetailsPage extends ContainerView {
  readonly m_scrollView = new VerticalScrollView();

  constructor() {
    super();
    this.m_scrollView.FitInView(this);
  }

  ScrollBy(distance: number): void {
    this.m_scrollView.ScrollToVerticalOffset(this.m_scrollView.GetVerticalScrollOffset() + distance);
  }
}
