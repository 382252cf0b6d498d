import { VaAssert } from './log';
import { createSharedResourceId } from './shared';

/** Returns the new active state. */
type StateChange = (this: VaSharedResource) => unknown;
type Finaliser = (this: VaSharedResource) => void;

/**
 * A reference-counted resource. It is activated when the count reaches `ActivationThreshold`, deactivated when the
 * count drops to `DeactivationThreshold`, and finalised when it drops to 0.
 */
export class VaSharedResource {
  private readonly m_resourceId: number;
  Data: unknown;
  ActivationThreshold: number;
  private DeactivationThreshold: number;
  private m_referenceCount: number;
  private m_isActive: boolean;
  private m_activator: StateChange | null;
  private m_deactivator: StateChange | null;
  private m_finaliser: Finaliser | null;

  constructor(activator?: StateChange | null, deactivator?: StateChange | null, finaliser?: Finaliser | null) {
    this.m_resourceId = createSharedResourceId();
    this.Data = null;
    this.ActivationThreshold = 1;
    this.DeactivationThreshold = 0;
    this.m_referenceCount = 0;
    this.m_isActive = false;
    this.m_activator = activator ?? null;
    this.m_deactivator = deactivator ?? null;
    this.m_finaliser = finaliser ?? null;
  }

  get Id(): number {
    return this.m_resourceId;
  }

  /** The number of users, -1 once finalised. */
  get ReferenceCount(): number {
    return this.m_referenceCount;
  }

  set ReferenceCount(count: number) {
    VaAssert(this.m_referenceCount !== -1, 'Resource is finalized.');
    VaAssert(count >= 0, 'Reference count cannot be less than 0.');
    this.m_referenceCount = count;
    // Read each time, because the hooks may change the count.
    if (!this.m_isActive && this.m_referenceCount >= this.ActivationThreshold) this._Activate();
    if (this.m_isActive && this.m_referenceCount <= this.DeactivationThreshold) this._Deactivate();
    if (this.m_referenceCount === 0) this.Finalize();
  }

  get Active(): boolean {
    return this.m_isActive;
  }

  /** Called after each activation. */
  OnActivate(): void {}

  /** Called after each deactivation. */
  OnDeactivate(): void {}

  /** Called once, as the last step of finalising. */
  OnFinalize(): void {}

  /** Finalises the resource immediately and removes the hooks that were set on this instance. */
  Finalize(): void {
    VaAssert(this.m_referenceCount === 0, 'Resource has references.');
    this.m_referenceCount = -1;
    this.m_activator = null;
    this.m_deactivator = null;
    this.m_finaliser?.call(this);
    this.m_finaliser = null;
    this.Data = null;
    this.OnFinalize();
    for (const hook of ['OnActivate', 'OnDeactivate', 'OnFinalize']) Reflect.deleteProperty(this, hook);
  }

  private _Activate(): void {
    if (!this.m_activator) return;
    this.m_isActive = Boolean(this.m_activator());
    if (this.m_isActive) this.OnActivate();
  }

  private _Deactivate(): void {
    if (!this.m_deactivator) return;
    this.m_isActive = Boolean(this.m_deactivator());
    if (!this.m_isActive) this.OnDeactivate();
  }
}
