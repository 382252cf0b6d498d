import type { SplitDescription } from '../../src/pyxclientfx/configurableui/contentlayouts/createSplit';
import type {
  ControlRequest,
  ControlRequestId,
  Notifications,
  OpenStageOptions,
} from '../../src/pyxclientfx/configurableui/messages';
import type { Host } from '../createHost';
import { Signal } from '../engine/Signal';
import { BACKSTAGE_ID, BackstageMenu } from './backstage/BackstageMenu';
import type { LayoutConfiguration, UiConfiguration, ZoneLocation } from './configuration';
import type { NotificationData, OpenedControl, UiMessages } from './messages';
import { Notifier } from './Notifier';
import { Stage, type WidgetStates } from './Stage';
import { serveToolSettings } from './serveToolSettings';
import { TaskManagers } from './tasks/TaskManagers';
import { ZoneArrangements } from './ZoneArrangements';
import { ZonesRoom } from './ZonesRoom';

type RequestHandler<Id extends ControlRequestId> = (request: ControlRequest<Id>) => unknown;
type RequestHandlers = { [Id in ControlRequestId]?: RequestHandler<Id> };

/** In milliseconds. After a change, the scripts share the screen anew in several steps. */
const ROOM_SHARING = 50;

/**
 * The host's half of the configurable UI. It owns the state of every configured item: the scripts request a change, and
 * apply it when the host announces it.
 */
export class ConfiguredUi implements UiMessages {
  /** Ids of the requests that the host refuses. */
  readonly refused = new Set<string>();
  /** Reply delays in milliseconds, by request id. */
  readonly delays = new Map<string, number>();
  readonly notifier: Notifier;
  readonly stageOpening = new Signal<[stageId: string]>();
  readonly zonesRoom: ZonesRoom;
  readonly #stages = new Map<string, Stage>();
  /** The stages that are open, the one on top last. */
  readonly #openStages: Stage[] = [];
  readonly #handlers: Map<string, (request: never) => unknown>;
  readonly #optionSources = new Map<string, (control: OpenedControl) => object>();
  #activeLayout: LayoutConfiguration | null = null;
  readonly #taskManagers: TaskManagers;
  readonly #backstage: BackstageMenu | undefined;

