import type { DataRecord } from '../../../src/forms/definitions';
import type { Place } from './BoundObject';

type Cell = Pick<Place, 'record' | 'name'>;

/** Why values were refused. Rows are known by their records, because they move when others are deleted. */
export class Refusals {
  readonly #reasons = new WeakMap<DataRecord, Map<string, string>>();

  reasonFor({ record, name }: Cell): string | undefined {
    return this.#reasons.get(record)?.get(name);
  }

  set({ record, name }: Cell, reason: string): void {
    this.#reasons.set(record, (this.#reasons.get(record) ?? new Map()).set(name, reason));
  }

  clear({ record, name }: Cell): void {
    this.#reasons.get(record)?.delete(name);
  }
}
