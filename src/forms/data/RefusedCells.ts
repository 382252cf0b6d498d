import type { DataRecord } from '../definitions';

/** The cells of tables whose values the host has refused, by record: rows that scroll share their controls. */
export class RefusedCells {
  private readonly m_names = new WeakMap<DataRecord, Set<string>>();

  Has(record: DataRecord, name: string): boolean {
    return this.m_names.get(record)?.has(name) ?? false;
  }

  Set(record: DataRecord, name: string, isRefused: boolean): void {
    const names = this.m_names.get(record) ?? new Set();
    this.m_names.set(record, names);
    if (isRefused) names.add(name);
    else names.delete(name);
  }
}
