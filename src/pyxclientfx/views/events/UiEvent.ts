import { type ConstructorOf, findView } from '../../core/shared';
import { VaSharedResource } from '../../core/VaSharedResource';
import type { View } from '../View';

type ChangeCallback = (event: UiEvent) => void;

/**
 * An event on a view that lasts for some time. The view receives the object when the event begins; add a function to
 * `ChangeCallbacks` to track it. To keep the object after the event has ended, increase its reference count.
 */
export class UiEvent extends VaSharedResource {
  /** The kinds of events; an event has the bits of all its kinds. */
  static readonly Type = { Event: 1, Pointer: 2, Mouse: 4, Touch: 8 } as const;
  private static m_constructor: ConstructorOf<UiEvent>;

  /** For handlers to coordinate with each other; the framework doesn't read it. */
  public Handled: boolean;
  /** Whether the host is told that its event was handled; null tells it nothing. */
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

  /** Returns the class that the framework instantiates for events of this kind. */
  static GetConstructor(): ConstructorOf<UiEvent> {
    return Object.hasOwn(this, 'm_constructor') ? this.m_constructor : this;
  }

  /** Makes the framework instantiate a custom class for events of this kind. */
  static SetConstructor(constructor: ConstructorOf<UiEvent>): void {
    this.m_constructor = constructor;
  }

  static CreateEvent(): UiEvent {
    return new (this.GetConstructor())();
  }

  /** The view to which the event belongs, or null once that view is destroyed. */
  get View(): View | null {
    return findView(this.ViewId);
  }

  /** Whether the event is of all the kinds given. */
  IsType(type: number): boolean {
    return (this.Type & type) === type;
  }

  /** Called on each change, before the change callbacks. Replace it on an instance to track that event. */
  OnChange(_event: UiEvent): void {}

  override OnFinalize(): void {
    Reflect.deleteProperty(this, 'OnChange');
    this.ChangeCallbacks = null;
    super.OnFinalize();
  }

  _NotifyChange(): void {
    this.OnChange(this);
    for (const callback of [...(this.ChangeCallbacks ?? [])]) callback.call(this, this);
  }
}
