import { afterAll, describe, expect, test, vi } from 'vitest';
import { ZoneState } from '../../src/pyxclientfx/configurableui/enums';
import { getManager } from '../../src/pyxclientfx/configurableui/getManager';
import type { ConfigurableUiWidgetControl } from '../../src/pyxclientfx/configurableui/widgets/ConfigurableUiWidgetControl';
import { RED } from '../features/openViewport';
import { showModel } from '../features/showModel';
import { findPartlyCovered } from '../findPartlyCovered';
import { Traveller } from '../hostile/Traveller';
import type { AppHost } from '../startApp';

type Step = (user: Traveller, host: AppHost) => unknown;

const MESSAGE = 'The section could not be saved, because a colleague has changed it since you opened the model.';

const SMALLEST_TABLET = 700;

const startTool =
  (ns: string, id: string): Step =>
  (_, { viewing }) =>
    viewing.tools.start(ns, id);

/** What shares the screen of the model. */
const steps: Record<string, Step> = {
  panel: ({ open }) => open('Sections', 'Create a section'),
  async properties({ open, select }) {
    await select(RED);
    await open('Properties', 'Property settings');
  },
  drawer: ({ open }) => open('Open the drawer', 'Save the current view'),
  compare: startTool('TessivaneTools', 'Compare'),
  legend: ({ press }) => press('Earlier'),
  distance: startTool('Tools', 'MeasureDistanceTool'),
  location: startTool('Tools', 'MeasureLocationTool'),
  // On a small one there may be no free place, and a message has to be read. It goes away by itself.
  message(_, { ui, screen }) {
    if (Math.min(screen.width, screen.height) >= SMALLEST_TABLET) ui.notifier.show(MESSAGE);
  },
  mouse: startTool('TessivaneTools', 'ToggleVirtualMouse'),
  values: ({ press }) => press('Enter exact values'),
  section: ({ press }) => press('Create a section', 'Box Section'),
  walk: (_, host) => host.send('Tessivane.FrontStage.Message.StartWalkTool'),
  /** Beside the button of its group, there is a history from then on. */
  async 'folded tool'({ press, sees }) {
    // Where the row of tools is folded too, another button of this name lies over this one.
    if (sees('More') && sees('Fit the model to the view')) await press('More', 'Show or hide the virtual mouse');
  },
  merge: ({ press }) => press('Zone settings', 'Merge the zones', 'Back'),
  split: () => getManager().ContentLayout('TwoHalvesVertical')!.Open(),
};

/** Each is opened step by step, as far as the screen still offers the next one. */
const situations = [
  'panel, properties, message',
  'panel, drawer, message',
  'drawer, panel, distance',
  'compare, legend, message',
  'panel, properties, compare, legend',
  'compare, legend, drawer, distance',
  'distance, location, distance, message',
  'distance, panel, properties, drawer',
  'mouse, distance, values, properties',
  'panel, mouse, distance, values, drawer',
  'panel, section, message',
  'walk, message',
  'split, panel, distance, drawer',
  // The history stays, and the zones stay merged.
  'folded tool',
  'drawer',
  'panel, merge, properties, drawer, message',
];

/** Tests that nothing covers a control in part, on screens of these sizes and after they have been turned. */
export function testModelScreenRoom(host: AppHost, sizes: [width: number, height: number][]): void {
  describe("the model's screen", () => testSituations(host, sizes));
}

function testSituations(host: AppHost, sizes: [width: number, height: number][]): void {
  vi.setConfig({ testTimeout: 60_000 });
  const user = new Traveller(host);

  async function clearScreen(): Promise<void> {
    user.isLost = true;
    await user.findsWayOut();
    host.ui.notifier.show('');
    getManager().ContentLayout('SingleContent')!.Open();
    await showModel(host);
    await user.press('Close the drawer');
    for (const id of ['SectionsWidget', 'PropertiesWidget']) changeZoneOf(id, ZoneState.Minimized);
    await host.settle(1000);
  }

  async function resize(width: number, height: number): Promise<void> {
    host.resize(width, height);
    await host.settle(1000);
  }

  // Other tests of the same app expect the screen as it is at first.
  const { width: usualWidth, height: usualHeight } = host.screen;
  afterAll(async () => {
    await resize(usualWidth, usualHeight);
    await clearScreen();
    changeZoneOf('PropertiesWidget', ZoneState.Open);
    await host.settle(1000);
  });

  test.each(situations)('no control is covered in part: %s', async (situation) => {
    const faults: string[] = [];
    for (const [width, height] of sizes) {
      await resize(width, height);
      await clearScreen();
      // A small screen may not offer the next step any more.
      user.isLost = Math.min(width, height) < SMALLEST_TABLET;
      for (const step of situation.split(', ')) {
        await steps[step](user, host);
        await host.settle(1000);
      }
      // That of a tool that has just started.
      if (user.isLost) host.ui.notifier.show('');
      await host.settle(1000);
      faults.push(...findPartlyCovered(host).map((fault) => `${width} x ${height}: ${fault}`));
      await resize(height, width);
      faults.push(...findPartlyCovered(host).map((fault) => `${width} x ${height}, turned: ${fault}`));
    }
    expect(faults).toEqual([]);
  });
}

function changeZoneOf(widgetId: string, state: ZoneState): void {
  const widget = getManager().Frontstage()!.GetControl(widgetId) as ConfigurableUiWidgetControl;
  widget.GetZone()?.ChangeZoneState(state);
}
