/*
 * Turns selected element indices into the field descriptions and rows that a table or property
 * pane shows. The constructor settles the elements and fields once; each request then brings
 * overrides that hide fields, filter and sort. `count` and `page` both go through `#list`, so the
 * total always fits the pages. Values for the rows are read and formatted only after the page has
 * been cut out.
 */
import type { ContentDisplayType } from '../../../../src/pyxclientfx/presentation/contentModel/ContentDescriptor';
import type {
  ContentItemJson,
  ContentJson,
  DescriptorJson,
  DescriptorOverrides,
  FieldJson,
} from '../../../../src/pyxclientfx/presentation/contentModel/contentJson';
import type { PageOptions } from '../../../../src/pyxclientfx/presentation/messages';
import { compareNames } from '../../../language/formats';
import type { OpenModel } from '../../model/OpenModel';
import type { LengthUnit, PropertyValue } from '../../model/types';
import { type Field, paneFields, tableFields } from './fields';

const DESCENDING = 1;
/**
 * No field has this index, so `#list` falls back to the first shown one.
 */
const UNSORTED = -1;

/** The content of one selection for one kind of view. A table lists all elements; a pane shows the last selected. */
export class ContentSet {
  readonly #elements: readonly number[];
  readonly #fields: Field[];
  /** The last sorted and filtered list. All pages of a table ask for the same one. */
  #listing: { key: string; elements: readonly number[] } | undefined;

  constructor(
    readonly model: OpenModel,
    private readonly displayType: ContentDisplayType,
    readonly selected: readonly number[],
    readonly chosenUnit: LengthUnit | null,
  ) {
    const isPane = displayType === 'PropertyPane';
    this.#elements = isPane ? selected.slice(-1) : selected;
    this.#fields = isPane ? paneFields(model, selected.at(-1)) : tableFields(model, selected);
  }

  describe(): DescriptorJson {
    const Fields = describeFields(this.#fields);
    return { PreferredDisplayType: this.displayType, Fields, SortingFieldIndex: UNSORTED, ContentFlags: 0 };
  }

  count(overrides: DescriptorOverrides): number {
    return this.#list(overrides).length;
  }

  /** The size 0 asks for everything from the start on. */
  page(overrides: DescriptorOverrides, page?: PageOptions | null): ContentJson {
    // The hidden indexes count among all fields, while the reply lists just the shown ones, so
    // they are left out of it.
    const { HiddenFieldIndexes: _, ...state } = overrides;
    const fields = this.#shownFields(overrides);
    const start = page?.PageStart ?? 0;
    // A start of 20 with a size of 10 gives positions 20 to 29. A start beyond the end gives no
    // rows.
    const elements = this.#list(overrides).slice(start, page?.PageSize ? start + page.PageSize : undefined);
    return { Descriptor: { ...state, Fields: describeFields(fields) }, ContentSet: this.#itemsOf(elements, fields) };
  }

  #shownFields({ HiddenFieldIndexes }: DescriptorOverrides): Field[] {
    return this.#fields.filter((_, index) => !HiddenFieldIndexes.includes(index));
  }

  #list(overrides: DescriptorOverrides): readonly number[] {
    // The page is not part of the key, so scrolling reuses the list, while any changed override
    // builds it anew.
    const key = JSON.stringify(overrides);
    if (this.#listing?.key !== key) {
      const fields = this.#shownFields(overrides);
      const matching = this.#filter(fields, overrides.FilterExpression?.trim().toLowerCase());
      // This index counts among the shown fields. Without a sort, the rows are ordered by their first field.
      const sortingField = fields[overrides.SortingFieldIndex] ?? fields[0];
      // A missing direction sorts upwards.
      const direction = overrides.SortDirection === DESCENDING ? -1 : 1;
      // With every field hidden there is nothing to sort by, and the order of selection stays.
      this.#listing = { key, elements: sortingField ? sortBy(sortingField, matching, direction) : matching };
    }
    return this.#listing.elements;
  }

  /** Keeps the elements that show the text in some field, whatever its case. */
  #filter(fields: readonly Field[], text: string | undefined): readonly number[] {
    if (!text) return this.#elements;
    const elements = this.#elements;
    // Each column is read once for all elements, and its values are matched to them by position.
    const columns = fields.map((field) => ({ field, values: field.read(elements) }));
    const shows = (field: Field, value: PropertyValue | undefined) =>
      value !== undefined && field.format(value, this.chosenUnit).toLowerCase().includes(text);
    return elements.filter((_, row) => columns.some(({ field, values }) => shows(field, values[row])));
  }

  #itemsOf(elements: readonly number[], fields: readonly Field[]): ContentItemJson[] {
    const { model } = this;
    const classNames = new Map(model.classes().map(({ id, name }) => [id, name]));
    const columns = fields.map((field) => field.read(elements));
    return elements.map((element, row) => {
      const QxClassId = model.elementClasses[element];
      const Key = { QxClassId, QxInstanceId: model.ids[element] };
      const item: ContentItemJson = { ClassName: classNames.get(QxClassId) ?? '', Key, Values: {}, DisplayValues: {} };
      for (const [column, field] of fields.entries()) {
        const value = columns[column][row];
        // The field is then missing from both records of the item, rather than present and empty.
        if (value === undefined) continue;
        item.Values[field.name] = value;
        item.DisplayValues[field.name] = field.format(value, this.chosenUnit);
      }
      return item;
    });
  }
}

/** The priorities keep the fields and their groups in this order. */
function describeFields(fields: readonly Field[]): FieldJson[] {
  // A set keeps the order of first appearance. Of two groups, the first gets priority 2 and the
  // second 1.
  const groups = [...new Set(fields.map(({ group }) => group))];
  return fields.map(({ name, label, group, type }, index) => ({
    Category: { Name: group, DisplayLabel: group, Priority: groups.length - groups.indexOf(group), Expand: true },
    Name: name,
    DisplayLabel: label,
    Type: type,
    IsReadOnly: true,
    Priority: fields.length - index,
  }));
}

/** Elements without a value come last in both directions. */
function sortBy(field: Field, elements: readonly number[], direction: number): number[] {
  const values = field.read(elements);
  // Positions are sorted instead of elements because `values` is addressed by position; the last
  // step turns them back into elements.
  return [...elements.keys()]
    .sort((first, second) => {
      const [a, b] = [values[first], values[second]];
      // If only `a` lacks a value this gives 1 - 0 = 1, which puts it after `b`. The direction is
      // not applied, and two elements without values keep their order.
      if (a === undefined || b === undefined) return Number(a === undefined) - Number(b === undefined);
      return direction * compareValues(a, b);
    })
    .map((position) => elements[position]);
}

function compareValues(a: PropertyValue, b: PropertyValue): number {
  // One string is enough for both values to be compared as names, so a column of mixed types can
  // still be sorted.
  return typeof a === 'string' || typeof b === 'string' ? compareNames(String(a), String(b)) : Number(a) - Number(b);
}
