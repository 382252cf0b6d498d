export type Motion = 'orbiting' | 'panning' | 'zooming' | 'walking';

/**
 * Runs in the app's page: moves the mouse as often as a real one does, however long the frames take, and returns the time of
 * the last move. Walking holds a joystick instead.
 */
export async function playMotion(motion: Motion): Promise<number> {
  const LEAST_FRAMES = 6;
  const LEAST_TIME = 400;
  const TIME_BETWEEN_MOVES = 16;
  const joystick = { x: 152, y: innerHeight - 154 };
  const start = motion === 'walking' ? joystick : { x: innerWidth / 2, y: innerHeight / 2 };
  const button = motion === 'panning' ? 1 : 0;
  const frames: unknown[] = Reflect.get(globalThis, 'recordedFrames');
  const dispatch = (event: Event) => document.body.dispatchEvent(event);
  const point = (type: string, x: number, y: number) =>
    dispatch(new PointerEvent(type, { clientX: x, clientY: y, button, pointerType: 'mouse', bubbles: true }));
  const swing = (step: number) =>
    point('pointermove', start.x + 100 * Math.sin(step / 15), start.y + 30 * Math.sin(step / 10));
  const moves: Record<Motion, (step: number) => void> = {
    orbiting: swing,
    panning: swing,
    zooming(step) {
      const deltaY = step % 40 < 20 ? -20 : 20;
      dispatch(
        new WheelEvent('wheel', { clientX: start.x, clientY: start.y, deltaY, bubbles: true, cancelable: true }),
      );
    },
    walking: (step) => point('pointermove', start.x, start.y - 40 - (step % 2)),
  };

  if (motion !== 'zooming') point('pointerdown', start.x, start.y);
  const startTime = performance.now();
  let lastMove = startTime;
  for (let i = 1; frames.length < LEAST_FRAMES || lastMove - startTime < LEAST_TIME; i++) {
    await new Promise((resolve) => setTimeout(resolve, TIME_BETWEEN_MOVES));
    lastMove = performance.now();
    moves[motion](i);
  }
  if (motion !== 'zooming') point('pointerup', start.x, start.y);
  return lastMove;
}
