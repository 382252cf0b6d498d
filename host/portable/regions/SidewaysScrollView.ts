import { PortableUiHorizontalScrollView } from '../../views/containers/scroll';

/** Scrolls sideways, and comes to rest only at whole pages if it has any. */
export class SidewaysScrollView extends PortableUiHorizontalScrollView {
  hasPages = false;

  override scrollEnded(): void {
    super.scrollEnded();
    const { width } = this.frame;
    if (!this.hasPages || width === 0) return;
    this.scrollTo(Math.round(this.offset / width) * width);
    this.tell('OnHorizontalScrollEndedIos', this.offset);
  }
}
