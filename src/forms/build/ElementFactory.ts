/*
 * Walks a tree of element definitions and builds a control for each. BuildElements unwraps an
 * entry and BuildElement picks the build method from its type, while panels and labeled controls
 * send their children back through BuildForm, which makes the walk recursive. These steps call
 * each other through the builder. The usual path for a control is to create it, let BuildControl
 * place, register and bind it, and then queue a data request under the id that BuildControl
 * returns. Build order matters for the two shared fields: the previous text input, which links
 * return keys, and the latest survey.
 */
import { VerticalAlignment } from '../../pyxclientfx/core/enums';
import { LOGE } from '../../pyxclientfx/core/log';
import { setAccessibleName } from '../../pyxclientfx/views/helpers/setAccessibleName';
import { uiContext } from '../../yarrowui/core/uiContext';
import { isWindowsHost } from '../../yarrowui/helpers/device';
import { Button } from '../controls/Button';
import { Checkbox } from '../controls/Checkbox';
import type { FormControl } from '../controls/FormControl';
import { Label } from '../controls/Label';
import { LabeledControl } from '../controls/LabeledControl';
import { Panel } from '../controls/Panel';
import { DataStructureContainer } from '../controls/rows/DataStructureContainer';
import { SelectList } from '../controls/SelectList';
import { Survey } from '../controls/survey/Survey';
import { TextBox } from '../controls/text/TextBox';
import { TextField } from '../controls/text/TextField';
import type { ElementDefinition, WrappedElement } from '../definitions';
import type { FormBuilder } from '../FormBuilder';
import { attempt } from '../failures';
import type { FormParent } from '../layout/layoutTypes';
import { geometryOf, placeControl, placePanel } from '../layout/placement';
import { isSet, readNumber, textOf } from '../values';

const FLOW_LAYOUT = 1;
const DEFAULT_FLOW_GAP = 10;
const WINDOWS_CHECKBOX = { width: 60, height: 30 };

/** Each of these types is built by the builder's method of that name, such as `BuildPanel`. */
const PLAIN_TYPES = [
  'Panel',
  'LabeledControl',
  'Label',
  'Checkbox',
  'Button',
  'ImageSelector',
  'Image',
  'SelectList',
  'DataStructureContainer',
] as const;

/** This is the only type whose letter case does not matter. */
export function isTextBoxType(elementType: string): boolean {
  return elementType.toLowerCase() === 'textbox';
}

/** Turns element definitions into controls that are sized, placed, styled and scripted. */
export class ElementFactory {
  /** The single-line field whose return key leads to the next input that is built. */
  m_previousTextInput: TextField | null = null;
  /** The survey that was built last. Only this one receives data. */
  m_surveyControl: Survey | null = null;

  constructor(private readonly m_builder: FormBuilder) {}

  /** Builds elements into a parent. One whose definition is wrong is logged and left out. */
  BuildElements(elements: (WrappedElement | ElementDefinition)[], parent: FormParent, elementType?: string): void {
    for (const [index, element] of elements.entries()) {
      // Positions in the log count from 1, so the second entry of a panel with the id p1 appears
      // as "Element 2 of p1".
      attempt(`Element ${index + 1} of ${'id' in parent ? parent.id : 'the form'}`, () => {
        const [type, definition] = elementType ? [elementType, element as ElementDefinition] : unwrap(element);
        // Checked before a control exists that would have to be taken out of the flow again.
        geometryOf(definition);
        const control = this.m_builder.BuildElement(type, definition, parent);
        if (!control) return;
        // A panel arrives here with its children already added, because BuildPanel builds them
        // before it returns.
        parent.AddView(control);
        this.m_builder.AddQuickTextButtonIfNeeded(control, type, parent);
      });
    }
  }

  BuildElement(type: string, definition: ElementDefinition, parent: FormParent): FormControl | undefined {
    // Any spelling of the text box type, such as "textbox" or "TEXTBOX", is turned into the exact
    // name that the method lookup below needs. Other types must match exactly.
    const name = isTextBoxType(type) ? 'TextBox' : PLAIN_TYPES.find((candidate) => candidate === type);
    if (name) return this.m_builder[`Build${name}`](definition, parent);
    if (type === 'GenericControl' && definition.KeyType === 'Survey')
      return this.m_builder.BuildSurvey(definition, parent);
    // A GenericControl without a KeyType logs this line and the next. One with a KeyType other
    // than Survey logs just the next.
    if (type === 'GenericControl' && !definition.KeyType) LOGE('Found GenericControl without a KeyType.');
    LOGE(`Element type not supported: ${type}`);
    return undefined;
  }

