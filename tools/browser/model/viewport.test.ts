import { enterDemo } from '../demo';
import { restingPicture, viewOf } from '../restingPicture';
import { type App, expect, frameOf, middleOf, road } from '../road';

/** What a slow graphics card needs for a picture, in milliseconds. */
const SLOW = 500;
/** How long a view has to rest on such a card before the whole picture follows. */
const REST = 100;

async function openOffice(app: App): Promise<void> {
  await enterDemo(app);
  await app.press(/Office Building/, 'listitem');
  await app.press(/Without Roof/, 'listitem');
}

road('a lost WebGL context comes back, and two viewports have cameras of their own', async ({ app }) => {
  await openOffice(app);
  const before = await restingPicture(app);
  await viewOf(app).evaluate(async (canvas: HTMLCanvasElement) => {
    const next = (type: string) => new Promise((resolve) => canvas.addEventListener(type, () => setTimeout(resolve)));
    const switcher = canvas.getContext('webgl2')!.getExtension('WEBGL_lose_context')!;
    switcher.loseContext();
    await next('webglcontextlost');
    switcher.restoreContext();
    await next('webglcontextrestored');
  });
  expect((await restingPicture(app)).equals(before)).toBe(true);

  await app.press('Split the view');
  await app.press('Two views side by side', 'listitem');
  await app.press('Split the view');
  await app.text('Layout').first().waitFor({ state: 'hidden' });
  await app.page.mouse.move(0, 0);
  const [left, right] = [viewOf(app).nth(0), viewOf(app).nth(1)];
  const rightBefore = await restingPicture(app, undefined, right);
  const leftBefore = await restingPicture(app, undefined, left);
  await app.drag(await middleOf(right), 60, 15);
  await restingPicture(app, rightBefore, right);
  expect((await restingPicture(app, undefined, left)).equals(leftBefore)).toBe(true);
});

road(
  'without WebGL and without storage, a sample opens, the viewport says why it is empty, and the rest works',
  async ({ app }) => {
    await app.page.addInitScript(() => {
      const { getContext } = HTMLCanvasElement.prototype;
      Object.assign(HTMLCanvasElement.prototype, {
        getContext(this: HTMLCanvasElement, kind: string) {
          return kind.startsWith('webgl') ? null : getContext.call(this, kind);
        },
      });
      const deny = () => {
        throw new DOMException('Access is denied', 'SecurityError');
      };
      IDBFactory.prototype.open = deny;
      Object.defineProperty(window, 'localStorage', { get: deny });
    });
    await app.page.reload();
    await openOffice(app);
    await app.see(/WebGL\) are not available/);
    await app.press('Open the menu');
    await app.press('Views and Documents');
    await app.see('Entrance');
    expect(app.errors.splice(0).filter((error) => !error.includes('WebGL'))).toEqual([]);
  },
);

/**
 * Runs in the page before its scripts: the graphics card reports each picture as late as a slow one. From then on `pictures`
 * has an entry for each frame in which the model was drawn.
 */
function slowDown(time: number): void {
  const pictures: { time: number; isWhole: boolean }[] = [];
  const begun = new WeakMap<WebGLSync, number>();
  const context = WebGL2RenderingContext.prototype;
  const { fenceSync, getSyncParameter, drawElements } = context;
  context.fenceSync = function (...args) {
    const sync = fenceSync.apply(this, args)!;
    begun.set(sync, performance.now());
    return sync;
  };
  context.getSyncParameter = function (sync, name) {
    const isLate = performance.now() - begun.get(sync)! < time;
    return isLate ? this.UNSIGNALED : getSyncParameter.call(this, sync, name);
  };
  context.drawElements = function (...args) {
    drawElements.apply(this, args);
    if (!(this.canvas as HTMLCanvasElement).isConnected) return;
    const now = document.timeline.currentTime as number;
    if (pictures.at(-1)?.time !== now) pictures.push({ time: now, isWhole: false });
    // A sketch has no edges.
    if (args[0] === this.LINES) pictures.at(-1)!.isWhole = true;
  };
  Object.assign(globalThis, { pictures });
}

road(
  'a slow graphics card draws the whole model only after a rest, and not again for what tools draw over it',
  async ({ app }) => {
    const { page } = app;
    const takePictures = (): Promise<{ time: number; isWhole: boolean }[]> =>
      page.evaluate(() => Reflect.get(globalThis, 'pictures').splice(0));
    await page.addInitScript(slowDown, SLOW);
    await page.reload();
    await openOffice(app);
    const showsWhole = () =>
      expect.poll(() => page.evaluate(() => Reflect.get(globalThis, 'pictures').at(-1)?.isWhole)).toBe(true);
    await showsWhole();
    const before = await restingPicture(app);
    await takePictures();

    const middle = await middleOf(viewOf(app));
    await app.drag(middle, 60, 15);
    await restingPicture(app, before);
    await showsWhole();
    const moved = await takePictures();
    const whole = moved.findIndex(({ isWhole }) => isWhole);
    expect(moved[whole].time - moved[whole - 1].time).toBeGreaterThan(SLOW + REST);

    await app.press('Measure');
    await app.press(/^(Distance|Measure distances)$/);
    await restingPicture(app);
    await takePictures();
    const marker = page.locator('.viewport circle');
    const places = [];
    for (const x of [0, 40]) {
      await page.mouse.move(middle.x + x, middle.y, { steps: 4 });
      await expect.poll(() => marker.count()).toBe(1);
      places.push((await frameOf(marker)).x);
    }
    expect(places[1]).toBeGreaterThan(places[0]);
    expect(await takePictures()).toEqual([]);
  },
);
