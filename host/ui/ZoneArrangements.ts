import type { Host } from '../createHost';
import type { ZoneLocation } from './configuration';

const NAMESPACE = 'Tessivane.ZoneArrangements';

/** The zones that the current user has merged, by stage. They survive a reload. */
export class ZoneArrangements {
  constructor(readonly host: Host) {}

  /** Returns the members of each merged zone. */
  read(stageId: string): ZoneLocation[][] {
    const stored = this.host.stores.getLocal(NAMESPACE, this.#keyOf(stageId));
    const isList = (value: unknown) => Array.isArray(value);
    return isList(stored) ? (stored as ZoneLocation[][]).filter(isList) : [];
  }

  store(stageId: string, merged: ZoneLocation[][]): void {
    this.host.stores.noteLocal(NAMESPACE, this.#keyOf(stageId), merged);
  }

  #keyOf(stageId: string): string {
    return [stageId, this.host.cloud.session.user?.id ?? ''].join('/');
  }
}
