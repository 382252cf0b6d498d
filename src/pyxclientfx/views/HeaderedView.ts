/*
 * Binds a header of fixed height to the top and sides of the view and hangs the content container
 * below it, so that a new header height also moves the top of the content.
 */
import { ContainerView } from './ContainerView';

const HEADER_HEIGHT = 30;

/** A header above a content container. The caller sets the content's height. */
export class HeaderedView extends ContainerView {
  private m_headerContainer: ContainerView;
  m_contentContainer: ContainerView;

  constructor(init?: ((header: ContainerView, content: ContainerView) => void) | null) {
    super();
    this.m_headerContainer = new ContainerView();
    this.m_headerContainer.AlignTopToTop(this);
    this.m_headerContainer.AlignLeftToLeft(this);
    this.m_headerContainer.AlignRightToRight(this);
    this.m_headerContainer.SetHeight(HEADER_HEIGHT);
    this.AddView(this.m_headerContainer);

    this.m_contentContainer = new ContainerView();
    this.m_contentContainer.AlignTopToBottom(this.m_headerContainer);
    this.m_contentContainer.AlignLeftToLeft(this);
    this.m_contentContainer.AlignRightToRight(this);
    this.AddView(this.m_contentContainer);

    // Runs last, so both containers are already bound and added when the caller fills them.
    init?.(this.m_headerContainer, this.m_contentContainer);
  }

  SetHeaderHeight(height: number): void {
    this.m_headerContainer.SetHeight(height);
  }
}
