import type { HorizontalAlignment, VerticalAlignment } from '../../core/enums';
import { ContainerView } from '../../views/ContainerView';
import { ZoneState } from '../enums';
import type { ConfigurableUiWidgetControl } from './ConfigurableUiWidgetControl';
import type { StackZone } from './TabbedStack';
import type { TabbedWidgetStack } from './TabbedWidgetStack';
import type { StackEventListener } from './WidgetStack';

/**
 * The stacks of merged zones, with one section for each member. One of all their widgets is active and visible. The
 * stacks still belong to their zones, which get them back on unmerge.
 */
export class MergedWidgetStack extends ContainerView implements StackEventListener {
  m_owner: StackZone;
  /** The sections, the highest priority first. */
  m_stacks: TabbedWidgetStack[];
  /** The priority of each section. */
  private m_priorities: number[];
  /** Null only when there are no sections. */
  m_activeStack: TabbedWidgetStack | null;

  override _InitFields(): void {
    super._InitFields();
    this.m_stacks = [];
    this.m_priorities = [];
    this.m_activeStack = null;
  }

  constructor(owner: StackZone) {
    super();
    this.m_owner = owner;
    this.SetPlatformTargetId(`${owner.GetPlatformTargetId()}_MergedWidgetStack`);
  }

  /** The remaining sections are children and are destroyed with this view. */
  override OnDestroy(): void {
    for (const stack of this.m_stacks) stack.RemoveStackEventListener(this);
    this.m_stacks = [];
    this.m_priorities = [];
    this.m_activeStack = null;
    super.OnDestroy();
  }

  GetZone(): StackZone {
    return this.m_owner;
  }

  // Sections

  /** Inserts a stack after those of the same or a higher priority, moving it out of its own zone. */
  AddStack(stack: TabbedWidgetStack, priority: number): void {
    const place = this.m_priorities.findIndex((other) => other < priority);
    stack.AddStackEventListener(this);
    this.InsertStackAtIndex(stack, priority, place < 0 ? this.m_stacks.length : place);
    stack.ChangeParent(this);
  }

  public InsertStackAtIndex(stack: TabbedWidgetStack, priority: number, index: number): void {
    this.m_stacks.splice(index, 0, stack);
    this.m_priorities.splice(index, 0, priority);
    this.m_activeStack ??= stack;
  }

  /** Removes a section. It is destroyed unless it was moved to another parent first. */
  RemoveStack(stack: TabbedWidgetStack): void {
    const index = this.m_stacks.indexOf(stack);
    if (index < 0) return;
    stack.RemoveStackEventListener(this);
    this.m_stacks.splice(index, 1);
    this.m_priorities.splice(index, 1);
    this.RemoveView(stack);
    if (!stack.__destroyed) stack.ApplyLastContentDimensions();
    if (stack === this.m_activeStack) this.m_activeStack = this.m_stacks[0] ?? null;
  }

  GetSectionCount(): number {
    return this.m_stacks.length;
  }
  public GetStackAtIndex(index: number): TabbedWidgetStack | null {
    return this.m_stacks[index] ?? null;
  }
  GetActiveStack(): TabbedWidgetStack | null {
    return this.m_activeStack;
  }
  GetActiveStackIndex(): number | null {
    return this.m_activeStack ? this.m_stacks.indexOf(this.m_activeStack) : null;
  }
  /** Changes only the active section, not the state of its widgets. */
  _ChangeActiveStack(stack: TabbedWidgetStack): void {
    this.m_activeStack = stack;
  }

  // Widgets

