/*
 * Shows the progress of the review as words followed by a thin bar, both refreshed through
 * `review.ShowIn` until the view is destroyed.
 */
import { ProgressBarView } from '../../src/pyxclientfx/controls/native/ProgressBarView';
import { ContainerView } from '../../src/pyxclientfx/views/ContainerView';
import { MARGIN, text } from './looks';
import { review } from './review';

const HEIGHT = 24;
const BAR_HEIGHT = 6;

/** How many parts have been reviewed, in words and as a bar. */
export class ReviewProgress extends ContainerView {
  constructor() {
    super();
    this.SetHeight(HEIGHT);
    const words = text('');
    words.GetWidthFromPlatformTarget();
    const bar = new ProgressBarView();
    bar.SetHeight(BAR_HEIGHT);
    this.FillH([words, MARGIN, bar], 0, null, 0, null);
    // Comes after both views are made, because `ShowIn` runs the callback at once.
    review.ShowIn(this, () => {
      words.SetText(review.progress);
      bar.SetProgress(review.percentage);
    });
  }
}
