/*
 * Lays out a page indicator between two arrow buttons, which pass -1 or 1 to the turnBy callback.
 * It keeps no page number of its own: the owner turns the pages and reports through EnableArrows
 * which directions are left.
 */
import type { PageIndicatorView } from '../../pyxclientfx/lists/paging/PageIndicatorView';
import { ContainerView } from '../../pyxclientfx/views/ContainerView';
import { IconButton } from '../kit/buttons/IconButton';
import { helpStrings } from './strings';

const ARROW_COLOR = 0xffffffff;

/** The band below the slides: the page dots, between two arrows for users who cannot swipe. */
export class PageDotStrip extends ContainerView {
  private readonly m_previous: IconButton;
  private readonly m_next: IconButton;

  constructor(dots: PageIndicatorView, turnBy: (pages: number) => void) {
    super();
    const texts = helpStrings.Texts;
    this.m_previous = new IconButton(() => turnBy(-1), 'chevron_left.png', texts.TITLE_QSGPreviousButton, ARROW_COLOR);
    this.m_next = new IconButton(() => turnBy(1), 'chevron_right.png', texts.TITLE_QSGNextButton, ARROW_COLOR);
    // The height is read from the dots once, here, so they need their final height before the
    // strip is created.
    this.SetHeight(dots.GetHeight());
    dots.BottomEdgeMidpoint().Align(this.BottomEdgeMidpoint());
    this.m_previous.RightTopCorner().Align(dots.LeftTopCorner());
    this.m_next.LeftTopCorner().Align(dots.RightTopCorner());
    for (const arrow of [this.m_previous, this.m_next]) arrow.SetHeight(dots.GetHeight());
    for (const view of [this.m_previous, dots, this.m_next]) this.AddView(view);
    // Neither direction is offered until the owner has pages and calls EnableArrows.
    this.EnableArrows(false, false);
  }

  EnableArrows(hasPrevious: boolean, hasNext: boolean): void {
    this.m_previous.SetEnabled(hasPrevious);
    this.m_next.SetEnabled(hasNext);
  }
}
