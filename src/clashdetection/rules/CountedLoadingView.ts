import { BusyCover } from '../../pyxclientfx/core/lifetime/BusyCover';
import type { Lifetime, Release } from '../../pyxclientfx/core/lifetime/Lifetime';
import type { ContainerView } from '../../pyxclientfx/views/ContainerView';
import { presentLoadingView } from '../../yarrowui/busy/presentLoadingView';

const BACKING_COLOR = 0x00000080;

/** A loading view that stays until every `Present` has had its `Dismiss`, or until its owner ends. */
export class CountedLoadingView {
  private readonly m_cover: BusyCover;
  private readonly m_requests: Release[] = [];

  /** Without a container the view covers the screen. */
  constructor(owner: Lifetime, container: () => ContainerView | null | undefined) {
    this.m_cover = new BusyCover(owner, () =>
      presentLoadingView(undefined, { container: container(), backingColor: BACKING_COLOR }),
    );
  }

  Present(): void {
    this.m_requests.push(this.m_cover.Begin());
  }

  /** Does nothing if no request is outstanding. */
  Dismiss(): void {
    this.m_requests.pop()?.();
  }
}
