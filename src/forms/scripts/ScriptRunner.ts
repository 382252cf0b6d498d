/*
 * Attaches the scripts of a form definition to its controls, and runs them. A script first tests
 * its conditions on the form data; if they hold, its actions run in their listed order. Actions go
 * out through the builder, which also supplies the target controls, the data and the bindings that
 * both halves work on. An action that shows or hides a control runs that control's own load or
 * unload scripts, so scripts can nest, and the sets of busy controls keep this from going round in
 * circles.
 */
import { untypedMessageType } from '../../pyxclientfx/core/bridge/messageTypes';
import { sendWithoutReply } from '../../pyxclientfx/core/bridge/send';
import { LOGE } from '../../pyxclientfx/core/log';
import { readTypedNumber } from '../../pyxclientfx/core/typed/readTypedNumber';
import { Button } from '../controls/Button';
import { Checkbox } from '../controls/Checkbox';
import { READ_ONLY_BACKGROUND } from '../controls/controlClasses';
import type { FormControl } from '../controls/FormControl';
import { Label } from '../controls/Label';
import { SelectList } from '../controls/SelectList';
import { isTextControl } from '../controls/text/textControlClass';
import type { ElementDefinition, FormScript, ScriptAction, ScriptCondition } from '../definitions';
import type { FormBuilder } from '../FormBuilder';
import { attempt } from '../failures';
import { isQxName, isRecord, memberOf, shownTextOf, textOf } from '../values';
import { conditionsHold, testCondition } from './conditions';
import { MATH_FUNCTIONS, type MathFunction, parseMathExpression } from './math';
import { restyle } from './restyle';

const EVENTS = ['Change', 'Focus', 'Blur', 'Load', 'Unload', 'Click'] as const;
/**
 * Matches "<", ">", "<=" and ">=" but not "<>", which tests for inequality and needs no order.
 */
const ORDERING = /^[<>]=?$/;
const ENABLED_BACKGROUND = 0xffffffff;

/**
 * Scripts land in the control's field for the event, so "Load" fills LoadEvents. If a definition
 * lists an event twice, the later entry replaces the earlier one.
 */
export function attachScripts(control: FormControl, definition: ElementDefinition): void {
  for (const { ScriptEvent: entry } of definition.ScriptEvents ?? []) {
    // An entry without a ScriptEvent, or with an event that is not in EVENTS, finds no name here
    // and is skipped.
    const event = EVENTS.find((name) => name === entry?.Event);
    if (event) control[`${event}Events`] = entry.Scripts;
  }
}

/** Runs the scripts of a form: it tests their conditions on the form data, and acts on the controls. */
export class ScriptRunner {
  /** The controls whose load or unload scripts are running. Such a script may show or hide its own panel. */
  private readonly m_busy = { OnLoad: new Set<FormControl>(), OnUnload: new Set<FormControl>() };

  constructor(private readonly m_builder: FormBuilder) {}

  ExecuteScript(script: FormScript): void {
    attempt('Form script', () => {
      // A script without conditions gives an empty list, which holds, so its actions run.
      const conditions = (script.Conditions ?? []).map((entry) => entry.ScriptCondition);
      if (!conditionsHold(conditions, (condition) => this._Test(condition))) return;
      for (const entry of script.Actions ?? []) this._Execute(entry.ScriptAction);
    });
  }

  /** Runs a control's load or unload scripts, unless they are what caused this call. */
  RunHook(control: FormControl, hook: 'OnLoad' | 'OnUnload'): void {
    // Each hook has its own set, so a load script that hides its panel still gets the unload
    // scripts to run. If those show the panel again, the load scripts are already busy and the
    // chain ends.
    const busy = this.m_busy[hook];
    if (busy.has(control)) return;
    busy.add(control);
    try {
      control[hook]?.();
    } finally {
      // This must happen even when a script throws, or the control's hook would never run again.
      busy.delete(control);
    }
  }

  ExecuteStyleAction({ TargetControlId, Expression = '' }: ScriptAction): void {
    const target = this.m_builder.GetElement(TargetControlId);
    if (!target) return;
    // "BorderWidth=3" gives the name "BorderWidth" and the value "3". "Show" has no value, and
    // anything after a second "=" is dropped.
    const [name, value = ''] = Expression.split('=');
    if (name === 'Show' || (name === 'Visible' && value === '1')) {
      target.Show();
      this.RunHook(target, 'OnLoad');
    } else if (name === 'Hide' || (name === 'Visible' && value === '0')) {
      target.Hide();
      this.RunHook(target, 'OnUnload');
    } else if (name === 'Disable') {
      target.SetDisablePointerEvents();
      target.SetBackgroundColor(READ_ONLY_BACKGROUND);
      this.m_builder.HideQuickTextButton(target);
    } else if (name === 'Enable') {
      target.UnsetDisablePointerEvents();
      target.SetBackgroundColor(ENABLED_BACKGROUND);
      this.m_builder.ShowQuickTextButton(target);
    } else restyle(target, name, value);
  }

