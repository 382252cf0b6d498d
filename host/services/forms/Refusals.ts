import type { DataRecord } from '../../../src/forms/definitions';

/** One property of one record. */
interface Place {
  record: DataRecord;
  name: string;
}

/** Why values were refused. Rows are known by their records, because they move when others are deleted. */
export class Refusals {
  readonly #reasons = new WeakMap<DataRecord, Map<string, string>>();

  reasonFor({ record, name }: Place): string | undefined {
    return this.#reasons.get(record)?.get(name);
  }

  set({ record, name }: Place, reason: string): void {
    this.#reasons.set(record, (this.#reasons.get(record) ?? new Map()).set(name, reason));
  }

  clear({ record, name }: Place): void {
    this.#reasons.get(record)?.delete(name);
  }
}
