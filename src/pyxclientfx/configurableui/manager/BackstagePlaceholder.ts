import type { MessageListener } from '../../core/UiObject';

/** The operations of the backstage that its callers use. */
export interface BackstageLike {
  Open(callback?: (() => void) | null): void;
  Close(): void;
  IsOpen(): boolean;
  Update(callback?: (() => void) | null): void;
  GetItem(id: string, callback: (item: unknown) => void): void;
  ActivateItem(id: string): void;
  RegisterMessageListener(code: string, listener: MessageListener): void;
  UnregisterMessageListener(code: string | null, listener: MessageListener): void;
  BroadcastMessage(code: string, args?: readonly unknown[]): boolean | undefined;
}

/**
 * Stands in for the backstage until the host has made it. What callers want is asked of the real one when it comes;
 * listeners given to the placeholder are not carried over.
 */
export class BackstagePlaceholder implements BackstageLike {
  /** The request has the host make the backstage, and runs the action on it. */
  constructor(private readonly m_request: (action?: (backstage: BackstageLike) => void) => void) {}

  Open(callback: (() => void) | null = null): void {
    this.m_request((backstage) => backstage.Open(callback));
  }
  Close(): void {}
  IsOpen(): boolean {
    return false;
  }
  Update(_callback?: (() => void) | null): void {
    this.m_request();
  }
  GetItem(id: string, callback: (item: unknown) => void): void {
    this.m_request((backstage) => backstage.GetItem(id, callback));
  }
  ActivateItem(id: string): void {
    this.m_request((backstage) => backstage.ActivateItem(id));
  }
  RegisterMessageListener(_code: string, _listener: MessageListener): void {}
  UnregisterMessageListener(_code: string | null, _listener: MessageListener): void {}
  BroadcastMessage(_code: string, _args?: readonly unknown[]): undefined {
    return undefined;
  }
}
