import type { DataRecord, FormRecord } from '../definitions';
import { isRecord, memberOf } from '../values';

const BASE_OBJECT = '__base__';
const ROW_SUFFIX = /\[arrayPosition=(\d+)\]$/;

/** One property of one record of the form data. */
export interface DataPlace {
  record: DataRecord;
  name: string;
}

/** The objects that a form shows: it turns the bindings of a definition into those that the host understands. */
export class Relationships {
  /** The class of each alias, and of the base object. */
  private readonly m_relatedData = new Map<string, string>();

  constructor(relatedObjects: FormRecord['RelatedObjects'] = []) {
    for (const { RelatedObject: related } of relatedObjects) {
      if (related?.Type) this.m_relatedData.set(related.Alias || BASE_OBJECT, related.Type);
    }
  }

  /**
   * Replaces aliases and plain names by class names. A binding in a row gets the row's binding in front, which is itself
   * a series if that row belongs to a row.
   */
  ToFullBinding(binding: string, containerBinding?: string): string {
    const rows = containerBinding?.split(';') ?? [];
    const qualified = rows.map((row) => this._Qualify(row.replace(ROW_SUFFIX, '')) + (ROW_SUFFIX.exec(row)?.[0] ?? ''));
    return [...qualified, this._Qualify(binding)].join(';');
  }

  /** Follows a binding through the data. Returns nothing if a related record or a row does not exist. */
  Locate(data: unknown, binding: string, containerBinding?: string): DataPlace | undefined {
    const parts = [...(containerBinding?.split(';') ?? []), ...binding.split(';')];
    let record = data;
    for (const [index, part] of parts.entries()) {
      const [first, second] = part.split('.');
      const name = withoutSuffix(second ?? first);
      // Properties that are named by their class belong to the present record, and so do all cells of a row.
      if (second !== undefined && index === 0 && !first.includes(':')) record = memberOf(record, first);
      const position = ROW_SUFFIX.exec(part)?.[1];
      if (position === undefined) return isRecord(record) ? { record, name } : undefined;
      record = memberOf(memberOf(record, name), position);
    }
    return undefined;
  }

  private _Qualify(binding: string): string {
    const [first, second] = binding.split('.');
    if (second !== undefined) {
      const className = this.m_relatedData.get(first);
      return className ? `${className}.${second}` : binding;
    }
    const name = withoutSuffix(first);
    const baseClass = this.m_relatedData.get(BASE_OBJECT);
    return this.m_relatedData.get(name) ?? (baseClass ? `${baseClass}.${name}` : binding);
  }
}

function withoutSuffix(name: string): string {
  return name.split('[')[0];
}
