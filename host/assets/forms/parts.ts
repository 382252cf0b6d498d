import type {
  DataBinding,
  ElementDefinition,
  FormRecord,
  FormScript,
  ScriptAction,
  ScriptCondition,
  StyleGroup,
  WrappedElement,
} from '../../../src/forms/definitions';
import { formTexts } from './strings';

// The parts that the definitions are made of. Widths are percentages, so that a form fits any screen. All children of
// a panel have one type, so everything on a page is a labelled control.

const CAPTION_HEIGHT = 18;
/** On the Windows desktop, labels are a little higher than defined. */
const CAPTION_LABEL_HEIGHT = 15;
const INPUT_HEIGHT = 40;
const SWITCH = { Width: 44, Height: 32 };
const FLOW = 1;

/** The percentages of equally wide columns. A flow panel takes the spacing off the columns after the first. */
export const HALF = 48;
export const THIRDS = [31.5, 35, 33.5] as const;

const STYLES: StyleGroup[] = [
  { Name: 'Page', BackgroundColor: '#ffffff', FontColor: '#1f2933', FontSize: 16 },
  { Name: 'Heading', FontSize: 18, IsBold: true, BorderColor: '#d5dae0', BorderWidth: 1, BorderSide: 8 },
  { Name: 'Caption', FontColor: '#52606d', FontSize: 13 },
  { Name: 'Input', BackgroundColor: '#ffffff', BorderColor: '#a6afb7', BorderWidth: 1 },
  { Name: 'Action', BackgroundColor: '#008be1', FontColor: '#ffffff', TextAlignment: 2 },
  { Name: 'Note', BackgroundColor: '#fff4d6', FontColor: '#5c4400', FontSize: 14, IsItalic: true, TextAlignment: 2 },
  { Name: 'Rows', BackgroundColor: '#f3f5f7' },
  { Name: 'Row', BackgroundColor: '#e4e8ec' },
];

/** An element across the given percentage of the form's width. */
export function element(Type: string, Width: number, Height: number, more?: ElementDefinition): ElementDefinition {
  return { Type, IsPercent: true, Width, Height, ...more };
}

/** A control without a caption or a value. */
export function block(width: number, Control: ElementDefinition): ElementDefinition {
  return element('LabeledControl', width, Number(Control.Height), { Control });
}

export function heading(DisplayLabel: string): ElementDefinition {
  return block(100, element('Label', 100, 32, { DisplayLabel, StyleGroup: 'Heading' }));
}

export function note(ElementId: string, DisplayLabel: string): ElementDefinition {
  return block(100, element('Label', 100, 40, { ElementId, DisplayLabel, StyleGroup: 'Note' }));
}

function caption(DisplayLabel: string): ElementDefinition {
  return element('Label', 100, CAPTION_LABEL_HEIGHT, { DisplayLabel, StyleGroup: 'Caption' });
}

export function action(type: 'Button' | 'ImageSelector', width: number, more: ElementDefinition): ElementDefinition {
  return block(width, element(type, 100, INPUT_HEIGHT, { StyleGroup: 'Action', ...more }));
}

export function textField(more?: ElementDefinition, width = 100): ElementDefinition {
  return element('TextBox', width, INPUT_HEIGHT, { StyleGroup: 'Input', ...more });
}

export function textArea(more?: ElementDefinition): ElementDefinition {
  return textField({ IsSingleLine: false, Height: 88, ...more });
}

export function selectList(ListItems: string, more?: ElementDefinition, width = 100): ElementDefinition {
  return element('SelectList', width, INPUT_HEIGHT, {
    ListItems,
    DisplayLabel: formTexts.choose,
    StyleGroup: 'Input',
    ...more,
  });
}

export function checkbox(more?: ElementDefinition): ElementDefinition {
  return { Type: 'Checkbox', ...SWITCH, ...more };
}

