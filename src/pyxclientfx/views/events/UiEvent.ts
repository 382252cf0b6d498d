import { type ConstructorOf, findView } from '../../core/shared';
import { VaSharedResource } from '../../core/VaSharedResource';
import type { View } from '../View';

export type ChangeCallback = (event: UiEvent) => void;

/**
 * Something that happens to a view and goes on for a while. The view gets the object when it begins; whoever wants to
 * follow it adds a function to its `ChangeCallbacks`. To keep an event beyond its end, raise its reference count.
 */
export class UiEvent extends VaSharedResource {
  /** The kinds of events; an event has the bits of all its kinds. */
  static readonly Type = { Event: 1, Pointer: 2, Mouse: 4, Touch: 8 } as const;
  static m_constructor: ConstructorOf<UiEvent>;

  /** For handlers to tell one another; the framework doesn't read it. */
  Handled: boolean;
  /** What the host is told of its event: true or false, or null for no answer. */
  SystemEventHandled: boolean | null;
  SystemEventId: number;
  Type: number;
  State: number;
  PreviousState: number;
  ViewId: number;
  /** Called in order after each change; null once the event is over. */
  ChangeCallbacks: ChangeCallback[] | null;

  constructor() {
    super();
    this.Handled = false;
    this.SystemEventHandled = true;
    this.SystemEventId = -1;
    this.Type = UiEvent.Type.Event;
    this.State = -1;
    this.PreviousState = -1;
    this.ViewId = -1;
    this.ChangeCallbacks = [];
  }

  /** The class of which the framework makes events of this kind. */
  static GetConstructor(): ConstructorOf<UiEvent> {
    return Object.hasOwn(this, 'm_constructor') ? this.m_constructor : this;
  }

  /** Has the framework make events of this kind from a class of the caller's own. */
  static SetConstructor(constructor: ConstructorOf<UiEvent>): void {
    this.m_constructor = constructor;
  }

  static CreateEvent(): UiEvent {
    return new (this.GetConstructor())();
  }

  /** The view to which the event belongs, while it lives. */
  get View(): View | null {
    return findView(this.ViewId);
  }

  /** Whether the event is of all the kinds given. */
  IsType(type: number): boolean {
    return (this.Type & type) === type;
  }

  /** Called on each change, before the change callbacks. Replace it on one event to follow that event. */
  OnChange(_event: UiEvent): void {}

  override OnFinalize(): void {
    Reflect.deleteProperty(this, 'OnChange');
    this.ChangeCallbacks = null;
    super.OnFinalize();
  }

  _TellChange(): void {
    this.OnChange(this);
    for (const callback of [...(this.ChangeCallbacks ?? [])]) callback.call(this, this);
  }
}
