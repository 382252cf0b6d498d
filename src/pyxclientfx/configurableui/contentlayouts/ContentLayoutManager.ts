import type { ContentLayout } from './ContentLayout';

/** Knows the content layouts, and which one the host has made active. */
export class ContentLayoutManager {
  private readonly m_layouts = new Map<string, ContentLayout>();
  private m_activeLayout: ContentLayout | null = null;

  /** The layout of an id; without an id the active one. */
  GetContentLayout(id?: string | null): ContentLayout | null | undefined {
    return id ? this.m_layouts.get(id) : this.m_activeLayout;
  }

  OnContentLayoutCreated(layout: ContentLayout): void {
    this.m_layouts.set(layout.GetContentLayoutId(), layout);
  }

  GetActiveContentLayout(): ContentLayout | null {
    return this.m_activeLayout;
  }

  SetActiveLayout(layout: ContentLayout | null): void {
    this.m_activeLayout = layout;
  }

  /** The highest priority first, those of the same priority in the order in which they came. */
  GetSortedLayouts(): ContentLayout[] {
    return [...this.m_layouts.values()].sort((a, b) => b.GetPriority() - a.GetPriority());
  }
}
