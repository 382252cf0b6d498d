/*
 * Shows the scroll position of a view as a thumb whose length and place are worked out from the
 * frame, the offset and the largest offset at each paint.
 */
import { ScrollingView } from '../../views/scroll';
import { painter } from './painter';

const SHORTEST_THUMB = 24;

/** A slim thumb over the content that tells where in it the view stands. */
export default painter(ScrollingView, {
  create() {
    const thumb = document.createElement('div');
    Object.assign(thumb.style, { zIndex: '1', borderRadius: '2px', background: '#80808099', pointerEvents: 'none' });
    return thumb;
  },
  paint(view, thumb) {
    const { width, height } = view.frame;
    const length = view.axis === 'vertical' ? height : width;
    const { largestOffset } = view;
    // Returning while the largest offset is 0 also keeps the division for start from failing.
    thumb.hidden = !view.isScrollBarVisible || !view.isScrollingEnabled || largestOffset === 0;
    if (thumb.hidden) return;
    // The content is as long as the view plus the largest offset. For 400 and 1200 the thumb is
    // 400 * 400 / 1600 = 100 long, and at offset 600 it starts at 300 * 600 / 1200 = 150.
    const thumbLength = Math.max(SHORTEST_THUMB, (length * length) / (length + largestOffset));
    const start = ((length - thumbLength) * view.offset) / largestOffset;
    const isVertical = view.axis === 'vertical';
    Object.assign(thumb.style, {
      inset: isVertical ? `${start}px 2px auto auto` : `auto auto 2px ${start}px`,
      width: isVertical ? '4px' : `${thumbLength}px`,
      height: isVertical ? `${thumbLength}px` : '4px',
    });
  },
});
