export type Motion = 'orbiting' | 'panning' | 'zooming' | 'walking';

/** Runs in the app's page: moves the mouse once in each frame, as fast as the browser grants frames. */
export async function playMotion(motion: Motion): Promise<void> {
  const LEAST_FRAMES = 12;
  const LEAST_TIME = 1000;
  const centre = { x: innerWidth / 2, y: innerHeight / 2 };
  const joystick = { x: 152, y: innerHeight - 154 };
  const isWalking = motion === 'walking';
  const start = isWalking ? joystick : centre;
  const frames = Reflect.get(globalThis, 'recordedFrames') as unknown[];
  const button = motion === 'panning' ? 1 : 0;
  const point = (type: string, x: number, y: number) =>
    document.body.dispatchEvent(
      new PointerEvent(type, { clientX: x, clientY: y, button, pointerType: 'mouse', bubbles: true }),
    );

  if (motion !== 'zooming') point('pointerdown', start.x, start.y);
  const startTime = performance.now();
  for (let i = 0; frames.length < LEAST_FRAMES || performance.now() - startTime < LEAST_TIME; i++) {
    await new Promise(requestAnimationFrame);
    if (motion === 'zooming') {
      const deltaY = i % 40 < 20 ? -20 : 20;
      document.body.dispatchEvent(
        new WheelEvent('wheel', { clientX: centre.x, clientY: centre.y, deltaY, bubbles: true, cancelable: true }),
      );
    } else if (isWalking) point('pointermove', start.x, start.y - 40 + (i % 2));
    else point('pointermove', start.x + 100 * Math.sin(i / 15), start.y + 30 * Math.sin(i / 10));
  }
  if (motion !== 'zooming') point('pointerup', start.x, start.y);
}
