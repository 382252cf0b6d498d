import type { Host } from '../createHost';
import type { ZoneLocation } from './configuration';

const NAMESPACE = 'Tessivane.ZoneArrangements';

/** The zones that the current user has merged, by stage. They survive a reload, and each user of a device has their own. */
export class ZoneArrangements {
  constructor(readonly host: Host) {}

  /** Returns the members of each merged zone. */
  read(stageId: string): ZoneLocation[][] {
    const stored = this.host.stores.getLocal(NAMESPACE, this.#keyOf(stageId));
    const isList = (value: unknown) => Array.isArray(value);
    return isList(stored) ? (stored as ZoneLocation[][]).filter(isList) : [];
  }

  /** On a full device the arrangement lasts until the app is closed. */
  store(stageId: string, merged: ZoneLocation[][]): void {
    const { stores } = this.host;
    try {
      stores.setLocal(NAMESPACE, this.#keyOf(stageId), merged);
    } catch {
      stores.adoptLocal(NAMESPACE, this.#keyOf(stageId), merged);
      this.host.writeLog({ level: 'warning', namespace: 'Host', message: 'The merged zones could not be stored' });
    }
  }

  #keyOf(stageId: string): string {
    return [stageId, this.host.cloud.session.user?.id ?? ''].join('/');
  }
}
