import type { Host } from '../../createHost';
import { aimFinger } from '../../input/aimFinger';
import type { Point } from '../../input/hitTesting';
import type { Pointer } from '../../input/Input';

const BUTTONS = ['primary', 'middle', 'secondary'] as const;
/** Pixels per wheel step, for wheels that count in pixels, lines or pages. */
const WHEEL_STEPS = [1, 16, 400];

/** Forwards mouse, touch, pen and wheel events to the host's views. */
export function feedPointers(host: Host): void {
  const pointerOf = (event: PointerEvent): Pointer => (event.pointerType === 'mouse' ? 'mouse' : event.pointerId);
  const pointOf = (event: MouseEvent) => ({ x: event.clientX, y: event.clientY });
  const timeOf = (event: Event) => host.clock.now - (performance.now() - event.timeStamp);
  const keepsPointers = (event: MouseEvent) => host.input.findViewAt(event.clientX, event.clientY)?.keepsPointers;

  // A finger that was moved onto a small control keeps that shift until it is lifted.
  const shifts = new Map<number, Point>();
  const aimedPointOf = (event: PointerEvent) => {
    const shift = shifts.get(event.pointerId);
    return { x: event.clientX + (shift?.x ?? 0), y: event.clientY + (shift?.y ?? 0) };
  };

  window.addEventListener('pointerdown', (event) => {
    const button = BUTTONS[event.button];
    const takesAnyButton = keepsPointers(event);
    if (button === 'secondary' && !takesAnyButton && !isEditing(event.target)) host.input.secondaryDown(pointOf(event));
    if (!button || (button !== 'primary' && !takesAnyButton)) return;
    host.input.held = { button, isShiftHeld: event.shiftKey, isControlHeld: event.ctrlKey || event.metaKey };
    if (event.pointerType === 'touch') {
      const aim = aimFinger(host.input, pointOf(event));
      shifts.set(event.pointerId, { x: aim.x - event.clientX, y: aim.y - event.clientY });
    }
    host.input.down(aimedPointOf(event), pointerOf(event));
  });
  window.addEventListener('pointermove', (event) =>
    host.input.move(aimedPointOf(event), pointerOf(event), timeOf(event)),
  );
  window.addEventListener('pointerup', (event) => {
    host.input.secondaryUp(pointOf(event));
    host.input.up(aimedPointOf(event), pointerOf(event), timeOf(event));
    shifts.delete(event.pointerId);
  });
  window.addEventListener('pointercancel', (event) => {
    host.input.cancel(pointerOf(event));
    shifts.delete(event.pointerId);
  });
  document.documentElement.addEventListener('mouseleave', () => host.input.leave());
  window.addEventListener(
    'wheel',
    (event) => {
      // Control and the wheel, which is also a pinch on a touchpad, zoom the page unless a view zooms by itself.
      if (event.ctrlKey && !keepsPointers(event)) return;
      const step = WHEEL_STEPS[event.deltaMode];
      if (host.input.wheel(pointOf(event), event.deltaX * step, event.deltaY * step)) event.preventDefault();
    },
    { passive: false },
  );
  window.addEventListener('contextmenu', (event) => {
    if (!isEditing(event.target)) event.preventDefault();
  });
}

/** Whether the element is one that the user types into. */
export function isEditing(target: EventTarget | null): boolean {
  return target instanceof HTMLInputElement || target instanceof HTMLTextAreaElement;
}
