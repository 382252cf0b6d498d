/*
 * Gives the scripts a timer, log functions and the main window, all backed by the host. The
 * scripts put their callback into a field, and a timer request runs whatever that field holds when
 * the time has passed.
 */
import type { ActiveContext as ActiveContextModel } from '../../src/pyxclientfx/portableui/objectModel';
import type { Host, LogLine } from '../createHost';
import type { NativeRegion } from './regions/NativeRegion';

/** The context in which the scripts run: their timer, their log and their window. */
export class ActiveContext implements ActiveContextModel {
  OnDispatchQueueCallback: ActiveContextModel['OnDispatchQueueCallback'] = null;
  OnDispose: ActiveContextModel['OnDispose'] = null;

  LogTrace = this.#logger('trace');
  LogDebug = this.#logger('debug');
  LogInfo = this.#logger('info');
  LogWarning = this.#logger('warning');
  LogError = this.#logger('error');

  constructor(
    private readonly host: Host,
    private readonly mainWindow: NativeRegion,
  ) {}

  RequestDispatchQueueCallback(milliseconds: number): void {
    // Reads the field only when the timer fires, so a callback set after the request still runs,
    // and null does nothing.
    this.host.clock.schedule(milliseconds, () => this.OnDispatchQueueCallback?.());
  }

  GetMainWindow(): NativeRegion {
    return this.mainWindow;
  }

  /**
   * The returned function reads the host at the time of logging, not while the fields are being
   * set up.
   */
  #logger(level: LogLine['level']): (namespace: string, message: unknown) => void {
    return (namespace, message) => this.host.writeLog({ level, namespace, message: String(message) });
  }
}
