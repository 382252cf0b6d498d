import { readFile } from 'node:fs/promises';
import { createRequire } from 'node:module';
import type { AxeResults } from 'axe-core';
import { enterDemo, openEntirePlant } from './demo';
import { type App, expect, road } from './road';
import { signInAs } from './signInAs';

type Step = Parameters<App['press']> | ((app: App) => Promise<void>);
/** The name of a screen, and what leads there from the one before it. */
type Screen = [name: string, ...Step[]];

const MENU = 'Open the backstage';
/** The product's colours are fixed, whatever the contrast: its blue, its green and the grey hint of its search boxes. */
const FIXED_COLORS = ['#008be1', '#56aa1c', '#8b8b8b'];

const axeSource = readFile(createRequire(import.meta.url).resolve('axe-core/axe.min.js'), 'utf8');

/** Returns the serious faults that a user of a screen reader meets on the screen, each with its element. */
async function findFaults({ page }: App): Promise<string[]> {
  await page.evaluate(await axeSource);
  return page.evaluate(async (fixedColors) => {
    const { axe } = globalThis as unknown as { axe: { run(options: object): Promise<AxeResults> } };
    // The names are made of the visible texts, but the shadow of a text counts as another one.
    const rules = { 'label-content-name-mismatch': { enabled: false } };
    const { violations } = await axe.run({ resultTypes: ['violations'], iframes: false, rules });
    return violations
      .filter(({ impact }) => impact === 'serious' || impact === 'critical')
      .flatMap(({ help, nodes }) => nodes.map(({ html, any }) => ({ help, html, colors: any[0]?.data })))
      .filter(({ colors }) => !fixedColors.some((color) => [colors?.fgColor, colors?.bgColor].includes(color)))
      .map(({ help, html }) => `${help}: ${html.replace(/ style=".*?"/g, '').slice(0, 200)}`);
  }, FIXED_COLORS);
}

/** Returns the buttons that are part of another one, such as of a row. Many screen readers don't reach them there. */
async function findInnerButtons({ page }: App): Promise<string[]> {
  const session = await page.context().newCDPSession(page);
  const { nodes } = await session.send('Accessibility.getFullAXTree');
  await session.detach();
  const nodesById = new Map(nodes.map((node) => [node.nodeId, node]));
  const isInButton = ({ parentId = '' }: (typeof nodes)[number]): boolean => {
    const parent = nodesById.get(parentId);
    return parent !== undefined && (parent.role?.value === 'button' || isInButton(parent));
  };
  const inner = nodes.filter((node) => node.role?.value === 'button' && isInButton(node));
  return inner.map(({ name }) => `Button in a button: ${name?.value}`);
}

async function visit(app: App, screens: Screen[]): Promise<void> {
  for (const [name, ...steps] of screens) {
    for (const step of steps) await (typeof step === 'function' ? step(app) : app.press(...step));
    // A screen gets its roles a moment after it shows.
    const findAll = async () => [...(await findFaults(app)), ...(await findInnerButtons(app))];
    await expect.poll(findAll, { message: name }).toEqual([]);
  }
}

const escape = ({ page }: App) => page.keyboard.press('Escape');
const panel = (name: string): Screen => [name, [name, 'tab']];

const seeSheet = ({ page }: App) => page.getByRole('button', { name: 'Attach this picture' }).waitFor();

const openJobMenu = ({ page }: App) =>
  page.getByRole('listitem').filter({ hasText: 'Entire plant' }).getByRole('button', { name: 'Job menu' }).click();

/** Opens a page from the menu. */
const menuPage = (name: string): Screen => [
  name,
  async (app) => {
    await app.press(MENU);
    await app.text(name).last().click();
    await app.page.getByRole('heading', { name }).first().waitFor();
  },
];

road('the pages around a model have no serious fault for screen readers', async ({ app }) => {
  await app.page.getByRole('button', { name: 'Demo' }).waitFor();
  await visit(app, [
    ['sign-in'],
    ['quick-start guide', ['Demo']],
    ['open page', ['Done']],
    ['sort order', ['Sort']],
    ['menu', escape, [MENU]],
  ]);
  await escape(app);
  await visit(app, ['Settings', 'Help', 'News', 'Community', 'About'].map(menuPage));
});

road('the model and its panels have no serious fault for screen readers', async ({ app }) => {
  await enterDemo(app);
  await openEntirePlant(app);
  await app.see('Select an element');
  await visit(app, [
    ['model'],
    ...['Model browser', 'Categories and models', 'Sections', 'Issues', 'Groups', 'Colour coding'].map(panel),
    ['property picker', ['Create a visualization']],
    ['tool settings', ['Cancel'], ['Tool settings', 'tab']],
    ['toolbar group', ['Measure']],
    ['search', ['Search for elements']],
    ['saved views', ['Cancel'], ['Open the drawer']],
    ['walk', ['Close the drawer'], ['Walk through the model']],
  ]);
});

road('clash jobs, results and rules have no serious fault for screen readers', async ({ app }) => {
  await enterDemo(app);
  await openEntirePlant(app);
  await visit(app, [
    ['clash jobs', ['Find and review clashes']],
    ['clash results', openJobMenu, ['Process'], [/^C-0002 /, 'row']],
    ['job editor', ['Create a clash job']],
    ['categories of a set', ['Add categories to a set']],
    ['rules', ['Close'], ['Edit the rules that suppress clashes']],
    ['new rule', ['New rule']],
  ]);
});

road('projects, forms and collaboration have no serious fault for screen readers', async ({ app }) => {
  await signInAs(app, /Ada/);
  await app.press('Done');
  await visit(app, [['projects', ['Change Project']]]);
  await escape(app);
  await openEntirePlant(app);
  await app.see('Select an element');
  await visit(app, [panel('Issues')]);
  await app.text('Inspection before start-up').click();
  await visit(app, [
    ['inspection form', ['Edit issue']],
    ['comments', ({ press }) => press('Comments', 'tab')],
    ['attachments', ({ press }) => press('Attachments', 'tab')],
    ['redline sheet', ['Add an attachment'], ['Add Screenshot'], ['Take a screenshot of this view'], seeSheet],
    ['collaboration', ['Attach this picture'], ['Cancel'], [/colleague/]],
  ]);
});