/** A control below its caption. Scripts address the control by the last piece of its binding. */
export function field(
  label: string,
  Binding: string,
  width: number,
  control: ElementDefinition,
  more?: ElementDefinition,
): ElementDefinition {
  const name = Binding.split('.').at(-1);
  const height = Math.max(Number(control.Height), INPUT_HEIGHT);
  return element('LabeledControl', width, CAPTION_HEIGHT + height, {
    ElementId: `${name}Field`,
    DisplayLabel: label,
    Binding,
    Label: caption(label),
    Control: { ElementId: name, TopPosition: CAPTION_HEIGHT + (height - Number(control.Height)) / 2, ...control },
    ...more,
  });
}

/** A table whose rows the user can add and delete. */
export function table(Height: number, columns: [string, ElementDefinition][]): ElementDefinition {
  const spacing = { ContentPadding: 4, ContentSpacing: 4 };
  // A switch needs less room than its title, which gets what the other columns leave.
  const shares = columns.map(([, { Width, IsPercent }]) => (IsPercent ? Number(Width) : 0));
  const rest = 100 - shares.reduce((sum, share) => sum + share, 0);
  const titles = columns.map(([title], column) => ({ ...caption(title), Width: shares[column] || rest }));
  const ItemTemplate = { ...spacing, StyleGroup: 'Row', Columns: columns.map(([, cell]) => wrap(cell)) };
  return element('DataStructureContainer', 100, Height, {
    AllowsEditing: true,
    AllowsRowAdding: true,
    AllowsRowDeletion: true,
    ...spacing,
    Header: { Header: { Columns: titles.map(wrap) } },
    Body: { DataStructureGroup: { StyleGroup: 'Rows', ItemTemplate: { ItemTemplate } } },
  });
}

function wrap(definition: ElementDefinition): WrappedElement {
  return { [definition.Type ?? '']: definition };
}

export function on(Event: string, ...scripts: FormScript[]): Pick<ElementDefinition, 'ScriptEvents'> {
  return { ScriptEvents: [{ ScriptEvent: { Event, Scripts: scripts.map((Script) => ({ Script })) } }] };
}

export function script(conditions: ScriptCondition[], ...actions: ScriptAction[]): FormScript {
  return {
    Conditions: conditions.map((ScriptCondition) => ({ ScriptCondition })),
    Actions: actions.map((ScriptAction) => ({ ScriptAction })),
  };
}

/** The scripts that apply one style action to a control while a field has a value, and another while it has not. */
export function styleWhile(Property: string, Value: string, TargetControlId: string, yes: string, no: string) {
  const style = (Expression: string) => ({ ActionType: 'Style', TargetControlId, Expression });
  return [
    script([{ Property, Operator: '=', Value }], style(yes)),
    script([{ Property, Operator: '!=', Value }], style(no)),
  ];
}

/** A form that flows its elements down one scrolling page. `objects` maps aliases to classes; "" is the base object. */
export function page(objects: Record<string, string>, elements: ElementDefinition[], onLoad: FormScript[] = []) {
  // A row ends at the page's padding only once another row follows it.
  const children = [...elements, element('LabeledControl', 100, 1)];
  // Percentages that add up to 100 share a row only if the padding is no larger than the spacing.
  const root = { LayoutType: FLOW, ContentPadding: 8, ContentSpacing: 16, StyleGroup: 'Page' };
  const form: FormRecord = {
    RelatedObjects: Object.entries(objects).map(([Alias, Type]) => ({
      RelatedObject: { Type, ...(Alias && { Alias }) },
    })),
    StyleGroups: STYLES.map((StyleGroup) => ({ StyleGroup })),
    Controls: { Panel: { ...root, Children: { LabeledControl: children }, ...on('Load', ...onLoad) } },
  };
  return form;
}

/** Like `page`, with form-level bindings: these may use plain names and aliases, and can fill tables. */
export function boundPage(...[objects, elements, onLoad]: Parameters<typeof page>): FormRecord {
  return { ...page(objects, elements, onLoad), DataBindings: { DataBinding: elements.flatMap(bindingsOf) } };
}

function bindingsOf({ ElementId, Binding, IsRequired, Control }: ElementDefinition): DataBinding[] {
  const cells = Control?.Body?.DataStructureGroup?.ItemTemplate?.ItemTemplate?.Columns?.flatMap(Object.values) ?? [];
  return [...(Binding && ElementId ? [{ ElementId, Binding, IsRequired }] : []), ...cells.flatMap(bindingsOf)];
}
