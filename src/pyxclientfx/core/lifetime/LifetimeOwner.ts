import { UiObject } from '../UiObject';
import { Lifetime } from './Lifetime';

/** The base of views and view groups: an object whose subscriptions are released when it is destroyed. */
export class LifetimeOwner extends UiObject {
  private m_lifetime?: Lifetime;

  /** Created on first use, because most views never subscribe to anything. */
  get Lifetime(): Lifetime {
    if (!this.m_lifetime) {
      this.m_lifetime = new Lifetime();
      if (this.__destroyed) this.m_lifetime.End();
    }
    return this.m_lifetime;
  }

  protected _EndLifetime(): void {
    this.m_lifetime?.End();
  }
}
