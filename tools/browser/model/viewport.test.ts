import { enterDemo } from '../demo';
import { restingPicture, viewOf } from '../restingPicture';
import { type App, expect, middleOf, road } from '../road';

async function openOffice(app: App): Promise<void> {
  await enterDemo(app);
  await app.press(/Office Building/, 'listitem');
  await app.press(/Without Roof/, 'listitem');
}

road(
  'a lost WebGL context comes back, and two viewports have cameras of their own',
  { timeout: 120_000 },
  async ({ app }) => {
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
  },
);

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
