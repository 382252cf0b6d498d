import type { ViewContext } from './contexts/ViewContext';
import type { HostObject } from './hostFunctions';
import type { KeyEvent } from './input/KeyEvent';
import type { Registered } from './shared';

/**
 * What the core needs of a view. The views layer makes this interface extend `View`, so code above it can use any
 * `IView` that the core returns as a `View`.
 */
export interface IView extends Registered {
  m_id: number;
  m_isView: boolean;
  __destroyed: boolean;
  m_platformTarget: HostObject | null;
  m_viewProxy: HostObject | null;
  m_platformIdentifier: string | number | null;
  m_viewContext: ViewContext | null;
  GetId(): number;
  SetPlatformTargetId(id: string): void;
  SetDirectionalNavigation(mode: number): void;
  RequestLayoutChangedCallback(): void;
  _OnLayoutChanged(left: number, top: number, width: number, height: number): void;
  _OnPlatformTargetMessage(messageType: number, messageId?: number, content?: number, group?: number): unknown;
  _OnPreviewKeyDown(event: KeyEvent): boolean;
  _OnPreviewKeyUp(event: KeyEvent): boolean;
  _OnKeyDown(event: KeyEvent): boolean;
  _OnKeyUp(event: KeyEvent): boolean;
  _RemoveFromParent(): void;
  _OnDestroy(): void;
}

/** What the core needs of a container. The views layer makes this interface extend `ContainerView`. */
export interface IContainerView extends IView {
  RemoveAllViews(): void;
}

interface ViewFactory {
  /** Creates a container for a native view that the host supplies. */
  createContextContainerView(): IContainerView;
}

/** Filled by the installer of the views. */
export const viewFactory = {} as ViewFactory;
