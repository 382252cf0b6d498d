/*
 * Runs the drawer layout, the backstage placeholder and the keyboard shift against a simulated
 * host. The host, the manager and the root view are shared by the whole run, so order matters: the
 * first test makes the host create the backstage and leaves it open, and the second closes that
 * same one. The keyboard tests add their fields to the shared root and read the vertical
 * translation of the screen's container.
 */
import { beforeEach, describe, expect, test, vi } from 'vitest';
import { ConfiguredUi } from '../../../../host/ui/ConfiguredUi';
import { rootView } from '../../../../test/screen';
import { startFramework } from '../../../../test/startFramework';
import { shared } from '../../core/shared';
import { TextField } from '../../text/TextField';
import { ContainerView } from '../../views/ContainerView';
import { View } from '../../views/View';
import { IConfigurable, type IConfigurableCreateInfo } from '../items/IConfigurable';
import { ConfigurableUiManager } from './ConfigurableUiManager';

const host = startFramework({ width: 500, height: 1000 });
const manager = ConfigurableUiManager.GetManager();
const ui = new ConfiguredUi(host, { layouts: [], stages: [], backstage: { groups: [] } });

/** A minimal backstage, with only what the drawer needs. */
class Backstage extends IConfigurable {
  calls: string[] = [];
  constructor(createInfo: IConfigurableCreateInfo, options: unknown) {
    super(createInfo, options);
    // Must come last: it puts this object in place of the placeholder, makes it the drawer and
    // runs the waiting calls at once, which already write to `calls`.
    manager._OnBackstageInitialized(this);
  }
  Open(callback: (() => void) | null): void {
    this.calls.push('open');
    callback?.();
    // `AddDrawer` has replaced `Show` on this object, so this opens the drawer, and 'opened' is
    // recorded only when the host reports back.
    this.Show();
  }
  Close(): void {
    this.Hide();
  }
  IsOpenOrOpening = () => this.IsOpen();
  IsOpen(): boolean {
    return this.m_visible;
  }
  Update(): void {}
  GetItem(id: string): void {
    this.calls.push(`item ${id}`);
  }
  ActivateItem(id: string): void {
    this.calls.push(`activate ${id}`);
  }
  _OnOpened(): void {
    this.calls.push('opened');
  }
  _OnClosed(): void {
    this.calls.push('closed');
  }
}
manager.RegisterControl('Backstage', Backstage);

test('a call to the backstage makes the host create it, and runs once it exists', async () => {
  const opened = vi.fn();
  // The refusal clears the manager's request flag but keeps the waiting `Open`. `GetItem`
  // therefore sends a second request, and `ActivateItem` only joins the queue, which makes two
  // requests for three calls.
  ui.refused.add('initializeBackstage');
  manager.Backstage().Open(opened);
  ui.refused.clear();
  manager.Backstage().GetItem('help', () => {});
  manager.Backstage().ActivateItem('about');
  expect([manager.Backstage().IsOpen(), opened.mock.calls.length]).toEqual([false, 0]);

  await host.settle(1000);
  const backstage = manager.Backstage() as Backstage;
  expect(host.sent.flatMap(({ data }) => data.requestId ?? [])).toEqual(['initializeBackstage', 'initializeBackstage']);
  expect(backstage.calls).toEqual(['open', 'item help', 'activate about', 'opened']);
  expect(opened).toHaveBeenCalledOnce();
});

test('the drawer slides in over the content, and a press beside it closes it', async () => {
  const backstage = manager.Backstage() as Backstage;
  const native = host.nativeOf(backstage);
  expect([native.isVisible, native.windowPosition.x, native.frame.height]).toEqual([true, 0, 1000]);
  backstage.calls = [];
  host.input.tap({ x: 450, y: 500 });
  await host.settle(1000);
  // A right edge at 0 means that the closed drawer lies wholly to the left of the window.
  expect([native.isVisible, native.windowPosition.x + native.frame.width]).toEqual([false, 0]);
  expect(backstage.calls).toEqual(['closed']);
});

describe('the keyboard', () => {
  let field: View;
  const shift = () => host.defaultScreen!.container.yTranslation;

  /** A field whose lower edge lies at 900, in a container that begins at 600. */
  beforeEach(() => {
    const form = new ContainerView();
    form.AlignTopToTop(rootView(), 600);
    rootView().AddView(form);
    field = new View();
    field.SetHeight(40);
    field.AlignTopToTop(form, 260);
    field.SetFocusable(true);
    form.AddView(field);
    field.SetFocus();
    host.run();
  });

  // Only reports a change to the framework; the window of the host keeps its size.
  function changeScreen(widthChange: number, heightChange: number): void {
    shared.s_context!.OnAvailableScreenSizeChangeAndroid(widthChange, heightChange);
    host.run();
  }

  test('moves the UI up until the focused field is uncovered, and back down', () => {
    changeScreen(0, -300);
    // 700 of 1000 remain visible and the field ends at 900, so it is 200 too low; the expected
    // shift has 10 more as a gap.
    expect(shift()).toBe(-210);
    changeScreen(0, -350);
    // The second change counts from the full height, not from the first: 900 - 650 + 10 = 260.
    expect(shift()).toBe(-260);
    changeScreen(0, 350);
    expect(shift()).toBe(0);
  });

  test('uncovers a field that still lies below the end of a shrunk UI once that is laid out', async () => {
    const input = new TextField();
    input.AlignTopToTop(rootView(), 860);
    input.SetHeight(40);
    rootView().AddView(input);
    host.keyboard.moveFocus(host.nativeOf(input));
    host.run();
    host.resize(500, 600);
    await host.settle(100);
    // The field is 40 high and keeps the gap of 10 above the new end: 600 - 40 - 10 = 550.
    expect(host.nativeOf(input).windowPosition.y).toBe(550);
    host.resize(500, 1000);
    await host.settle(100);
    expect(shift()).toBe(0);

    host.resize(500, 600);
    host.run();
    // The field moves after the resize but before the UI settles. It then ends at 440, above 600,
    // so a shift based on its old place would be wrong.
    input.AlignTopToTop(rootView(), 400);
    await host.settle(100);
    expect(shift()).toBe(0);
  });

  // The height change of -300 moved the UI in the first keyboard test; together with a change of
  // width it must not.
  test.each([
    ['the device was turned', () => changeScreen(200, -300)],
    ['the field is not covered', () => changeScreen(0, -100)],
    ['the window became lower and the field moved with it', () => host.resize(500, 950)],
  ])('leaves the UI alone when %s', (_why, change) => {
    change();
    host.run();
    expect(shift()).toBe(0);
  });
});
