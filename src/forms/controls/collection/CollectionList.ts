/*
 * Shows the forms of a collection as a column of lines and loads the one that is chosen. The
 * constructor sorts and expands the entries, then stacks a line for each below an optional header.
 * A press or SelectForm leads to FormSelected, which moves the highlight at once and asks the host
 * for the form. The selected index changes when the definition arrives, so the two indexes differ
 * while a request is under way.
 */
import { LatestRequest } from '../../../pyxclientfx/core/lifetime/LatestRequest';
import { LOGE } from '../../../pyxclientfx/core/log';
import { VerticalScrollView } from '../../../pyxclientfx/views/scrolling/VerticalScrollView';
import type { View } from '../../../pyxclientfx/views/View';
import type { CollectionEntry, CollectionListArgs } from '../../definitions';
import type { FormBuilderApi } from '../../FormBuilderApi';
import type { FormAddress } from '../../messages';
import { clone, isSet } from '../../values';
import { applyBox, Header, ListItem } from './entries';

/** The forms of a collection, listed beside the one that is shown. */
export class CollectionList extends VerticalScrollView {
  static readonly ListItem = ListItem;
  static readonly Header = Header;

  m_builder: FormBuilderApi | null;
  /** In display order, with one entry for each instance of a multi-form entry. */
  private m_forms: CollectionEntry[];
  /** The entry whose form is built. It follows the highlight once the host has delivered that form. */
  m_selectedIndex?: number;
  readonly m_collectionArgs: CollectionListArgs;
  readonly m_defaultListItemArgs: CollectionListArgs;
  readonly m_selectedListItemArgs: CollectionListArgs;
  readonly m_headerArgs: CollectionListArgs;

  /**
   * Runs parallel to m_forms, so one index serves both arrays.
   */
  private readonly m_items: ListItem[] = [];
  private m_highlightedIndex?: number;
  /**
   * A newer request supersedes an older one, whose late answer then changes neither the index nor
   * the form.
   */
  private readonly m_formRequest = new LatestRequest(this.Lifetime);

  /** Sorts and expands the given list in place. */
  constructor(builder: FormBuilderApi, forms: CollectionEntry[] = []) {
    super();
    this.m_builder = builder;
    // Entries without an order count as 0. Sorting comes before expanding, so the instances of an
    // entry stay together.
    forms.sort((a, b) => (a.Order ?? 0) - (b.Order ?? 0));
    forms.splice(0, forms.length, ...forms.flatMap(instancesOf));
    this.m_forms = forms;
    this.m_collectionArgs = builder.m_collectionArgs;
    this.m_defaultListItemArgs = builder.m_defaultListItemArgs;
    this.m_selectedListItemArgs = builder.m_selectedListItemArgs;
    this.m_headerArgs = builder.m_headerArgs;

    // The list needs its border before any line is made, because a line reads the border's sides
    // and width in its constructor.
    this.Configure(this.m_collectionArgs);
    let above: View = this.m_headerArgs.show ? this.AddView(new Header(this, this)) : this;
    for (const [index, form] of forms.entries()) {
      const item = this.AddView(new ListItem(this, above, titleOf(form), index));
      this.m_items.push(item);
      above = item;
    }
  }

  override Configure(args: CollectionListArgs): void {
    applyBox(this, args);
  }

  /** Highlights an entry and has its form built. If the host refuses, the highlight returns to the form shown. */
  FormSelected(index: number): void {
    // An index of -1, which SelectForm passes when it finds no match, ends here, and so does any
    // index after OnDestroy.
    const form = this.m_forms[index];
    if (!form) return;
    this._Highlight(index);
    this.m_formRequest.Send('RequestCollForm', { FormId: form.FormId }).Then(
      (definition) => {
        this.m_selectedIndex = index;
        this.m_builder?.ReturnFormDef(definition);
      },
      () => {
        LOGE(`RequestCollForm failed for the form ${form.FormId}`);
        // Before the first form has arrived the index is undefined, and then no entry stays
        // highlighted.
        this._Highlight(this.m_selectedIndex);
      },
    );
  }

  SelectForm({ formId, instanceNumber }: FormAddress): void {
    this.FormSelected(
      this.m_forms.findIndex(({ FormId, InstanceNumber }) => FormId === formId && InstanceNumber === instanceNumber),
    );
  }

  private setSelectProperties(index: number, args: CollectionListArgs): void {
    this.m_items[index]?.Configure(args);
  }

  GetSelectedForm(): CollectionEntry | undefined {
    return this.m_selectedIndex === undefined ? undefined : this.m_forms[this.m_selectedIndex];
  }

  GetSelectedFormIndex(): number | undefined {
    return this.m_selectedIndex;
  }

  override OnDestroy(): void {
    super.OnDestroy();
    this.m_builder = null;
    this.m_forms = [];
  }

  private _Highlight(index: number | undefined): void {
    // The former entry is reset first, so choosing the highlighted entry again leaves it
    // highlighted.
    const former = this.m_highlightedIndex;
    this.m_highlightedIndex = index;
    if (former !== undefined) this.setSelectProperties(former, this.m_defaultListItemArgs);
    if (index !== undefined) this.setSelectProperties(index, this.m_selectedListItemArgs);
  }
}

/** A multi-form entry without instances is left out. */
function instancesOf(entry: CollectionEntry): CollectionEntry[] {
  if (!isSet(entry.Multiform)) return [entry];
  // Two forms yield the entry itself with instance number 0 and a clone with 1. A missing count
  // yields none.
  return Array.from({ length: entry.NumberOfForms ?? 0 }, (_, InstanceNumber) =>
    Object.assign(InstanceNumber === 0 ? entry : clone(entry), { InstanceNumber }),
  );
}

function titleOf({ RelationshipDisplayName: name = '', Multiform, InstanceNumber = 0 }: CollectionEntry): string {
  // Only the first # is replaced, so 'Room # of #' becomes 'Room 2 of #' for instance number 1.
  return isSet(Multiform) ? name.replace('#', String(InstanceNumber + 1)) : name;
}
