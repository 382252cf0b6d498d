import { findMeanings } from '../../pyxclientfx/core/locale';
import type { Promise } from '../../pyxclientfx/core/Promise';
import { rowPropertyOf } from '../controls/controlClasses';
import type { DataBinding, FormRecord } from '../definitions';
import type { FormBuilder } from '../FormBuilder';
import { logRefusal } from '../failures';
import type { DataChange } from '../messages';
import { isSet, memberOf } from '../values';
import { MarkedValues } from './MarkedValues';
import { type DataPlace, Relationships } from './Relationships';

/** Connects the controls of the built form to its data: it names their properties, and sends their changes. */
export class FormBindings {
  /** Whether the bindings come from the definition's `DataBindings`, and not from the elements themselves. */
  m_usesFormLevelBindings = true;
  /** The form-level binding of each element id. */
  readonly m_bindingDic = new Map<string, string>();
  /** The ids of the elements that depend on each data name. */
  readonly m_changeListeners = new Map<string, string[]>();
  /** Typed numbers that can mean two things, such as "1.500" in German. The host refuses them. */
  readonly m_unclearNumbers = new MarkedValues();
  private m_relationships = new Relationships();

  constructor(private readonly m_builder: FormBuilder) {}

  /** Reads a form's bindings. With form-level bindings, it asks for all of their values at once. */
  GetBoundData(form: FormRecord): void {
    const bindings = form.DataBindings?.DataBinding;
    this.m_usesFormLevelBindings = Array.isArray(bindings);
    this.m_relationships = new Relationships(this.m_usesFormLevelBindings ? form.RelatedObjects : []);
    this.m_bindingDic.clear();
    if (!Array.isArray(bindings)) return;

    const complete = bindings.filter((entry) => typeof entry?.Binding === 'string');
    for (const { ElementId, Binding } of complete) this.m_bindingDic.set(ElementId, Binding);
    const position = this.m_builder.m_position
      .GetBindings()
      .map((Binding): DataBinding => ({ Binding, ElementId: '' }));
    this.m_builder.m_loader.RequestData(
      [...complete, ...position].map(({ Binding, ElementId, IsRequired }) => ({
        Binding: this.ConvertToFullBinding(Binding),
        ElementId,
        ...(isSet(IsRequired) && { IsRequired }),
      })),
    );
  }

  ConvertToFullBinding(binding: string, elementId?: string): string {
    return this.m_relationships.ToFullBinding(binding, this.m_builder.GetElement(elementId)?.containerBinding);
  }

  /** The part of the form data that belongs to the built form. It may be missing. */
  GetOwnData(): unknown {
    const { m_fullData: data, m_builtForm: form } = this.m_builder;
    return form?.Relationship ? memberOf(data, form.Relationship) : data;
  }

  GetBoundValue(binding: string, elementId?: string): unknown {
    const place = this._Locate(binding, elementId);
    return place && memberOf(place.record, place.name);
  }

  SendChangeRequest(binding: string, value: unknown, elementId?: string, skipConversion = false): void {
    const builder = this.m_builder;
    // The element is taken now: by the time of the reply, its id may belong to an element of another form.
    const element = builder.GetElement(elementId);
    const row = element?.containerRecord;
    const mark = (isValid: boolean) => {
      if (row) builder.m_refusedCells.Set(row, rowPropertyOf(binding), !isValid);
      // Meanwhile, the element may show another row.
      if (element?.containerRecord === row && !element?.Lifetime.IsEnded) element?.SetValid(isValid);
    };
    const Binding = skipConversion ? binding : this.ConvertToFullBinding(binding, elementId);
    builder.m_parent?.OnFormEdited?.();
    builder.Lifetime.Send('DataChanged', { Binding, Value: value ?? null, ...builder.GetFormAddress() })
      .Then(() => builder.m_parent?.OnFormChanged?.())
      .Then(
        () => mark(true),
        // An element shows the refusal of its value; nothing else would tell of the others.
        (reason) => (element ? mark(false) : logRefusal('DataChanged', reason)),
      );

    this.NoteTypedValue(binding, value, elementId);
    const place = this._Locate(binding, elementId);
    // Defined, not assigned, so that a binding named "__proto__" is a member like any other.
    const member = { value, writable: true, enumerable: true, configurable: true };
    if (place) Object.defineProperty(place.record, place.name, member);
    builder.FireChangeListeners(binding);
  }

  /** What the host sends has a decimal point in every language, so only what the user has typed can be unclear. */
  NoteTypedValue(binding: string, value: unknown, elementId?: string): void {
    const place = this._Locate(binding, elementId);
    const isUnclear = typeof value === 'string' && findMeanings(value) !== null;
    if (place) this.m_unclearNumbers.Set(place.record, place.name, isUnclear);
  }

  /** Resolves with whether the host accepted the change. */
  SendRowRequest(
    binding: string,
    change: Pick<DataChange, 'Add' | 'RemoveIndex'>,
    elementId?: string,
  ): Promise<boolean> {
    const Binding = this.ConvertToFullBinding(binding, elementId);
    this.m_builder.m_parent?.OnFormEdited?.();
    return this.m_builder.Lifetime.Send('DataChanged', { Binding, ...change }).Then(
      () => true,
      (reason) => {
        logRefusal('DataChanged', reason);
        return false;
      },
    );
  }

  RegisterChangeListener(elementId: string, dataName: string): void {
    const listeners = this.m_changeListeners.get(dataName) ?? [];
    this.m_changeListeners.set(dataName, [...listeners, elementId]);
  }

  FireChangeListeners(dataName: string): void {
    for (const id of this.m_changeListeners.get(dataName) ?? [])
      this.m_builder.GetElement(id)?.OnDependentDataChange?.();
  }

  private _Locate(binding: string, elementId?: string): DataPlace | undefined {
    if (!this.m_usesFormLevelBindings) return { record: this.m_builder.m_fullData, name: binding };
    const row = this.m_builder.GetElement(elementId)?.containerBinding;
    return this.m_relationships.Locate(this.GetOwnData(), binding, row);
  }
}
