import { removeFirst } from '../../core/registrations';
import type { IToolbarItem } from '../items/IToolbarItem';

/** A feature that offers items for the current situation. */
export interface IContextualToolbarProvider {
  /** Returns nothing to let earlier providers speak, and an empty list to hide their items. */
  GetMenuItems(): IToolbarItem[] | null | undefined;
}

/** The providers of the contextual toolbar's items. The newest one that returns a list wins. */
export class ContextualToolbarManager {
  private static s_manager: ContextualToolbarManager | null = null;
  readonly m_providers: IContextualToolbarProvider[] = [];

  static GetManager(): ContextualToolbarManager {
    ContextualToolbarManager.s_manager ??= new ContextualToolbarManager();
    return ContextualToolbarManager.s_manager;
  }

  RegisterProvider(provider: IContextualToolbarProvider): void {
    this.m_providers.push(provider);
  }

  /** Removes one registration. */
  public UnregisterProvider(provider: IContextualToolbarProvider): void {
    removeFirst(this.m_providers, provider);
  }

  GetMenuItems(): IToolbarItem[] | null {
    for (const provider of [...this.m_providers].reverse()) {
      const items = provider.GetMenuItems();
      if (items) return items;
    }
    return null;
  }
}