  /** Returns null for an unknown section. A zone that is off shows no widgets. */
  GetWidgetCount(section: number): number | null {
    const stack = this.GetStackAtIndex(section);
    if (!stack) return null;
    return stack.GetZone().GetCurrentState() === ZoneState.Off ? 0 : stack.GetWidgetCount(0);
  }
  GetWidgetAtIndex(section: number, index: number): ConfigurableUiWidgetControl | null {
    return this.GetStackAtIndex(section)?.GetWidgetAtIndex(0, index) ?? null;
  }
  IsEmpty(): boolean {
    return this.m_stacks.every((stack) => stack.IsEmpty());
  }
  HasHiddenWidgets(): boolean {
    return this.m_stacks.some((stack) => stack.HasHiddenWidgets());
  }
  ContainsWidget(widget: ConfigurableUiWidgetControl): boolean {
    return this.m_stacks.some((stack) => stack.ContainsWidget(widget));
  }
  GetActiveWidget(): ConfigurableUiWidgetControl | null {
    return this.m_activeStack?.GetActiveWidget() ?? null;
  }
  IsWidgetActive(widget: ConfigurableUiWidgetControl): boolean {
    return this.GetActiveWidget() === widget;
  }
  IsActiveWidgetFreeform(): boolean {
    return this.GetActiveWidget()?.IsFreeform() ?? false;
  }

  /** Makes a widget the only visible one, and returns whether one of the sections contains it. */
  ChangeActiveWidget(widget: ConfigurableUiWidgetControl | null): boolean {
    const owner = widget && this.m_stacks.find((stack) => stack.ContainsWidget(widget));
    for (const stack of [...this.m_stacks]) {
      if (stack !== owner) stack.GetActiveWidget()?.Hide();
    }
    if (!owner) return false;
    this.m_activeStack = owner;
    return owner.ChangeActiveWidget(widget, true);
  }

  // Events from the sections

  /** An empty active section is replaced by one with widgets. A widget selected in an inactive section stays hidden. */
  OnSelectWidget(widget: ConfigurableUiWidgetControl | null): boolean {
    const active = this.GetActiveWidget();
    if (widget && widget !== active) widget.Hide();
    if (!widget && !active) this.ChangeActiveWidget(this._GetNextWidget());
    return true;
  }

  /** Widgets that were added while another section was active have never been active. */
  private _GetNextWidget(): ConfigurableUiWidgetControl | null {
    const next = this.m_stacks.find((stack) => stack.GetActiveWidget()) ?? this.m_stacks.find((s) => !s.IsEmpty());
    return next?.GetActiveWidget() ?? next?.GetWidgetAtIndex(0, 0) ?? null;
  }

  OnAddWidget(widget: ConfigurableUiWidgetControl): boolean {
    if (!this.m_activeStack || this.m_activeStack.IsEmpty()) this.ChangeActiveWidget(widget);
    return false;
  }

  OnRemoveWidget(_widget: ConfigurableUiWidgetControl): boolean {
    return false;
  }

  _OnZoneStateChanged(_zone: StackZone, _x: number | null, _y: number | null): boolean {
    return false;
  }

  // Size and place are those of the active section

  GetRequestedWidth(state: ZoneState): number {
    return this.m_activeStack?.GetRequestedWidth(state) ?? 0;
  }
  GetRequestedHeight(state: ZoneState): number {
    return this.m_activeStack?.GetRequestedHeight(state) ?? 0;
  }
  GetHorizontalAlignment(): HorizontalAlignment | null {
    return this.m_activeStack?.GetHorizontalAlignment() ?? null;
  }
  GetVerticalAlignment(): VerticalAlignment | null {
    return this.m_activeStack?.GetVerticalAlignment() ?? null;
  }
  GetHorizontalAdjustment(): number {
    return this.m_activeStack?.GetHorizontalAdjustment() ?? 0;
  }
  GetVerticalAdjustment(): number {
    return this.m_activeStack?.GetVerticalAdjustment() ?? 0;
  }
  SetHorizontalAlignment(alignment: HorizontalAlignment, adjustment = 0): void {
    this.m_activeStack?.SetHorizontalAlignment(alignment, adjustment);
  }
  SetVerticalAlignment(alignment: VerticalAlignment, adjustment = 0): void {
    this.m_activeStack?.SetVerticalAlignment(alignment, adjustment);
  }
  SetContentHeight(height: number): void {
    this.SetHeight(this.m_activeStack?.SetContentHeight(height) ?? height);
  }
  SetContentWidth(width: number): void {
    this.SetWidth(this.m_activeStack?.SetContentWidth(width) ?? width);
  }
}
