/*
 * Exercises the buttons and the application bar on one simulated host of 400 by 300 that the tests
 * share. The root view is emptied before each test, and a control is then built under it and
 * driven by its own methods or by the host's input. Frames come from the native side, so they are
 * read after host.run(); colours and opacity come straight from the control.
 */
import { beforeEach, describe, expect, it, test } from 'vitest';
import { rootView } from '../../../../../test/screen';
import { startFramework } from '../../../../../test/startFramework';
import { openStage } from '../../../../../test/widgets/zones';
import { shared } from '../../../core/shared';
import { ResourcePath } from '../../../images/paths/ResourcePath';
import { ContainerView } from '../../../views/ContainerView';
import { getManager } from '../../getManager';
import { ApplicationBar } from './ApplicationBar';
import { OkCancelButton } from './OkCancelButton';
import { PageButtonControl } from './PageButtonControl';

const host = startFramework({ width: 400, height: 300 });

const frameOf = (view: { GetId(): number } | null) => host.nativeOf(view!).frame;

beforeEach(() => rootView().RemoveAllViews());

it('counts as loaded for hosts and pages that load its script by path', () => {
  const names = shared as unknown as Record<string, object>;
  expect(names.uilib).toMatchObject({ ApplicationBar, OkCancelButton, PageButtonControl });
  expect(names.ComponentMgr).toHaveProperty('ParametersPane');
  let isLoaded = false;
  // The flag is checked without waiting, so the callback has to run before ExecuteJavaScript
  // returns.
  shared.s_context!.ExecuteJavaScript('js/ComponentMgr.js', () => {
    isLoaded = true;
  });
  expect(isLoaded).toBe(true);
});

describe('a page button', () => {
  function addButton(): PageButtonControl {
    const button = new PageButtonControl();
    button.SetWidth(400);
    button.LeftTopCorner().Align(rootView().LeftTopCorner());
    rootView().AddView(button);
    return button;
  }

  it('has the icon at the left, and the description under the title', () => {
    const button = addButton();
    button.SetButtonIcon(new ResourcePath('model_spatial_48.png'), true);
    // With the description set first, SetToolTip adds the still empty title as its anchor;
    // SetLabel then finds a title that has a parent and only changes its text.
    button.SetToolTip('All models of the plant');
    button.SetLabel('Models');
    host.run();
    expect(frameOf(button.m_icon)).toEqual({ left: 8, top: 8, width: 48, height: 48 });
    // Both texts start at 8 + 48 + 8 = 64 and end 32 before the right edge: 400 - 64 - 32 = 304.
    // The description starts at 8 + 24 + 4 = 36 and keeps 8 free below: 64 - 36 - 8 = 20.
    expect(frameOf(button.m_labelControl)).toEqual({ left: 64, top: 8, width: 304, height: 24 });
    expect(frameOf(button.m_tooltipControl)).toEqual({ left: 64, top: 36, width: 304, height: 20 });
  });

  it('adds nothing for empty texts and paths, and leaves nothing behind', () => {
    const button = addButton();
    button.SetLabel('');
    button.SetButtonIcon(new ResourcePath(''), false);
    expect(button.GetViews()).toEqual([]);
    // Kept in a variable because OnDestroy sets the field to null. The title has no parent here,
    // so the button must destroy it itself.
    const title = button.m_labelControl!;
    rootView().RemoveView(button);
    expect([title.__destroyed, button.m_labelControl]).toEqual([true, null]);
  });

  it('shows its states', () => {
    const button = addButton();
    const look = () => [button.GetBackgroundColor(), button.m_opacity];
    expect(look()).toEqual([0xffffffff, 1]);
    button.SetActive(true);
    expect(look()).toEqual([0x7fceffff, 1]);
    // The button is still active, so the pressed background has to win over the active one.
    host.input.down({ x: 5, y: 5 });
    expect(look()).toEqual([0xcdecffff, 1]);
    host.input.cancel();
    button.SetEnabled(false);
    expect(look()).toEqual([0xffffffff, 0.4]);
  });
});

describe('an application bar', () => {
  test.each([
    ['goes back in the browser', { GoBack: () => true }, 0],
    ['opens the backstage when the browser has no page to go back to', { GoBack: () => false }, 1],
    ['opens the backstage without a browser', undefined, 1],
    ['opens the backstage without a stage', null, 1],
  ])('%s', (_, browser, openings) => {
    // Null stands for no open stage, while undefined gives a stage whose GetControl finds no
    // browser.
    openStage(browser === null ? null : { GetControl: (id: string) => (id === 'browser' ? browser : undefined) });
    let count = 0;
    Object.assign(getManager(), { Backstage: () => ({ Open: () => count++ }) });
    const bar = new ApplicationBar(rootView());
    rootView().AddView(bar);
    bar.SetLabel('Models');
    host.run();
    expect(frameOf(bar)).toEqual({ left: 0, top: 0, width: 400, height: 48 });
    expect(frameOf(bar.m_labelControl)).toEqual({ left: 48, top: 0, width: 352, height: 48 });
    host.input.tap({ x: 24, y: 24 });
    expect(count).toBe(openings);
  });
});

describe('an OK or cancel button', () => {
  it('is as large as its text or icon needs, and is offset by a number of lines', () => {
    const container = new ContainerView();
    container.FitInView(rootView());
    rootView().AddView(container);
    const button = new OkCancelButton(container);
    const size = () => [button.GetWidth(), button.GetHeight()];
    button.SetTextButtonLabel('Cancel');
    // Six characters plus two, at 16 each, make 128; the height is 1.5 lines of 32.
    expect(size()).toEqual([128, 48]);
    button.SetTextButtonLabel('Cancel', 10);
    expect(size()).toEqual([160, 48]);
    button.SetTopLeftCorner(container.LeftTopCorner(), 1, 2);
    host.run();
    expect(frameOf(button)).toMatchObject({ left: 32, top: 64 });

    button.SetIconButton('ok', 20, 16);
    // The side is 20 * 11 / 10 = 22, from the icon's width alone.
    expect([size(), button.GetIconView()!.GetPathObject()!.GetPath()]).toEqual([[22, 22], 'ok.png']);
    button.SetIconButton('cancel.svg', 20, 16);
    expect(button.GetIconView()!.GetPathObject()!.GetPath()).toBe('cancel.svg');
  });

  it('is darker while it is pressed, and not dimmed while it is disabled', () => {
    const button = new OkCancelButton(rootView());
    button.SetTextButtonLabel('OK');
    host.run();
    host.input.down(button);
    expect(button.GetBackgroundColor()).toBe(0x404040ff);
    host.input.up();
    button.SetEnabled(false);
    // _Fill returns false to replace the common style, so the opacity stays 1 where a disabled
    // page button has 0.4.
    expect([button.GetBackgroundColor(), button.m_opacity]).toEqual([0x808080ff, 1]);
  });
});
