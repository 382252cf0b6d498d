export type Motion = 'orbiting' | 'panning' | 'zooming' | 'walking';

/**
 * Runs in the app's page: moves the mouse once in each frame, and returns the time of the last of these frames. Walking
 * holds a joystick instead.
 */
export async function playMotion(motion: Motion): Promise<number> {
  const LEAST_FRAMES = 6;
  const LEAST_TIME = 400;
  const joystick = { x: 152, y: innerHeight - 154 };
  const start = motion === 'walking' ? joystick : { x: innerWidth / 2, y: innerHeight / 2 };
  const button = motion === 'panning' ? 1 : 0;
  const frames: unknown[] = Reflect.get(globalThis, 'recordedFrames');
  const dispatch = (event: Event) => document.body.dispatchEvent(event);
  const point = (type: string, x: number, y: number) =>
    dispatch(new PointerEvent(type, { clientX: x, clientY: y, button, pointerType: 'mouse', bubbles: true }));
  const moves: Record<Motion, (frame: number) => void> = {
    orbiting: (frame) =>
      point('pointermove', start.x + 100 * Math.sin(frame / 15), start.y + 30 * Math.sin(frame / 10)),
    panning: (frame) => point('pointermove', start.x + 100 * Math.sin(frame / 15), start.y + 30 * Math.sin(frame / 10)),
    zooming(frame) {
      const deltaY = frame % 40 < 20 ? -20 : 20;
      dispatch(
        new WheelEvent('wheel', { clientX: start.x, clientY: start.y, deltaY, bubbles: true, cancelable: true }),
      );
    },
    walking: (frame) => point('pointermove', start.x, start.y - 40 - (frame % 2)),
  };

  if (motion !== 'zooming') point('pointerdown', start.x, start.y);
  const frameTime = () => document.timeline.currentTime as number;
  const startTime = frameTime();
  let lastMove = startTime;
  for (let i = 1; frames.length < LEAST_FRAMES || lastMove - startTime < LEAST_TIME; i++) {
    await new Promise(requestAnimationFrame);
    lastMove = frameTime();
    moves[motion](i);
  }
  if (motion !== 'zooming') point('pointerup', start.x, start.y);
  return lastMove;
}
