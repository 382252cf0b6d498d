import type { PropertyRecord } from '../../PropertyRecord';

/** Copies a record's fields, including those that its class computes with accessors, which a spread would miss. */
export function copyRecordFields(record: PropertyRecord, target: object): void {
  for (let level = record; level && level !== Object.prototype; level = Object.getPrototypeOf(level)) {
    for (const name of Object.getOwnPropertyNames(level)) {
      const value = Reflect.get(record, name);
      if (typeof value !== 'function' && name !== '__proto__') Reflect.set(target, name, value);
    }
  }
}
