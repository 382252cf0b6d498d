import type { DataRecord } from '../definitions';

/** Marks single values of the form data, by record: rows that scroll share their controls. */
export class MarkedValues {
  private readonly m_names = new WeakMap<DataRecord, Set<string>>();

  Has(record: DataRecord, name: string): boolean {
    return this.m_names.get(record)?.has(name) ?? false;
  }

  Set(record: DataRecord, name: string, isMarked: boolean): void {
    const names = this.m_names.get(record) ?? new Set();
    this.m_names.set(record, names);
    if (isMarked) names.add(name);
    else names.delete(name);
  }
}