  constructor(
    readonly host: Host,
    readonly configuration: UiConfiguration,
  ) {
    this.zonesRoom = new ZonesRoom(host);
    const widgetStates = new Map<string, WidgetStates>();
    const arrangements = new ZoneArrangements(host);
    for (const stage of configuration.stages) {
      this.#stages.set(stage.id, new Stage(stage, this, widgetStates, this.zonesRoom, arrangements));
    }
    this.#handlers = new Map(Object.entries(this.#ownHandlers()));
    host.onAction('handleUiControlRequest', (request) => this.#receive(request));
    host.viewing.pointers.areHoldsForScripts = () => !!this.#openStages.at(-1)?.configuration.rightPressToolbarEnabled;
    this.#taskManagers = new TaskManagers(this);
    this.notifier = new Notifier(this);
    serveToolSettings(this);
    this.zonesRoom.widthChanged.subscribe(() => {
      for (const stage of this.#openStages) stage.zones.refit();
    });
    this.zonesRoom.heightChanged.subscribe(() => this.#openStages.at(-1)?.zones.refitHeight());
    this.#backstage = configuration.backstage && new BackstageMenu(this, configuration.backstage);
  }

  /** A stage stays open under a modal one. */
  isStageOpen(id: string): boolean {
    return this.#openStages.some((stage) => stage.id === id);
  }

  /** Announces all items that don't belong to a stage, and activates a layout. */
  start(): void {
    const { layouts, commands = [] } = this.configuration;
    for (const layout of layouts) this.announce(layoutId(layout), 'ContentLayout', layout);
    for (const stage of this.#stages.values()) stage.announce();
    for (const command of commands) this.announce(command, 'NamedCommand', { id: command });
    if (layouts.length > 0) this.#activateLayout(layouts[0]);
  }

  /** Lets another part of the host handle a kind of request. */
  onRequest<Id extends ControlRequestId>(requestId: Id, handler: RequestHandler<Id>): void {
    this.#handlers.set(requestId, handler);
  }

  /**
   * Registers a callback for each control of a class that opens. It returns the options that the scripts get, and can
   * change the control's class.
   */
  onControlOpening(classId: string, getOptions: (control: OpenedControl) => object): void {
    this.#optionSources.set(classId, getOptions);
  }

  /** Whether the control belongs to a stage that is open. */
  isControlOpen(uniqueId: string): boolean {
    return this.#openStages.some((stage) => stage.has(uniqueId));
  }

  /** Opens the zone of a control if it is minimized. Returns the function that undoes this. */
  revealZone(uniqueId: string, location: ZoneLocation): () => void {
    const zones = this.#openStages.find((stage) => stage.has(uniqueId))?.zones;
    const opened = zones?.changeAll([location], 'minimized', 'open') ?? [];
    return () => {
      if (this.isControlOpen(uniqueId)) zones?.changeAll(opened, 'open', 'minimized');
      else zones?.reopenMinimized(opened);
    };
  }

  get topStageId(): string | undefined {
    return this.#openStages.at(-1)?.id;
  }

  openStage(id: string, params?: unknown): void {
    this.#openStage(this.#requireStage(id), { params });
  }

  /** Returns the unique id of the first widget of a class in the stage on top. */
  findWidget(classId: string): string | undefined {
    return this.#openStages.at(-1)?.findWidget(classId);
  }

  // Messages to the scripts

  announce(uniqueId: string, classId: string, options: object): void {
    this.#send({ uniqueId, message: 'initialized', classId, isFrontstageControl: false, options });
  }

  openControl(control: OpenedControl): void {
    const options = this.#optionSources.get(control.classId)?.(control) ?? control.options;
    this.#send({ message: 'opened', ...control, options });
  }

  notify<Name extends keyof Notifications>(
    uniqueId: string,
    notification: Name,
    ...[notificationArgs]: NotificationData<Name>
  ): void {
    this.#send({ uniqueId, message: 'notification', notification, notificationArgs });
  }

  #send(message: object): void {
    this.host.send('PyxClientFx.Message.IConfigurable', message);
  }

  // Requests of the scripts

  #receive(request: ControlRequest): unknown {
    const delay = this.delays.get(request.requestId);
    if (delay === undefined) return this.#dispatch(request);
    return new Promise((resolve) => this.host.clock.schedule(delay, () => resolve(null))).then(() =>
      this.#dispatch(request),
    );
  }

  #dispatch(request: ControlRequest): unknown {
    const handler = this.#handlers.get(request.requestId);
    if (!handler || this.refused.has(request.requestId)) throw new Error(`"${request.requestId}" is refused`);
    return handler(request as never);
  }

  #ownHandlers(): RequestHandlers {
    const zones = (request: ControlRequest) => this.#stageOf(request).zones;
    return {
      openFrontstage: (request) => this.#openStage(this.#requireStage(request.frontstageId), request),
      open: (request) => this.#open(request),
      close: (request) => this.#close(request),
      minimize: (request) => this.#stageOf(request).minimize(),
      restore: (request) => this.#stageOf(request).restore(),
      setActiveContent: (request) => this.#stageOf(request).setActiveContent(request),
      ChangeState: (request) => this.#changeState(request),
      mergeZones: (request) => zones(request).merge(request),
      addZoneToMerge: (request) => zones(request).addToMerge(request),
      removeZoneFromMerge: (request) => zones(request).removeFromMerge(request),
      unmergeZones: (request) => zones(request).unmerge(request),
      viewportCreated: ({ handle }) => this.host.viewing.viewports.markAsContent(handle),
      uiDestroyed: () => {
        this.#openStages.length = 0;
      },
    };
  }

