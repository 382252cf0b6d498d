import type { Lifetime } from '../../pyxclientfx/core/lifetime/Lifetime';
import { removeFirst } from '../../pyxclientfx/core/registrations';

/** Picks the one view that acts on a message that several receive: the one that was used or built last. */
export class Addressees {
  private readonly m_views: Lifetime[] = [];

  Add(view: Lifetime): void {
    this.m_views.push(view);
    view.Add(() => removeFirst(this.m_views, view));
  }

  Prefer(view: Lifetime): void {
    if (removeFirst(this.m_views, view)) this.m_views.push(view);
  }

  IsAddressed(view: Lifetime): boolean {
    return this.m_views.at(-1) === view;
  }
}
