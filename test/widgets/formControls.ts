import { afterEach, vi } from 'vitest';
import type { Host } from '../../host/createHost';
import type { DataRecord, ElementDefinition, FormDefinition } from '../../src/forms/definitions';
import { FormBuilder } from '../../src/forms/FormBuilder';
import type { DataChange } from '../../src/forms/messages';
import { TextView } from '../../src/pyxclientfx/text/TextView';
import { ContainerView } from '../../src/pyxclientfx/views/ContainerView';
import type { View } from '../../src/pyxclientfx/views/View';
import { rootView } from '../screen';

/** Long enough for every delay of a control, including the pause after typing. */
const LONGEST_DELAY = 300;

interface FormContent {
  /** The properties of the base object "S:Item". Each is delivered to the element that has its name as id. */
  data?: DataRecord;
  /** Data types by property name, or by the binding of a row's cell. */
  types?: Record<string, string>;
  quickTexts?: string[];
}

/** Shows controls in a real builder, over a host that serves the given data and records the changes. */
export class ControlsForm {
  changes: DataChange[] = [];
  refuses: (change: DataChange) => boolean = () => false;
  container: ContainerView;
  builder: FormBuilder;

  constructor(readonly host: Host) {
    host.onWork('DataChanged', (change) => {
      this.changes.push(change);
      if (this.refuses(change)) throw new Error('Refused');
    });
    afterEach(() => {
      rootView().RemoveAllViews();
      vi.restoreAllMocks();
    });
  }

  /** The values that were sent. */
  get values(): unknown[] {
    return this.changes.map(({ Value }) => Value);
  }

  /** Stacks the elements in a panel that fills the screen. */
  async show(elements: ElementDefinition[], { data = {}, types = {}, quickTexts }: FormContent = {}): Promise<void> {
    const boxes = elements.map((element, index) => ({
      Width: 600,
      Height: element.Height ?? 40,
      TopPosition: element.TopPosition ?? index * 50,
      Binding: element.ElementId && element.ElementId in data ? element.ElementId : undefined,
      Control: { Width: 600, Height: 40, ...element, TopPosition: 0 },
    }));
    const bindings = Object.keys({ ...data, ...types }).map((name) => ({ ElementId: name, Binding: name }));
    this.host.onWork('InitFormData', ({ requests }) => ({
      FullData: data,
      BoundData: requests.map((request) => ({
        ...request,
        Value: data[request.ElementId],
        DataType: types[request.ElementId],
      })),
    }));
    const Form = {
      RelatedObjects: [{ RelatedObject: { Type: 'S:Item' } }],
      DataBindings: { DataBinding: bindings },
      Controls: { Panel: { ElementId: 'Root', Children: { LabeledControl: boxes } } },
    };
    await this.load({ Auid: 'form', Form }, quickTexts);
  }

  async load(definition: FormDefinition, quickTexts?: string[]): Promise<void> {
    this.changes = [];
    this.refuses = () => false;
    this.host.log.length = 0;
    this.host.sent.length = 0;
    this.host.onWork('RequestFormDef', () => definition);
    this.container = new ContainerView();
    this.container.FitInView(rootView());
    this.container.LoadViewGroup(FormBuilder);
    this.builder = this.container.GetLoadedViewGroup() as FormBuilder;
    this.builder.SetQuickTextStrings(quickTexts);
    await this.settle();
  }

  settle(): Promise<void> {
    return this.host.settle(LONGEST_DELAY);
  }

  /** Returns the visible views of a class on the screen, from top to bottom. */
  all<T extends View>(viewClass: new (...args: never[]) => T, root: View = rootView()): T[] {
    const collect = (view: View): View[] => [view, ...view.m_views.flatMap(collect)];
    return collect(root)
      .filter((view): view is T => view instanceof viewClass && this.#isShown(view))
      .sort((a, b) => a.GetTopPositionRelativeToScreen() - b.GetTopPositionRelativeToScreen());
  }

  /** Taps a view, a point, or the lowest view that shows a text. */
  async tap(target: View | string | { x: number; y: number }): Promise<void> {
    const view =
      typeof target === 'string'
        ? this.all(TextView)
            .reverse()
            .find((text) => text.GetText() === target)
        : target;
    if (!view) throw new Error(`Nothing shows "${target}"`);
    this.host.input.tap(view);
    await this.settle();
  }

  async type(view: View, text: string): Promise<void> {
    this.host.type(view, text);
    await this.settle();
  }

  async press(...keys: string[]): Promise<void> {
    for (const key of keys) {
      this.host.keyboard.press(key);
      await this.settle();
    }
  }

  /** Whether anything but the form lies visibly on the screen. */
  get hasPopUp(): boolean {
    return rootView().m_views.some((view) => view !== this.container && view.IsVisible());
  }

  /** Lists hide the cells that they keep for reuse on the native side only. */
  #isShown(view: View): boolean {
    let native = this.host.views.get(view.GetId()) ?? null;
    while (native?.isVisible && native.parent) native = native.parent;
    return native === this.host.defaultScreen?.container;
  }
}

/** The member of a definition that attaches an empty script to an event. Spy on `ExecuteScript` to see it run. */
export function scriptOn(Event: string): Pick<ElementDefinition, 'ScriptEvents'> {
  return { ScriptEvents: [{ ScriptEvent: { Event, Scripts: [{ Script: {} }] } }] };
}
