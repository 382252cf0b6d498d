import type { UserRecords } from '../model/UserRecords';
import type { Section } from './Section';

const KIND = 'section';
const GUID_BYTES = 16;

/** The saved sections of one model. Its operations run in the order in which they are called. */
export class SectionStore {
  #last: Promise<unknown> = Promise.resolve();

  constructor(readonly records: UserRecords) {}

  list(): Promise<Section[]> {
    return this.#enqueue(() => this.#read());
  }

  find(guid: string): Promise<Section | undefined> {
    return this.#enqueue(() => this.#read().find((section) => section.guid === guid));
  }

  put(section: Section): Promise<void> {
    return this.#enqueue(() => this.records.put(KIND, section.guid, section));
  }

  delete(guid: string): Promise<void> {
    return this.#enqueue(() => this.records.delete(KIND, guid));
  }

  /** A write may outlast the model. */
  #read(): Section[] {
    return this.records.database.isOpen ? this.records.list<Section>(KIND) : [];
  }

  #enqueue<T>(operation: () => T | Promise<T>): Promise<T> {
    const result = this.#last.then(operation);
    this.#last = result.catch(() => {});
    return result;
  }
}

/** `crypto.randomUUID` is missing in a page that another machine serves without TLS. */
export function createGuid(): string {
  const bytes = crypto.getRandomValues(new Uint8Array(GUID_BYTES));
  return Array.from(bytes, (byte) => byte.toString(16).padStart(2, '0')).join('');
}