  ExecuteValueAction({ TargetControlId, Expression }: ScriptAction): void {
    const target = this.m_builder.GetElement(TargetControlId);
    const data = this.m_builder.m_fullData;
    const isName = isQxName(Expression, data);
    // An expression with a colon counts as a name even if the data has no such field. The value is
    // then undefined, and the target gets the empty text.
    const value = isName ? memberOf(data, Expression) : Expression;
    const text = textOf(value);
    if (target instanceof Label) target.SetText(text);
    else if (target instanceof Button) target.SetLabel(text);
    else if (target instanceof SelectList) selectAndSubmit(target, text);
    else if (target instanceof Checkbox) {
      // Any other text, the empty one included, clears the box. The change is submitted as 1 or 0,
      // not as a Boolean.
      const isOn = text === '1' || text === 'true';
      target.SetState(isOn);
      target.SubmitChanges(Number(isOn));
    } else {
      // A number of the definition has a decimal point. A text in the data may be one that the user has typed.
      setTextAndSubmit(target, shownTextOf(value, isName ? undefined : this._DataTypeOf(target)));
    }
  }

  ExecuteMathAction({ TargetControlId, Expression = '' }: ScriptAction): void {
    const { name, ids } = parseMathExpression(Expression);
    // An unknown function name is not an error: the target gets 0.
    const result = name ? this.Calculate(name, ids) : 0;
    setTextAndSubmit(this.m_builder.GetElement(TargetControlId), shownTextOf(result));
  }

  /** Only text controls whose text is a number are counted. */
  Calculate(name: MathFunction, elementIds: string[]): number {
    const texts = elementIds
      .map((id) => this.m_builder.GetElement(id))
      .filter(isTextControl)
      .map((box) => box.GetText());
    // An empty box is left out, while one that holds only blanks counts as 0. With -5, -2 and an
    // empty box, the average is therefore -7 / 2 = -3.5.
    const numbers = texts.filter((text) => text !== '').map((text) => (text.trim() ? readTypedNumber(text) : 0));
    return MATH_FUNCTIONS[name](numbers.filter((number) => !Number.isNaN(number)));
  }

  /**
   * Without a binding there is no data type, and a literal then appears exactly as the definition
   * writes it.
   */
  private _DataTypeOf({ Binding, id }: Partial<FormControl> = {}): string | undefined {
    const builder = this.m_builder;
    return Binding ? builder.m_bindingDataTypeDic.get(builder.ConvertToFullBinding(Binding, id)) : undefined;
  }

  private _Test(condition: ScriptCondition): boolean {
    const builder = this.m_builder;
    const property = condition.Property ?? '';
    // "Site:Issue.Subject" splits into the owner "Site:Issue" and the field "Subject". A plain
    // "Subject" has no second part and is looked up in the form's own data.
    const [owner, name] = property.split('.');
    if (name === undefined) return this._TestField(condition, builder.m_bindings.GetOwnData(), property);
    const isQualified = builder.ConvertToFullBinding(owner).includes(':');
    if (!isQualified) LOGE('Handle class alias case in scripting');
    return this._TestField(condition, builder.m_fullData, isQualified ? name : property);
  }

  /** A number that can mean two things is neither larger nor smaller than another. */
  private _TestField(condition: ScriptCondition, data: unknown, fieldName: string): boolean {
    const { m_unclearNumbers: unclear } = this.m_builder.m_bindings;
    const { Operator = '', Value } = condition;
    // The condition's value may name a field too, so both sides are checked. Equality and text
    // operators still run on an unclear number.
    const isUnclear = isRecord(data) && [fieldName, String(Value)].some((name) => unclear.Has(data, name));
    return !(isUnclear && ORDERING.test(Operator)) && testCondition(condition, data, fieldName);
  }

  private _Execute(action: ScriptAction): void {
    const builder = this.m_builder;
    const { ActionType: type, Expression } = action;
    // These calls go to the builder and not to the methods above. A type that matches no branch
    // does nothing.
    if (type === 'FormatControl' || type === 'Style') builder.ExecuteStyleAction(action);
    else if (type === 'ChangeValue') builder.ExecuteValueAction(action);
    else if (type === 'Math') builder.ExecuteMathAction(action);
    else if (type === 'PromptUser') builder.ExecutePromptAction(action);
    else if (type === 'RunClientAction' && Expression) sendWithoutReply(untypedMessageType(Expression), {});
  }
}

function setTextAndSubmit(target: FormControl | undefined, text: string): void {
  // Also covers a target id that no control has.
  if (!isTextControl(target)) return;
  target.SetText(text);
  target.SubmitChanges();
}

/** The list is frozen meanwhile, so that it submits once and runs no change scripts, which could call back here. */
function selectAndSubmit(list: SelectList, value: string): void {
  const wasFrozen = list.m_changesFrozen;
  list.FreezeChanges();
  const index = list.SetSelection(value);
  // If the caller had already frozen the list, it stays frozen.
  if (!wasFrozen) list.UnfreezeChanges();
  // Without an index there is no selection to report, so nothing is submitted.
  if (index !== undefined) list.SubmitChanges(index);
}
