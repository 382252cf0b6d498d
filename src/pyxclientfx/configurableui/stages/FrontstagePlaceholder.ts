/*
 * Stands in for a stage until the real object is registered with FrontstageManager. Queries return
 * empty values and never throw, so callers can use it like a closed stage. Only Open has an
 * effect: it sends a control request to the host and returns the promise of a StageOpenedCallback,
 * which the manager keeps per id, so that several placeholders for one stage share the same
 * callback.
 */
import { LOGW } from '../../core/log';
import type { Promise } from '../../core/Promise';
import { LOG_NAMESPACE, ModalStageOpenMode, type StageType } from '../enums';
import type { ConfigurableUiControl } from '../items/ConfigurableUiControl';
import { getItemManager } from '../items/itemManager';
import type { ControlRequest } from '../messages';
import type { FrontstageImpl } from './FrontstageImpl';
import type { StageOpenedCallback } from './StageOpenedCallback';

/** A placeholder for a frontstage that the host has not announced yet. All it can do is ask the host to open it. */
export class FrontstagePlaceholder {
  /**
   * The manager makes a new placeholder at each lookup of an unknown id, so anything that must
   * outlast this object belongs in the callback and not in a field here.
   */
  constructor(
    private readonly m_frontstageId: string,
    private readonly m_openedCallback: StageOpenedCallback,
  ) {}

  GetFrontstageId(): string {
    return this.m_frontstageId;
  }

  IsOpen(): boolean {
    return false;
  }

  GetControl(_id: string): null {
    warn('GetControl: returning null because frontstage has not been opened yet.');
    return null;
  }

  GetControls(): Map<string, ConfigurableUiControl> {
    warn('GetControls: returning {} because frontstage has not been opened yet.');
    // A new map each time, so a caller that changes it affects nobody else.
    return new Map();
  }

  GetViewContext(): null {
    warn('GetViewContext: returning null because frontstage has not been opened yet.');
    return null;
  }

  get Type(): StageType | undefined {
    warn('Type: not available because frontstage has not been opened yet.');
    return undefined;
  }

  /** The real stage resolves the promise once the host has announced and opened it. After a refusal it stays pending. */
  Open(
    params?: unknown,
    closeBackstage = false,
    openMode: ModalStageOpenMode | null = ModalStageOpenMode.Replace,
    onRefused?: () => void,
  ): Promise<FrontstageImpl> {
    // The mode is sent by its name: ModalStageOpenMode.Replace becomes 'Replace'. Leaving the
    // argument out also gives Replace, while an explicit null sends no mode.
    const request: ControlRequest = {
      requestId: 'openFrontstage',
      frontstageId: this.m_frontstageId,
      params,
      closeBackstage: !!closeBackstage,
      openMode: openMode === null ? undefined : ModalStageOpenMode[openMode],
      abortUpdate: true,
    };
    // Await runs before the request goes out, so an answer that comes during the send finds the
    // callback already waiting.
    this.m_openedCallback.Await();
    getItemManager()._SendControlRequest(request, null, () => {
      this.m_openedCallback.NotifyRefused();
      LOGW(LOG_NAMESPACE, `The host refused to open stage '${this.m_frontstageId}'`);
      onRefused?.();
    });
    return this.m_openedCallback.Promise;
  }

  /**
   * Nothing is open yet, so closing is already fulfilled and needs no warning.
   */
  Close(): void {}

  Minimize(): void {
    warn('Minimize: frontstage has not been opened yet.');
  }

  Restore(): void {
    warn('Restore: frontstage has not been opened yet.');
  }
}

function warn(text: string): void {
  LOGW(LOG_NAMESPACE, `Frontstage.${text}`);
}