  BuildControl(control: FormControl, definition: ElementDefinition, parent: FormParent): string {
    const { m_bindings: bindings } = this.m_builder;
    // The binding found by element id is written into the definition itself, so callers that read
    // definition.Binding after this call see it too. A binding the definition already has is kept.
    if (bindings.m_usesFormLevelBindings && definition.ElementId && !definition.Binding) {
      definition.Binding = bindings.m_bindingDic.get(definition.ElementId);
    }
    placeControl(control, definition, parent, control instanceof LabeledControl);
    const id = this._Register(control, definition, parent);
    control.Binding = definition.Binding == null ? undefined : textOf(definition.Binding);
    return id;
  }

  BuildPanel(definition: ElementDefinition, parent: FormParent): Panel {
    const panel = new Panel(this.m_builder);
    // The flow settings must be in place before the children are built, because _Register checks
    // parent.IsFlow for each child.
    if (readNumber(definition.LayoutType) === FLOW_LAYOUT) {
      panel.IsFlow = true;
      panel.ContentSpacing = readNumber(definition.ContentSpacing) ?? DEFAULT_FLOW_GAP;
      panel.ContentPadding = readNumber(definition.ContentPadding) ?? DEFAULT_FLOW_GAP;
    }
    placePanel(panel, definition, parent);
    this._Register(panel, definition, parent);
    panel.binding = definition.Binding;

    // The first key of Children names the type and its value holds the children. { Label: [a, b] }
    // builds two labels, { Label: a } is wrapped into a list of one, and missing children build
    // nothing.
    const [type, children] = Object.entries(definition.Children ?? {})[0] ?? ['', []];
    const isList = Array.isArray(children);
    panel.needsScrollPadding = isList && uiContext().IsWpfPlatform() && this.m_builder.NeedsScrollPadding(children);
    this.m_builder.BuildForm(isList ? children : [children], panel, type);

    // A press on the panel itself closes the soft keyboard.
    panel.RegisterPlatformTargetPressGestureListener();
    panel.OnPressGesture = () => this.m_builder.BlurInputs();
    return panel;
  }

  BuildLabeledControl(definition: ElementDefinition, parent: FormParent): LabeledControl {
    const builder = this.m_builder;
    const box = new LabeledControl(builder);
    this._RequestData(box, builder.BuildControl(box, definition, parent));
    // Read after BuildControl, which may have filled in the Binding that is passed on to the inner
    // control.
    const { Label: label, Control: control, DisplayLabel, Binding, IsReadOnly, IsRequired } = definition;
    if (label) builder.BuildForm([{ ...label, DisplayLabel }], box, 'Label');
    if (!control) return box;
    // These values are spread last, so they win over the control's own. Binding is passed on even
    // when it is undefined, whereas the two flags are passed on only when set: an inner control
    // marked read-only stays so in a box without the flag.
    const inherited = { Binding, ...(isSet(IsReadOnly) && { IsReadOnly }), ...(isSet(IsRequired) && { IsRequired }) };
    builder.BuildForm([{ ...control, ...inherited }], box, String(control.Type));
    const built = box.GetControl();
    // The caption is a separate label view, so the control gets the same text as its accessible
    // name.
    if (built && DisplayLabel && 'm_valid' in built) setAccessibleName(built, DisplayLabel);
    return box;
  }

  BuildLabel(definition: ElementDefinition, parent: FormParent): Label {
    const label = new Label(this.m_builder);
    label.SetText(textOf(definition.DisplayLabel));
    this._RequestData(label, this.m_builder.BuildControl(label, definition, parent));
    return label;
  }

  BuildTextBox(definition: ElementDefinition, parent: FormParent): TextField | TextBox {
    // A missing or null flag means a single line, as do true and the string "true". Any other
    // value, such as false or "false", gives the multi-line box.
    const isSingleLine = [true, 'true'].some((flag) => flag === (definition.IsSingleLine ?? true));
    const box = isSingleLine ? new TextField(this.m_builder) : new TextBox(this.m_builder);
    if (!isSingleLine) box.SetTextVerticalAlignment(VerticalAlignment.Top);
    this._RequestData(box, this.m_builder.BuildControl(box, definition, parent), definition.IsRequired);
    this._ApplyReadOnly(box, definition);
    this._ContinueReturnKeyChain(box);
    return box;
  }

