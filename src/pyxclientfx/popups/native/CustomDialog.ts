import type { HostObject } from '../../core/hostFunctions';
import { shared, uid } from '../../core/shared';
import * as native from './nativeDialogs';

export type PickHandler = (key: string) => void;

/** A native message box with custom buttons. */
export class CustomDialog {
  m_id: number;
  private m_callback: PickHandler | null;
  m_platformTarget: HostObject;

  constructor(jsonOptions: string) {
    this.m_callback = null;
    this.m_id = uid();
    shared.s_views?.set(this.m_id, this);
    this.m_platformTarget = native.createSpecialDialog(this.m_id, jsonOptions);
  }

  SetCallback(callback?: PickHandler | null): void {
    this.m_callback = callback ?? null;
  }

  Show(): void {
    native.show(this);
  }

  /** Called by the host with the key of the picked button. */
  _OnOptionPicked(key: string): void {
    shared.s_views?.delete(this.m_id);
    this.m_callback?.(key);
  }
}
