import type { ControlRequest, ControlRequests, Notifications } from '../../src/pyxclientfx/configurableui/messages';
import type {
  ContentConfiguration,
  ControlConfiguration,
  StageConfiguration,
  WidgetConfiguration,
  WidgetStateName,
  ZoneLocation,
} from './configuration';
import type { NotificationData, OpenedControl, UiMessages } from './messages';
import type { ZoneArrangements } from './ZoneArrangements';
import { ZoneStates } from './ZoneStates';
import type { ZonesRoom } from './ZonesRoom';

const CLASS_IDS = { primary: 'PrimaryStage', temporary: 'TemporaryStage', modal: 'ModalStage' };

export interface WidgetStates {
  defaultState: WidgetStateName;
  previousState: WidgetStateName;
  currentState: WidgetStateName;
}

/** The state of one frontstage, kept between openings. */
export class Stage {
  readonly zones: ZoneStates;
  readonly #widgetStates: Map<string, WidgetStates>;
  readonly #openPanels = new Set<string>();
  /** The content controls that exist in the scripts, which drop a control when the layout has no place for it. */
  #shownContents = new Set<ContentConfiguration>();
  #minimizedZones: ZoneLocation[] = [];
  /** The zones that were open before a widget with `minimizesZone` came. */
  readonly #zonesToReopen = new Set<ZoneLocation>();
  #activeContent: string | undefined;
  /** The layout that was last in use here. */
  layoutId: string | undefined;
  /** The stage to which a temporary one leads back. */
  previous: Stage | null = null;