  BuildCheckbox(definition: ElementDefinition, parent: FormParent): Checkbox {
    const checkbox = new Checkbox(this.m_builder);
    this._RequestData(checkbox, this.m_builder.BuildControl(checkbox, definition, parent));
    // Comes after BuildControl so that the fixed size replaces the one from the definition.
    if (isWindowsHost()) checkbox.SetDimensions(WINDOWS_CHECKBOX.width, WINDOWS_CHECKBOX.height);
    this._ApplyReadOnly(checkbox, definition);
    return checkbox;
  }

  /**
   * Unlike the inputs, a button makes no data request here and is not given the read-only state.
   */
  BuildButton(definition: ElementDefinition, parent: FormParent): Button {
    const button = new Button(this.m_builder);
    button.SetLabel(textOf(definition.DisplayLabel));
    this.m_builder.BuildControl(button, definition, parent);
    return button;
  }

  BuildSelectList(definition: ElementDefinition, parent: FormParent): SelectList {
    const list = new SelectList(this.m_builder);
    const id = this.m_builder.BuildControl(list, definition, parent);
    list.SetPlaceholderText(textOf(definition.DisplayLabel));
    this.m_builder.m_options.Fill(list, id, definition.ListItems);
    this._RequestData(list, id, definition.IsRequired);
    this._ApplyReadOnly(list, definition);
    this._ContinueReturnKeyChain(list);
    return list;
  }

  BuildDataStructureContainer(definition: ElementDefinition, parent: FormParent): DataStructureContainer {
    const container = new DataStructureContainer(this.m_builder, definition);
    const id = this.m_builder.BuildControl(container, definition, parent);
    // The attempt confines a failure to the header and footer, so the container itself is still
    // returned and added.
    attempt(`Header and footer of ${id}`, () => container.CompleteBuild(definition));
    return container;
  }

  /**
   * Makes no request for a bound value: FormLoader passes the survey its definition and instance
   * out of the full form data.
   */
  BuildSurvey(definition: ElementDefinition, parent: FormParent): Survey {
    this.m_surveyControl = new Survey(this.m_builder, definition);
    this.m_builder.BuildControl(this.m_surveyControl, definition, parent);
    return this.m_surveyControl;
  }

  /** The steps that panels share with the other controls. Returns the element's id. */
  private _Register(control: FormControl, definition: ElementDefinition, parent: FormParent): string {
    const builder = this.m_builder;
    // Callers work with this returned id and not with definition.ElementId, which may be missing.
    const id = builder.SetId(control, definition.ElementId);
    if (parent.IsFlow) builder.LayoutInFlow(control, definition, parent);
    builder.ApplyStyle(control, definition.StyleGroup, parent.Style);
    // A script that cannot be attached is confined to this attempt, so the control stays in the
    // form.
    if (definition.ScriptEvents) attempt(`ScriptEvents of ${id}`, () => builder.AttachScripts(control, definition));
    return id;
  }

  private _RequestData(
    { Binding }: FormControl,
    ElementId: string,
    IsRequired?: ElementDefinition['IsRequired'],
  ): void {
    // The control's Binding has to be set by now. Callers ensure this by passing the result of
    // BuildControl as an argument, which is evaluated before this body runs. An empty binding, or
    // one that reads as a number, makes no request.
    if (!Binding || readNumber(Binding) !== undefined) return;
    this.m_builder.SubmitRequest({ Binding, ElementId, ...(isSet(IsRequired) && { IsRequired }) });
  }

  private _ApplyReadOnly(control: FormControl, definition: ElementDefinition): void {
    // Either flag is enough, so an element with IsReadOnly false is still read-only when the whole
    // form is.
    control.SetReadOnly(isSet(definition.IsReadOnly) || this.m_builder.m_isReadOnly);
  }

  /** Only a single-line field passes the chain on. */
  private _ContinueReturnKeyChain(input: FormControl): void {
    // For a field A, a select list and a field B built in that order, A leads to the list. The
    // list then clears the previous input, so B starts a new chain.
    if (this.m_previousTextInput) this.m_previousTextInput.Next = input;
    this.m_previousTextInput = input instanceof TextField ? input : null;
  }
}

function unwrap(element: WrappedElement | ElementDefinition): [type: string, definition: ElementDefinition] {
  // The first key is the type unless the definition has its own Type: { TextBox: d } gives
  // "TextBox" and d. An empty object throws here, which the attempt in BuildElements catches.
  const [key, definition] = Object.entries(element as WrappedElement)[0];
  return [definition.Type || key, definition];
}
