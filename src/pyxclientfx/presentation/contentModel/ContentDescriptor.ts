import { SortDirection } from '../../core/enums';
import type { ContentField } from './ContentField';

/** The kind of view that a descriptor is requested for. */
export const ContentDisplayType = { Undefined: 'Undefined', Grid: 'Grid', PropertyPane: 'PropertyPane' } as const;
export type ContentDisplayType = (typeof ContentDisplayType)[keyof typeof ContentDisplayType];

/** Bit flags that the host sets on a descriptor and gets back with every content request. */
export const ContentFlags = { KeysOnly: 1, ShowImages: 2, ShowLabels: 4, MergeResults: 8 } as const;

/** Describes the fields of some content. Views hide fields, sort and filter by changing it before they request content. */
export class ContentDescriptor {
  private readonly m_preferredDisplayType: ContentDisplayType;
  private readonly m_originalFields: readonly ContentField[];
  private readonly m_actualFields: ContentField[];
  SortingField: ContentField | null = null;
  /** Undefined if the host named no direction. */
  SortDirection: SortDirection | undefined = SortDirection.Ascending;
  FilterExpression: string | null | undefined;
  /** A combination of `ContentFlags`. */
  ContentFlags: number;

  constructor(preferredDisplayType: ContentDisplayType, fields: readonly ContentField[], contentFlags: number) {
    this.m_preferredDisplayType = preferredDisplayType;
    this.m_originalFields = fields;
    this.m_actualFields = [...fields];
    this.ContentFlags = contentFlags;
  }

  get PreferredDisplayType(): ContentDisplayType {
    return this.m_preferredDisplayType;
  }

  /** The fields that are shown. To hide one, remove it from this array. */
  get Fields(): ContentField[] {
    return this.m_actualFields;
  }

  GetFieldByIndex(index: number): ContentField | null {
    return this.Fields[index] ?? null;
  }

  GetFieldByName(name: string): ContentField | null {
    return this.Fields.find((field) => field.Name === name) ?? null;
  }

  /** Returns the position of this very object in `Fields`, or -1. */
  GetFieldIndex(field: ContentField | null): number {
    return field ? this.Fields.indexOf(field) : -1;
  }

  /** Returns the positions that the hidden fields have in the list that the host sent. */
  GetHiddenFieldIndexes(): number[] {
    if (this.Fields.length >= this.m_originalFields.length) return [];
    const isShown = ({ Name, Type }: ContentField) =>
      this.Fields.some((field) => field.Name === Name && field.Type === Type);
    return this.m_originalFields.flatMap((field, index) => (isShown(field) ? [] : [index]));
  }
}
