import type { ContentLayout } from './ContentLayout';

/** Holds the content layouts and tracks which one the host has made active. */
export class ContentLayoutManager {
  private readonly m_layouts = new Map<string, ContentLayout>();
  private m_activeLayout: ContentLayout | null = null;

  /** The function is called after a layout has become the active one. */
  constructor(readonly OnActiveLayoutChanged: (layout: ContentLayout) => void) {}

  /** Returns the layout with the id, or the active layout when no id is given. */
  GetContentLayout(id?: string | null): ContentLayout | null | undefined {
    return id ? this.m_layouts.get(id) : this.m_activeLayout;
  }

  OnContentLayoutCreated(layout: ContentLayout): void {
    this.m_layouts.set(layout.GetContentLayoutId(), layout);
  }

  public GetActiveContentLayout(): ContentLayout | null {
    return this.m_activeLayout;
  }

  SetActiveLayout(layout: ContentLayout | null): void {
    this.m_activeLayout = layout;
  }

  /** Returns the layouts by descending priority; those of equal priority stay in registration order. */
  GetSortedLayouts(): ContentLayout[] {
    return [...this.m_layouts.values()].sort((a, b) => b.GetPriority() - a.GetPriority());
  }
}