  /**
   * The last zoom kept clear of a popup. Once the scripts have closed that, or the widget in it, there is more room for
   * the model.
   */
  #changeState(request: ControlRequest<'ChangeState'>): void {
    const stage = this.#stageOf(request);
    const isClosing = request.NewState === 'minimized' || request.NewState === 'off';
    const closesPopup = isClosing && stage.isInPopup(request.uniqueId ?? '');
    stage.changeState(request);
    if (closesPopup) this.host.clock.schedule(ROOM_SHARING, () => this.host.viewing.viewports.activeView?.refit());
  }

  #open(request: ControlRequest<'open'>): void {
    const { uniqueId = '' } = request;
    const layout = this.configuration.layouts.find((candidate) => layoutId(candidate) === uniqueId);
    if (layout) this.#openLayout(layout);
    else if (uniqueId === BACKSTAGE_ID) this.#backstage?.setOpen(true);
    else {
      const stage = this.#stageOf(request);
      if (stage.uniqueId === uniqueId) this.#openStage(stage, request);
      else stage.setPanelOpen(uniqueId, true);
    }
  }

  #close(request: ControlRequest): void {
    const { uniqueId = '' } = request;
    if (uniqueId === BACKSTAGE_ID) {
      this.#backstage?.setOpen(false);
      return;
    }
    const stage = this.#stageOf(request);
    if (stage.uniqueId === uniqueId) this.#closeStage(stage);
    else stage.setPanelOpen(uniqueId, false);
  }

  // Stages

  #openStage(stage: Stage, { params, closeBackstage, openMode }: OpenStageOptions): void {
    this.stageOpening.emit(stage.id);
    if (stage.configuration.needsModel && !this.host.engine.source) throw new Error(`"${stage.id}" needs a model`);
    if (closeBackstage) this.#backstage?.setOpen(false);
    this.#taskManagers.closePages(stage);
    const top = this.#openStages.at(-1);
    if (stage === top) {
      stage.notify('activated');
      return;
    }
    if (this.#openStages.includes(stage)) this.#closeDownTo(stage);
    else this.#replace(stage, params, openMode);
  }

  /** A modal stage opens over the others; the only stage it can replace is another modal one. */
  #replace(stage: Stage, params: unknown, openMode?: string): void {
    const top = this.#openStages.slice(-1);
    const replaced = stage.isModal ? top.filter((s) => s.isModal && openMode !== 'Push') : [...this.#openStages];
    const isReturning = this.#leadsBackTo(stage);
    const info = {
      replacedByFrontstage: { id: stage.id, controls: stage.controlIds },
      replaceMode: isReturning ? 'pop' : 'push',
    };
    for (const closing of replaced.reverse()) {
      this.#openStages.pop();
      closing.notify('closed', info);
      if (isReturning) closing.forgetOpenedWidgets(stage);
    }
    if (stage.isTemporary && !isReturning) stage.previous = replaced.find((s) => !s.isModal) ?? null;
    this.#openStages.push(stage);
    if (!stage.isModal) this.zonesRoom.forgetDrawers();
    stage.notify('opening', params ?? null);
    // Not earlier: if the stage below stays open, it would adopt the layout.
    this.#useLayoutOf(stage);
    stage.open();
    // Not at once: the scripts close all popups while they prepare the stage.
    if (isReturning) this.host.clock.schedule(0, () => this.#openStages.at(-1) === stage && stage.zones.reopenPopup());
    this.#backstage?.onStageOpened();
    stage.keepContentsAt(usedPositions(this.#activeLayout));
  }

  /** Whether closing the open stages would lead to this one. A modal stage leads back to the one that it covers. */
  #leadsBackTo(stage: Stage): boolean {
    const covered = this.#openStages.filter(({ isModal }) => !isModal).at(-1);
    for (let s = covered?.previous; s; s = s.previous) if (s === stage) return true;
    return false;
  }

  /** A temporary stage leads back to the one before; a modal one uncovers what lies under it. */
  #closeStage(stage: Stage): void {
    if (!this.#openStages.includes(stage)) return;
    this.#closeDownTo(stage);
    if (stage.isTemporary && stage.previous) {
      this.#replace(stage.previous, null);
      return;
    }
    this.#openStages.pop();
    stage.notify('closed', {});
    this.#uncover();
  }

  /** Closes the modal stages over a stage. */
  #closeDownTo(stage: Stage): void {
    if (this.#openStages.at(-1) === stage) return;
    while (this.#openStages.at(-1) !== stage) this.#openStages.pop()!.notify('closed', {});
    this.#uncover();
  }

  #uncover(): void {
    const top = this.#openStages.at(-1);
    if (!top) return;
    top.notify('activated');
    this.#useLayoutOf(top);
  }

  #requireStage(id: string): Stage {
    const stage = this.#stages.get(id);
    if (!stage) throw new Error(`There is no stage "${id}"`);
    return stage;
  }

  /** Returns the stage that sent the request, or that the sender belongs to. */
  #stageOf({ uniqueId = '' }: ControlRequest): Stage {
    const stage = [...this.#stages.values()].find((s) => s.uniqueId === uniqueId || s.has(uniqueId));
    if (!stage) throw new Error(`No stage contains "${uniqueId}"`);
    return stage;
  }

  // Content layouts

  /** The user chose a layout for the stage on top. */
  #openLayout(layout: LayoutConfiguration): void {
    const stage = this.#openStages.at(-1);
    const positions = usedPositions(layout);
    stage?.prepareForLayout(Math.max(...positions));
    this.#activateLayout(layout);
    stage?.keepContentsAt(positions);
    if (stage) stage.layoutId = layout.id;
  }

  #useLayoutOf(stage: Stage): void {
    const { layouts } = this.configuration;
    const layout = layouts.find(({ id }) => id === stage.layoutId) ?? layouts[0];
    if (layout && layout !== this.#activeLayout) this.#activateLayout(layout);
  }

  /** The scripts forget the active layout whenever one closes, so the old one closes first. */
  #activateLayout(layout: LayoutConfiguration): void {
    if (this.#activeLayout) this.notify(layoutId(this.#activeLayout), 'closed');
    this.#activeLayout = layout;
    this.notify(layoutId(layout), 'opened');
  }
}

function layoutId({ id }: LayoutConfiguration): string {
  return `layouts/${id}`;
}

function usedPositions(layout: LayoutConfiguration | null): Set<number> {
  return new Set(layout?.rootSplit ? positionsIn(layout.rootSplit) : [0]);
}

function positionsIn(split: SplitDescription): number[] {
  const side = (inner?: SplitDescription, index?: number) => (inner ? positionsIn(inner) : (index ?? []));
  return split.splitType === 'Horizontal'
    ? [side(split.topSplit, split.topIndex), side(split.bottomSplit, split.bottomIndex)].flat()
    : [side(split.leftSplit, split.leftIndex), side(split.rightSplit, split.rightIndex)].flat();
}
