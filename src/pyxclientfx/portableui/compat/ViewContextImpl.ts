import type { ViewContext } from '../../core/contexts/ViewContext';
import { callAll } from '../../core/registrations';
import type { View } from '../../views/View';
import { activeContext, createRegion, type Region } from '../objectModel';
import { GetRegion } from './accessors';
import { viewAdapter } from './viewAdapter';

/** The platform target of a view context: a region that holds the region of the context's container view. */
export class ViewContextImpl {
  private static s_nextId = 0;
  /** The live objects, in the order of their ids. */
  private static readonly s_contexts = new Map<number, ViewContextImpl>();

  readonly m_id: number;
  // These three are null after `Remove`.
  private m_parent: Region | null;
  private m_region: Region | null;
  private m_legacyViewContext: ViewContext | null;
  private m_isRemoving = false;

  constructor(viewContext: ViewContext) {
    this.m_id = ViewContextImpl.s_nextId++;
    ViewContextImpl.s_contexts.set(this.m_id, this);
    this.m_parent = activeContext().GetMainWindow();
    this.m_region = createRegion();
    this.m_legacyViewContext = viewContext;
    viewContext.m_platformTarget = this;
  }

  /** Returns null once the view context has been removed. */
  static Obtain(viewContext: ViewContext): ViewContextImpl | null {
    return viewContext.m_platformTarget as ViewContextImpl | null;
  }

  /** Removes every view context, even if a hook throws; the first failure is rethrown. */
  static Terminate(): void {
    callAll([...ViewContextImpl.s_contexts.values()], (context) => context.Remove());
  }

  Hide(): void {
    this.m_region?.Hide();
  }

  Show(): void {
    this.m_region?.Show();
  }

  IsVisible(): boolean {
    return this.m_region?.IsVisible() ?? false;
  }

  /** Applies to the next `Add`: a region that was already added stays where it is. */
  SetParent(parent: View): void {
    this.m_parent = GetRegion(parent);
  }

  Attach(): void {
    this.m_region?.AppendChild(GetRegion(this._GetContainer()));
    this.m_legacyViewContext?._OnPlatformContainerViewCreated();
  }

  /** Destroys the views in the container. The container itself stays bound. */
  Detach(): void {
    this.m_legacyViewContext?._OnPlatformContainerViewDestroyed();
    this.m_region?.RemoveChild(GetRegion(this._GetContainer()));
  }

  Add(): void {
    this.Attach();
    if (this.m_region) this.m_parent?.AppendChild(this.m_region);
  }

  /** Destroys the view context. Calls that its hooks make meanwhile, and later ones, do nothing. */
  Remove(): void {
    const viewContext = this.m_legacyViewContext;
    if (!viewContext || this.m_isRemoving) return;
    this.m_isRemoving = true;
    this.Detach();
    viewAdapter.Terminate(this._GetContainer());
    viewContext._OnDestroy();
    viewContext.m_platformTarget = null;
    this.m_region?.Dispose();
    this.m_parent = null;
    this.m_region = null;
    this.m_legacyViewContext = null;
    ViewContextImpl.s_contexts.delete(this.m_id);
  }

  // This host has no back stack.

  BeginBackButtonTransactionAndroid(): void {}
  CommitBackButtonTransactionAndroid(): void {}

  private _GetContainer(): View {
    return this.m_legacyViewContext!.GetContainerView()!;
  }
}
