import type { DataRecord, ElementDefinition, FormRecord, ScriptAction } from '../../../src/forms/definitions';
import { formDefinitions } from '../../assets/forms/formDefinitions';
import { readTypedNumber } from '../../language/readTypedNumber';
import { isRecord } from '../forms/rowIds';
import { type FieldChange, isSame } from './joinChange';

/** The way to a property: its name, after the alias of the related record that has it. */
type Path = string[];

const NOWHERE: Path = [''];

/** A "Math" action of a form. */
interface Calculation {
  target: Path;
  inputs: Path[];
  calculate: (numbers: number[]) => number;
}

const sum = (numbers: number[]) => numbers.reduce((total, number) => total + number, 0);

/** The same as in the forms. */
const FUNCTIONS = new Map<string, Calculation['calculate']>([
  ['Sum', sum],
  ['Average', (numbers) => sum(numbers) / (numbers.length || 1)],
  ['Product', (numbers) => numbers.reduce((product, number) => product * number, 1)],
  ['Max', (numbers) => (numbers.length > 0 ? Math.max(...numbers) : 0)],
  ['Min', (numbers) => (numbers.length > 0 ? Math.min(...numbers) : 0)],
]);

/** What follows these digits comes from the calculation. */
const EXACT_DIGITS = 15;

/**
 * Returns joined data whose calculated fields follow from the joined values. That concerns the fields that the user's
 * change has made the form calculate, from inputs that others have changed meanwhile.
 */
export function recalculate(formId: string, joined: DataRecord, { before, after }: FieldChange): DataRecord {
  const result = structuredClone(joined);
  for (const { form, recordsIn } of pagesOf(formId)) {
    const calculations = calculationsOf(form);
    const [records, found, left] = [result, before, after].map(recordsIn);
    for (const [index, record] of records.entries()) {
      for (const calculation of calculations) recalculateField(calculation, record, found[index], left[index]);
    }
  }
  return result;
}

function recalculateField(calculation: Calculation, record: DataRecord, before: unknown, after: unknown): void {
  const { target, inputs, calculate } = calculation;
  const inputsOf = (data: unknown) => inputs.map((path) => valueAt(data, path));
  const resultFor = (data: unknown) => {
    const result = calculate(inputsOf(data).map(toNumber).filter(Number.isFinite));
    return Number.isInteger(result) ? result : Number(result.toPrecision(EXACT_DIGITS));
  };
  // An amount that was typed and deleted again leaves a total of 0 where there was none.
  const hasRun = [...inputs, target].some((path) => !isSame(valueAt(before, path), valueAt(after, path)));
  const isOutdated = !isSame(inputsOf(record), inputsOf(after));
  // Otherwise the user has entered another value, or the script did not run.
  const isCalculated = toNumber(valueAt(after, target)) === resultFor(after);
  if (!hasRun || !isOutdated || !isCalculated) return;
  const owner = valueAt(record, target.slice(0, -1));
  if (isRecord(owner)) owner[target.at(-1)!] = resultFor(record);
}

/** The forms of an issue, each with the records that it edits. */
function pagesOf(formId: string): { form: FormRecord; recordsIn: (data: DataRecord) => DataRecord[] }[] {
  const { Form, Forms = [] } = formDefinitions.get(formId) ?? {};
  if (Form) return [{ form: Form, recordsIn: (data) => [data] }];
  return Forms.flatMap(({ FormId, Relationship }) => {
    const form = formDefinitions.get(String(FormId))?.Form;
    const recordsIn = (data: DataRecord) => [Relationship ? data[Relationship] : data].flat().filter(isRecord);
    return form ? [{ form, recordsIn }] : [];
  });
}

function calculationsOf(form: FormRecord): Calculation[] {
  const textBoxes = new Map<string, Path>();
  const actions: ScriptAction[] = [];
  const visit = (type: string, element: ElementDefinition, binding = element.Binding): void => {
    if (type.toLowerCase() === 'textbox' && binding) textBoxes.set(element.ElementId ?? '', pathOf(form, binding));
    const scripts = (element.ScriptEvents ?? []).flatMap(({ ScriptEvent }) => ScriptEvent.Scripts);
    actions.push(...scripts.flatMap(({ Script }) => Script.Actions ?? []).map(({ ScriptAction }) => ScriptAction));
    if (element.Control) visit(element.Control.Type ?? '', element.Control, binding);
    for (const [key, children] of Object.entries(element.Children ?? {}))
      for (const child of [children].flat()) visit(child.Type ?? key, child);
  };
  for (const wrapped of [form.Controls ?? []].flat())
    for (const [key, element] of Object.entries(wrapped)) visit(element.Type ?? key, element);

  return actions.flatMap(({ ActionType, TargetControlId = '', Expression = '' }) => {
    const [, name, ids] = /^(\w+)\((.*)\)$/.exec(Expression) ?? [];
    const calculate = ActionType === 'Math' ? FUNCTIONS.get(name) : undefined;
    const target = textBoxes.get(TargetControlId);
    const inputs = (ids ?? '').split(',').map((id) => textBoxes.get(id) ?? NOWHERE);
    return calculate && target ? [{ calculate, target, inputs }] : [];
  });
}

/** A binding names the related record by its alias or by its class. */
function pathOf({ RelatedObjects = [] }: FormRecord, binding: string): Path {
  const [owner, name] = binding.split('.');
  if (name === undefined) return [owner];
  const related = RelatedObjects.find(({ RelatedObject: { Alias, Type } }) => owner === Alias || owner === Type);
  const alias = related?.RelatedObject.Alias;
  return alias ? [alias, name] : [name];
}

function valueAt(data: unknown, path: Path): unknown {
  return path.reduce((value, name) => (isRecord(value) ? value[name] : undefined), data);
}

function toNumber(value: unknown): number {
  return typeof value === 'string' ? readTypedNumber(value) : typeof value === 'number' ? value : Number.NaN;
}
