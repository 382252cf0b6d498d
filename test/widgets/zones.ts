import { ConfigurableUiEvent, ZoneState } from '../../src/pyxclientfx/configurableui/enums';
import { getManager } from '../../src/pyxclientfx/configurableui/getManager';
import type { ZonesContainer } from '../../src/pyxclientfx/configurableui/grid/ZonesContainer';
import { setItemManager } from '../../src/pyxclientfx/configurableui/items/itemManager';
import type { LaidOutZone, ZoneContent } from '../../src/pyxclientfx/configurableui/zones/layout/LaidOutZone';
import { UiObject } from '../../src/pyxclientfx/core/UiObject';
import { ContainerView } from '../../src/pyxclientfx/views/ContainerView';

/** Installs a minimal manager that broadcasts events and has the given stage open. */
export function openStage(stage: object | null): void {
  setItemManager(Object.assign(new UiObject(), { Frontstage: () => stage }) as never);
}

export type Size = [width: number, height: number];

/** A widget stack that only requests sizes and records what the layout gives it. */
class PlainStack extends ContainerView implements ZoneContent {
  wanted: Size = [0, 0];
  minimized: Size = [0, 0];
  content: (number | null)[];
  alignment: number[];
  offset: number[];

  override _InitFields(): void {
    super._InitFields();
    this.content = [null, null];
    this.alignment = [];
    this.offset = [0, 0];
  }

  GetRequestedWidth(state: ZoneState): number {
    return (state === ZoneState.Minimized ? this.minimized : this.wanted)[0];
  }
  GetRequestedHeight(state: ZoneState): number {
    return (state === ZoneState.Minimized ? this.minimized : this.wanted)[1];
  }
  SetContentWidth(width: number): void {
    this.content[0] = width;
    this.SetWidth(width);
  }
  SetContentHeight(height: number): void {
    this.content[1] = height;
    this.SetHeight(height);
  }
  SetHorizontalAlignment(alignment: number, offset = 0): void {
    this.alignment[0] = alignment;
    this.offset[0] = offset;
  }
  SetVerticalAlignment(alignment: number, offset = 0): void {
    this.alignment[1] = alignment;
    this.offset[1] = offset;
  }
}

/** A zone that covers one cell and is in whatever state a test puts it. */
export class PlainZone extends ContainerView implements LaidOutZone {
  m_isZone = true as const;
  state = ZoneState.Off;
  allowsMerging = true;
  isMerged = false;
  stack: PlainStack | null = new PlainStack();

  constructor(
    private readonly container: ZonesContainer,
    readonly location: string,
  ) {
    super();
  }

  GetLocation(): string {
    return this.location;
  }
  GetColumnIndex(): number {
    return this.container.GetColumnIndex(this.location);
  }
  GetRowIndex(): number {
    return this.container.GetRowIndex(this.location);
  }
  GetColumnSpan(): number {
    return 1;
  }
  GetRowSpan(): number {
    return 1;
  }
  GetContainer(): ZonesContainer {
    return this.container;
  }
  AllowsMerging(): boolean {
    return this.allowsMerging;
  }
  GetCurrentState(): ZoneState {
    return this.state;
  }
  GetContent(): PlainStack | null {
    return this.stack;
  }
  IsMerged(): boolean {
    return this.isMerged;
  }
  GetParentMergedZone(): unknown {
    return this.GetParent();
  }
  OnMerged(): void {
    this.isMerged = true;
    getManager().BroadcastMessage(ConfigurableUiEvent.ZoneMerged, [this as never]);
  }
}

/** A line of merged zones, the first of them at its top or left end. */
export class PlainMergedZone extends ContainerView implements LaidOutZone {
  m_isMergedZone = true as const;
  state = ZoneState.Off;
  stack = Object.assign(new PlainStack(), { GetActiveStackIndex: () => this.activeIndex });
  activeIndex: number | null = 0;

  constructor(private readonly members: PlainZone[]) {
    super();
  }

  GetChildZones(): PlainZone[] {
    return this.members;
  }
  IsVertical(): boolean {
    return this.members[0].GetColumnIndex() === this.members[1].GetColumnIndex();
  }
  GetColumnIndex(): number {
    return this.members[0].GetColumnIndex();
  }
  GetRowIndex(): number {
    return this.members[0].GetRowIndex();
  }
  GetColumnSpan(): number {
    return this.IsVertical() ? 1 : this.members.length;
  }
  GetRowSpan(): number {
    return this.IsVertical() ? this.members.length : 1;
  }
  GetContainer(): ZonesContainer {
    return this.members[0].GetContainer();
  }
  AllowsMerging(): boolean {
    return true;
  }
  GetCurrentState(): ZoneState {
    return this.state;
  }
  GetContent(): PlainStack {
    return this.stack;
  }
  GetWidgetStack(): PlainStack {
    return this.stack;
  }
}
