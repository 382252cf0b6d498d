import { LOGE } from '../../pyxclientfx/core/log';
import { SelectList } from '../controls/SelectList';
import type { ListEntry } from '../definitions';
import type { FormBuilder } from '../FormBuilder';
import { attempt, logRefusal } from '../failures';
import type { SelectOptions } from '../messages';
import { isQxName, memberOf } from '../values';
import { fillListQuery, toQueryLiteral } from './fillListQuery';

const VISIBLE_ROWS = 8;

/** Gives select lists their options: from the host's schema, from the definition, or from a list query. */
export class SelectOptionsSource {
  constructor(private readonly m_builder: FormBuilder) {}

  /** Reads a definition's `ListItems`. If the text is wrong, that is logged and the list stays empty. */
  Fill(list: SelectList, id: string, listItems: string | undefined): void {
    if (!listItems) return;
    attempt(`ListItems of ${id}`, () => {
      if (listItems.startsWith('@')) this._RequestSchemaOptions(id, list.Binding);
      else if (listItems.startsWith('[')) setLiteralOptions(list, JSON.parse(listItems));
      else {
        list.listString = listItems;
        this.m_builder.RequestDynamicListQuery(id, listItems, true);
      }
    });
  }

  RequestDynamicListQuery(elementId: string, template: string, isFirstTime = false): void {
    const builder = this.m_builder;
    const data = builder.m_fullData;
    const Query = fillListQuery(template, (operand) => {
      // The first query runs before the data has arrived, when any plain name may still turn out to be a field.
      if (isFirstTime && isQxName(operand, { [operand]: null })) builder.RegisterChangeListener(elementId, operand);
      if (!isQxName(operand, data)) return operand;
      return toQueryLiteral(memberOf(data, operand) ?? builder.GetBoundValue(operand));
    });
    builder.IncrementRequests();
    builder.m_formLifetime.Send('InitSelectOptions', { Query, ElementId: elementId }).Then(
      (options) => builder.ReturnSelectOptions(options),
      (reason) => {
        logRefusal('InitSelectOptions', reason);
        builder.DecrementRequests();
      },
    );
  }

  ReturnSelectOptions(options: SelectOptions): void {
    const builder = this.m_builder;
    const list = builder.GetElement(options?.ElementId);
    if (list instanceof SelectList) {
      const entries = options.ListItems ?? [];
      // Setting the count only ever lowers the number of visible rows.
      list.SetVisibleOptionRowsCount(VISIBLE_ROWS);
      list.SetOptionCount(entries.length);
      list.SetListItems(entries);
      const value = list.Binding && list._GetStoredValue(list.Binding);
      if (value) list.SetSelection(value);
    } else {
      LOGE(`No select list found with for data: ${options?.ElementId}`);
    }
    builder.DecrementRequests();
  }

  private _RequestSchemaOptions(ElementId: string, binding = ''): void {
    const [, ClassName, PropertyName] = /^[^:]*:([^.]+)\.([^.]+)/.exec(binding) ?? [];
    if (!ClassName) throw new Error('the options of the schema need a binding of the form Schema:Class.Property');
    this.m_builder.m_formLifetime.Send('InitSchemaSelectOptions', { ClassName, PropertyName, ElementId }).Then(
      (options) => this.m_builder.ReturnSelectOptions(options),
      (reason) => logRefusal('InitSchemaSelectOptions', reason),
    );
  }
}

function setLiteralOptions(list: SelectList, entries: ListEntry[]): void {
  if (!Array.isArray(entries)) throw new Error('not an array');
  list.SetOptionCount(entries.length);
  list.SetListItems(entries.length > 0 ? entries : ['']);
}
