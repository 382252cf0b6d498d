import { PyxClientFx } from '../../pyxclientfx/core/facade/PyxClientFx';
import { LOGW } from '../../pyxclientfx/core/log';
import type { Promise } from '../../pyxclientfx/core/Promise';

const NAMESPACE = 'YarrowUiProjectPicker';
const KEY = 'DeletedSamples';

/** The names of the samples that the user has deleted. All pickers share one, so none overwrites another's marks. */
export class DeletedSamples {
  private readonly m_names = new Set<string>();
  private m_reading?: Promise<boolean>;

  Has(name: string): boolean {
    return this.m_names.has(name);
  }

  /** Adds the stored names. The promise is always fulfilled, with whether there were any. */
  Read(): Promise<boolean> {
    this.m_reading = PyxClientFx.LocalState.GetValue(NAMESPACE, KEY)
      .Then((reply) => {
        const names = parseNames(reply);
        for (const name of names) this.m_names.add(name);
        return names.length > 0;
      })
      .Catch(() => false);
    return this.m_reading;
  }

  /** Marks the name at once, and saves once the stored names have been merged in. */
  Add(name: string): void {
    this.m_names.add(name);
    (this.m_reading ?? this.Read())
      .Then(() => {
        const marks = Object.fromEntries([...this.m_names].map((deleted) => [deleted, true]));
        return PyxClientFx.LocalState.SaveValue(NAMESPACE, KEY, JSON.stringify(marks));
      })
      .Catch(() => LOGW('The deleted samples could not be saved'));
  }
}

/** Hosts reply with the stored text itself, or with a record that holds it as `value`. */
function parseNames(reply: unknown): string[] {
  const text = typeof reply === 'object' && reply !== null && 'value' in reply ? reply.value : reply;
  const marks: unknown = typeof text === 'string' && text ? JSON.parse(text) : null;
  if (typeof marks !== 'object' || marks === null || Array.isArray(marks)) return [];
  return Object.entries(marks).flatMap(([name, isDeleted]) => (isDeleted ? [name] : []));
}