  /** Stages that reuse each other's widgets share the widget states. */
  constructor(
    readonly configuration: StageConfiguration,
    readonly messages: UiMessages,
    sharedWidgetStates: Map<string, WidgetStates>,
    room: ZonesRoom,
    arrangements: ZoneArrangements,
  ) {
    this.zones = new ZoneStates(configuration, messages, room, arrangements, () => this.#findTabbedZones());
    this.#widgetStates = this.isModal ? new Map() : sharedWidgetStates;
    this.#activeContent = configuration.activeContent;
    this.layoutId = configuration.defaultLayout;
  }

  get id(): string {
    return this.configuration.id;
  }

  get uniqueId(): string {
    return `stages/${this.id}`;
  }

  get isModal(): boolean {
    return this.configuration.type === 'modal';
  }

  get isTemporary(): boolean {
    return this.configuration.type === 'temporary';
  }

  get controlIds(): string[] {
    const { widgets = [], contents = [], panels = [] } = this.configuration;
    return [...widgets, ...contents, ...panels].map((control) => control.id);
  }

  announce(): void {
    const { zones, widgets, contents = [], panels, needsModel, ...options } = this.configuration;
    const type = options.type ?? 'primary';
    const numContentControls = contents.length;
    this.messages.announce(this.uniqueId, CLASS_IDS[type], { ...options, type, numContentControls });
  }

  notify<Name extends keyof Notifications>(notification: Name, ...data: NotificationData<Name>): void {
    this.messages.notify(this.uniqueId, notification, ...data);
  }

  /** Opens the controls and then the stage itself, which has already been notified that it is opening. */
  open(): void {
    const { widgets = [], contents = [], panels = [] } = this.configuration;
    this.zones.openAll();
    for (const widget of widgets) this.#open('Widget', widget, this.#statesOf(widget));
    for (const content of contents) this.#open('Content', content);
    for (const panel of panels) this.#open('ExternalPanel', panel);
    this.#shownContents = new Set(contents);
    this.notify('opened');
    if (this.#activeContent && this.#activeContent !== this.configuration.activeContent) this.#announceActiveContent();
    for (const id of this.#openPanels) this.messages.notify(id, 'open');
  }

  /** Reopens the content controls that a layout needs and that an earlier layout had no place for. */
  prepareForLayout(highestPosition: number): void {
    for (const content of this.#orderedContents().slice(0, highestPosition + 1)) {
      if (!this.#shownContents.has(content)) this.#open('Content', content);
      this.#shownContents.add(content);
    }
  }

  /** Mirrors the scripts, which drop the controls at positions that the layout doesn't use. */
  keepContentsAt(positions: Set<number>): void {
    const present = this.#orderedContents().filter((content) => this.#shownContents.has(content));
    this.#shownContents = new Set(present.filter((_, position) => positions.has(position)));
  }

  /** Returns whether the item belongs to the stage. */
  has(uniqueId: string): boolean {
    return this.zones.has(uniqueId) || uniqueId.startsWith(`${this.id}/controls/`);
  }

  /** Returns the unique id of the first widget of a class. */
  findWidget(classId: string): string | undefined {
    const widget = this.configuration.widgets?.find((candidate) => candidate.classId === classId);
    return widget && this.#uniqueIdOf(widget);
  }

  /** Whether this is a zone that has popped up, or a widget in one. */
  isInPopup(uniqueId: string): boolean {
    return this.zones.isPopup(this.#findById(uniqueId)?.position ?? uniqueId);
  }

  changeState(request: ControlRequest<'ChangeState'>): void {
    const { uniqueId = '', NewState } = request;
    if (this.zones.has(uniqueId)) {
      this.zones.changeState(request);
      return;
    }
    const widget = this.#findById(uniqueId);
    if (!widget) throw new Error(`There is no widget "${uniqueId}"`);
    const states = this.#statesOf(widget);
    if (widget.minimizesZone && states.currentState === 'off') this.#noteZone(widget.position);
    if (states.currentState !== NewState) states.previousState = states.currentState;
    states.currentState = NewState as WidgetStateName;
    this.messages.notify(uniqueId, 'ChangeState', { NewState });
    if (widget.minimizesZone && NewState === 'off') this.#reopenZone(widget.position);
  }

  #findById(uniqueId: string): WidgetConfiguration | undefined {
    return this.configuration.widgets?.find((candidate) => this.#uniqueIdOf(candidate) === uniqueId);
  }

  #noteZone(location: ZoneLocation): void {
    if (this.zones.isOpen(location)) this.#zonesToReopen.add(location);
    else this.#zonesToReopen.delete(location);
  }

  #reopenZone(location: ZoneLocation): void {
    if (this.#zonesToReopen.delete(location)) this.zones.changeAll([location], 'minimized', 'open');
  }

  /** The user has left the stage for another. Widgets that open only when they are needed start closed the next time. */
  forgetOpenedWidgets(next: Stage): void {
    for (const { id, defaultState } of this.configuration.widgets ?? []) {
      if (defaultState === 'off' && !next.controlIds.includes(id)) this.#widgetStates.delete(id);
    }
  }

  /** Uncovers the content. Zones without tabs stay open, because the user could not bring them back. */
  minimize(): void {
    this.#minimizedZones = this.zones.changeAll(this.#findTabbedZones(), 'open', 'minimized');
  }

  #findTabbedZones(): ZoneLocation[] {
    const { widgets = [] } = this.configuration;
    const tabbed = widgets.filter((widget) => !widget.isFreeform && this.#statesOf(widget).currentState === 'open');
    return tabbed.map(({ position }) => position);
  }

  restore(): void {
    this.zones.changeAll(this.#minimizedZones.splice(0), 'minimized', 'open');
  }

  setActiveContent({ newContentId }: ControlRequests['setActiveContent']): void {
    this.#activeContent = newContentId;
    this.#announceActiveContent();
  }

  setPanelOpen(uniqueId: string, isOpen: boolean): void {
    if (isOpen) this.#openPanels.add(uniqueId);
    else this.#openPanels.delete(uniqueId);
    this.messages.notify(uniqueId, isOpen ? 'open' : 'close');
  }

  #announceActiveContent(): void {
    this.notify('activeContentChanged', { activeContentId: this.#activeContent ?? '' });
  }

  #orderedContents(): ContentConfiguration[] {
    return [...(this.configuration.contents ?? [])].sort((a, b) => a.defaultLayoutIndex - b.defaultLayoutIndex);
  }

  #statesOf(widget: WidgetConfiguration): WidgetStates {
    let states = this.#widgetStates.get(widget.id);
    if (!states) {
      const defaultState = widget.defaultState ?? 'open';
      states = { defaultState, previousState: defaultState, currentState: defaultState };
      this.#widgetStates.set(widget.id, states);
    }
    return states;
  }

  #uniqueIdOf(control: ControlConfiguration): string {
    return `${this.id}/controls/${control.id}`;
  }

  #open(type: OpenedControl['type'], control: ControlConfiguration, states: object = {}): void {
    const { id, classId } = control;
    this.messages.openControl({
      uniqueId: this.#uniqueIdOf(control),
      classId,
      id,
      type,
      options: { ...control, ...states },
    });
  }
}
