import { DistinctValues, distinctKey } from './DistinctValues';

/** Keeps the first distinct values in sort order. It never holds more than twice the maximum, however many it gets. */
export class DistinctValuesCollector {
  /** Whether values were dropped. Read it after `GetValues`. */
  IsCut = false;
  private m_values: unknown[] = [];
  private m_keys = new Set<unknown>();

  constructor(
    private readonly m_maximum: number,
    private readonly m_compare: (a: unknown, b: unknown) => number,
  ) {}

  Add(value: unknown): void {
    if (this.IsCut && this.m_compare(value, this.m_values[this.m_maximum - 1]) >= 0) return;
    const key = distinctKey(value);
    if (this.m_keys.has(key)) return;
    this.m_keys.add(key);
    if (this.m_values.push(value) >= 2 * this.m_maximum) this._SortAndCut();
  }

  GetValues(): DistinctValues {
    this._SortAndCut();
    return DistinctValues.from(this.m_values);
  }

  private _SortAndCut(): void {
    this.IsCut ||= this.m_values.length > this.m_maximum;
    this.m_values = this.m_values.sort(this.m_compare).slice(0, this.m_maximum);
    this.m_keys = new Set(this.m_values.map(distinctKey));
  }
}
