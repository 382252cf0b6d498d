import type { ListenerCode, MessageListener, UiObject } from '../../core/UiObject';

/** The operations of a backstage entry that features use. */
export interface BackstageItemLike {
  readonly id: string;
  IsVisible(callback: (isVisible: boolean | null) => void): void;
  IsEnabled(callback: (isEnabled: boolean | null) => void): void;
  Update(): void;
  /** Only commands have a handler. */
  OnExecuted?(handler: () => void): void;
}

/** The operations of the backstage that its callers use. */
export interface BackstageLike
  extends Pick<UiObject, 'RegisterMessageListener' | 'UnregisterMessageListener' | 'BroadcastMessage'> {
  Open(callback?: (() => void) | null): void;
  Close(): void;
  IsOpen(): boolean;
  IsOpenOrOpening(): boolean;
  Update(callback?: (() => void) | null): void;
  GetItem(id: string, callback: (item: BackstageItemLike | null) => void): void;
  ActivateItem(id: string): void;
}

/**
 * A placeholder for the backstage until the host has created it. Calls are forwarded to the real backstage when it
 * arrives; listeners added to the placeholder are not carried over.
 */
export class BackstagePlaceholder implements BackstageLike {
  /** The request function asks the host to create the backstage, then runs the action on it. */
  constructor(private readonly m_request: (action?: (backstage: BackstageLike) => void) => void) {}

  Open(callback: (() => void) | null = null): void {
    this.m_request((backstage) => backstage.Open(callback));
  }
  Close(): void {}
  IsOpenOrOpening(): boolean {
    return this.IsOpen();
  }
  IsOpen(): boolean {
    return false;
  }
  Update(_callback?: (() => void) | null): void {
    this.m_request();
  }
  GetItem(id: string, callback: (item: BackstageItemLike | null) => void): void {
    this.m_request((backstage) => backstage.GetItem(id, callback));
  }
  ActivateItem(id: string): void {
    this.m_request((backstage) => backstage.ActivateItem(id));
  }
  RegisterMessageListener(_code: ListenerCode, _listener?: MessageListener | null): void {}
  UnregisterMessageListener(_code: ListenerCode | null, _listener?: MessageListener | null): void {}
  BroadcastMessage(_code: ListenerCode, _args?: readonly unknown[] | null): boolean {
    return false;
  }
}
