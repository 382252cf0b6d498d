import { UiPointerEvent } from './UiPointerEvent';

const activeEvents: TouchEvent[] = [];

/** A finger on a view. */
export class TouchEvent extends UiPointerEvent {
  constructor() {
    super();
    this.Type |= UiPointerEvent.Type.Touch;
  }

  /** The live touch events, the oldest first. */
  static GetActiveEvents(): TouchEvent[] {
    return activeEvents;
  }
}
