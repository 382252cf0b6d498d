import { UiPointerEvent } from './UiPointerEvent';

const activeEvents: MouseEvent[] = [];

/** A mouse that hovers over a view, or a button held down on it. */
export class MouseEvent extends UiPointerEvent {
  static readonly Button = { Left: 0, Middle: 1, Right: 2, Extended1: 3, Extended2: 4 } as const;

  constructor() {
    super();
    this.Type |= UiPointerEvent.Type.Mouse;
  }

  /** The live mouse events, the oldest first. */
  static GetActiveEvents(): MouseEvent[] {
    return activeEvents;
  }
}
