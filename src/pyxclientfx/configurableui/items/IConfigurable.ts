import type { ViewContext } from '../../core/contexts/ViewContext';
import { ContainerView } from '../../views/ContainerView';
import type { ControlRequest, ControlRequestId, ControlRequests } from '../messages';
import { getItemManager, type RequestCallback } from './itemManager';

/** What identifies a configured item. */
export class IConfigurableCreateInfo {
  /** Set by a derived class before it calls its base constructor, when its native view is not a container's. */
  viewType?: number;
  platformViewClass?: string;

  constructor(
    /** The class id under which the item's class is registered. */
    readonly classId: string,
    /** The host's unique id for this item. */
    readonly uniqueId: string,
    /** The item's id in the configuration. */
    readonly id: string,
    readonly viewContext: ViewContext | null,
  ) {}
}

/**
 * Anything that the host configures. It never changes its state by itself: it requests the change, and applies it when
 * the host announces it.
 */
export class IConfigurable extends ContainerView {
  private m_uniqueId: string;
  private m_classId: string;

  /** Without create info the object stays uninitialized. */
  constructor(createInfo?: IConfigurableCreateInfo | null, _options?: unknown) {
    super(
      createInfo ? (createInfo.viewType ?? ContainerView.ViewType) : null,
      null,
      createInfo?.platformViewClass ?? ContainerView.PlatformViewClass,
      createInfo?.viewContext ?? null,
    );
    if (!createInfo) return;
    this.m_uniqueId = createInfo.uniqueId;
    this.m_classId = createInfo.classId;
    this.SetForcePointerEventsPassThrough();
  }

  /** The id by which the host names the item. A control that the next stage reuses gets a new one. */
  GetUniqueId(): string {
    return this.m_uniqueId;
  }
  get ClassId(): string {
    return this.m_classId;
  }

  /** Replaces another item, which is then destroyed. Returns whether that was possible. */
  Adopt(other: IConfigurable): boolean {
    if (other === this) return true;
    if (!this._CanAdopt(other)) return false;
    this._Adopt(other);
    other._OnDestroy();
    return true;
  }

  _CanAdopt(other: IConfigurable): boolean {
    return other.ClassId === this.ClassId;
  }

  _Adopt(other: IConfigurable): void {
    this.m_uniqueId = other.GetUniqueId();
  }

  /** Asks the host for a change. The reply only says whether the request was accepted. */
  Request<Id extends ControlRequestId>(
    requestId: Id,
    options?: ControlRequests[Id] | null,
    onSuccess: RequestCallback = null,
    onError: RequestCallback = null,
    abortUpdate?: boolean,
  ): void {
    const request = Object.assign(options ?? {}, { requestId, uniqueId: this.m_uniqueId, abortUpdate });
    getItemManager()._SendControlRequest(request as ControlRequest, onSuccess, onError);
  }
}
