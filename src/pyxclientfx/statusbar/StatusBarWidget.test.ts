/*
 * Runs status bars on a simulated screen of 400 by 700 and checks where fields land, what they
 * show and how their popups behave. Bars are opened through a stage that the helper serves, with
 * fields given by id, and the host settles before positions are read. All cases share one host, so
 * dialogs that live outside the bar are dismissed where they could disturb a later case. The
 * expected numbers follow from the screen size, the field widths and the bar's margins.
 */
import { describe, expect, test, vi } from 'vitest';
import type { StatusBarConfiguration } from '../../../host/ui/statusBars';
import { findViews, frameOf, rootView } from '../../../test/screen';
import { startFramework } from '../../../test/startFramework';
import { tapText, visibleTexts } from '../../../test/visibleTexts';
import { serveStatusBarStage } from '../../../test/widgets/statusBar';
import { WidgetState } from '../configurableui/enums';
import { StatusType } from '../core/enums';
import { Utils } from '../core/Utils';
import { AlertDialog } from '../popups/AlertDialog';
import { GetStandardColor } from '../theming/GetStandardColor';
import { ContainerView } from '../views/ContainerView';
import { View } from '../views/View';
import { IconStatusField } from './fields/IconStatusField';
import { TextStatusField } from './fields/TextStatusField';
import { MessageCenterContainer } from './messagecenter/MessageCenterContainer';
import { MessageCenterDialog } from './messagecenter/MessageCenterDialog';
import type { StatusBarWidget } from './StatusBarWidget';
import { StatusBarLayout, StatusField } from './StatusField';
import { StatusFieldDialog } from './StatusFieldDialog';

/**
 * A field whose width is set by its parameters, 50 by default, and which remembers the last layout
 * it was told. The id "broken" makes it fail while loading.
 */
class SizedField extends StatusField {
  layout?: StatusBarLayout;
  override GetName(): string {
    return 'Sized';
  }
  override OnLoad(params: { fieldId: string; width?: number }): void {
    super.OnLoad(params);
    if (params.fieldId === 'broken') throw new Error('Broken');
    this.SetWidth(params.width ?? 50);
  }
  override OnStatusBarLayoutChanged(layout: StatusBarLayout): void {
    this.layout = layout;
  }
}

/**
 * The positions expected below depend on this size.
 */
const host = startFramework({ width: 400, height: 700 });
const { ui, open } = serveStatusBarStage(host);
ContainerView.RegisterContainerViewConstructor(SizedField, 'Sized');

/** Opens a bar with fields of one class, given as their parameters by id. */
function openFields(StatusFieldName: string, params: Record<string, object | undefined>): Promise<StatusBarWidget> {
  // An id whose value is undefined still gets an item, but one without parameters.
  const items = Object.entries(params).map(([id, StatusFieldParams]) => [
    id,
    { StatusFieldId: id, StatusFieldName, StatusFieldParams },
  ]);
  return open({ fields: Object.keys(params), items: Object.fromEntries(items) });
}

/**
 * Gives the left edges of the shown fields only, after the layout has settled.
 */
async function leftEdges(bar: StatusBarWidget): Promise<number[]> {
  await host.settle();
  const fields = bar.m_statusFieldsContainer.GetViews().filter((field) => field.IsVisible());
  return fields.map((field) => field.GetLeftPosition());
}

describe('the bar', () => {
  test('a footer takes a strip below the zones, and gives it back when it moves into its zone', async () => {
    const bar = await openFields('Sized', { a: {} });
    const zones = bar.CurrentStage!.GetZones()!;
    const [field] = findViews(SizedField, bar);
    // The bar takes 40 of the 700, so the zones keep 660.
    expect([frameOf(bar), zones.GetHeight(), field.layout]).toEqual([[0, 660, 400, 40], 660, StatusBarLayout.Footer]);

    bar.ChangeWidgetState(WidgetState.Open);
    await host.settle();
    // The open bar is as wide as its field of 50 with 16 on either side, and the zones have the
    // full height again.
    expect([bar.GetWidth(), zones.GetHeight(), field.layout]).toEqual([82, 700, StatusBarLayout.Open]);

    bar.ChangeWidgetState(WidgetState.Footer);
    await host.settle();
    expect(frameOf(bar)).toEqual([0, 660, 400, 40]);
  });

  test('fields share the spare width, also after one is hidden or resized', async () => {
    const bar = await openFields('Sized', { a: { width: 100 }, b: {}, c: {} });
    // Between the margins of 16 there are 368. The fields need 200, so each of the two gaps gets
    // 84: 16 + 100 + 84 = 200, and 200 + 50 + 84 = 334.
    expect(await leftEdges(bar)).toEqual([16, 200, 334]);
    // The fields take 200 and the margins 32, which leaves 8 for each gap.
    expect(bar.m_minimumStatusBarWidth).toBe(248);

    ui.notify(bar.GetUniqueId(), 'refreshItemDisplay', [{ StatusFieldId: 'a', isVisible: false }]);
    // With two fields of 50 left, the single gap takes all the spare width, and the last field
    // stays where it was.
    expect(await leftEdges(bar)).toEqual([16, 334]);

    const [firstShown] = findViews(SizedField, bar);
    firstShown.SetWidth(380);
    firstShown.OnSizeChanged();
    // A field of 380 leaves no spare width, so the gap shrinks to its minimum: 16 + 380 + 8 = 404,
    // which lies beyond the screen.
    expect(await leftEdges(bar)).toEqual([16, 404]);
  });

  test("the host gives the tool's prompt the room that is left, and hides what does not fit, as fields grow", async () => {
    // This bar has no items that name a class, so the class is registered under the ids
    // themselves.
    for (const name of ['First', 'Second']) ContainerView.RegisterContainerViewConstructor(SizedField, name);
    const params = { First: { width: 100 }, Second: { width: 100 } };
    // The screen is narrower than the 1000 that the wide set asks for, so the widths come from the
    // narrow one.
    const bar = await open({
      fields: ['First', 'PyxToolPrompt', 'Second'],
      dispensable: ['First'],
      wide: { minScreenWidth: 1000, params: {} },
      narrow: { params },
    } as Partial<StatusBarConfiguration>);
    const [first, prompt, second] = bar.m_statusFieldsContainer.GetViews() as StatusField[];
    // Resizes the last field and returns the width of each field, or false for a hidden one.
    const shownWidths = async (width: number) => {
      second.SetWidth(width);
      second.OnSizeChanged();
      await host.settle();
      return [first, prompt, second].map((field) => field.IsVisible() && field.GetWidth());
    };
    // While the prompt is shown, the three widths add up to 360, so it shrinks from 160 to 110 as
    // the last field grows by 50.
    expect(await shownWidths(100)).toEqual([100, 160, 100]);
    expect(await shownWidths(150)).toEqual([100, 110, 150]);
    // Only 10 would be left for the prompt, so it is hidden. At 300 the other two no longer fit
    // either, and the dispensable one goes as well.
    expect(await shownWidths(250)).toEqual([100, false, 250]);
    expect(await shownWidths(300)).toEqual([false, false, 300]);
    // Going back to the first width shows that hidden fields return.
    expect(await shownWidths(100)).toEqual([100, 160, 100]);
  });

  test('an item without parameters loads, and a field that throws does not take the others with it', async () => {
    const bar = await openFields('Sized', { broken: {}, plain: undefined });
    // The failed field is missing from the bar, and the log names its id.
    expect(findViews(SizedField, bar).map((field) => field.GetFieldId())).toEqual(['plain']);
    expect(host.log.some(({ message }) => message.includes('"broken"'))).toBe(true);
  });
});

test('a popup is sized by its content, stays on the screen, and closes on a press outside', async () => {
  // Takes the second field, which lies at 334 near the right edge, so that a popup centred on it
  // would not fit.
  const [, field] = findViews(SizedField, await openFields('Sized', { a: {}, b: {} }));
  const content = new View();
  content.SetDimensions(200, 100);
  const dialog = new StatusFieldDialog('Title');
  dialog.SetContentView(content);
  dialog.ShowAboveField(field);
  await host.settle();
  // The frame adds 4 on each side of the content of 200.
  expect(dialog.GetWidth()).toBe(208);
  expect(dialog.GetBottomPosition()).toBeCloseTo(652);
  // Centred on the field's middle at 359, the popup would reach 463. It is moved left until 4
  // remain at the screen's edge, while the triangle, 17 wide, stays centred on 359.
  expect(host.nativeOf(dialog).windowPosition.x).toBe(400 - 208 - 4);
  // The triangle still points at the middle of the field.
  expect(host.nativeOf(dialog.GetViews().at(-1)!).windowPosition.x).toBeCloseTo(359 - 17 / 2);

  host.input.tap(rootView());
  await host.settle();
  expect(findViews(StatusFieldDialog)).toEqual([]);
});

describe('text and icon fields', () => {
  test("a text field starts with the tool's prompt, and follows the host and scripts for its own id", async () => {
    host.viewing.tools.prompt = 'First';
    // The field adds this localized text to what it is given, so "All " is shown as "All OK".
    const affix = { l10nNamespace: 'pyxClientControls_msg', l10nSuffixId: 'COMMON_OK' };
    const bar = await openFields('TextStatusField', { PyxToolPrompt: {}, other: affix });
    // The second field has received no text yet, so only the tool's prompt is visible.
    expect(visibleTexts(host, bar)).toEqual(['First']);

    host.viewing.tools.prompt = 'Second';
    // The id limits this text to one field; the other keeps following the tool.
    Utils.OutputPrompt('All ', 'other');
    expect(visibleTexts(host, bar)).toEqual(['Second', 'All OK']);
  });

  test('a field hides itself in the Popup layout even in a hidden bar, and undoes only its own hiding', async () => {
    const bar = await openFields('TextStatusField', { a: { showInPopupState: false }, b: { showInPopupState: false } });
    const [own, hiddenByHost] = findViews(TextStatusField, bar);
    // One field is already hidden before the layout changes, so the field's own hiding has nothing
    // to undo there.
    hiddenByHost.Hide();
    // With the bar hidden, no field is on the screen, so a field that judged by that would wrongly
    // think it had no need to hide.
    bar.Hide();
    bar.InformStatusFieldsOfLayoutChange(StatusBarLayout.Popup);
    bar.Show();
    expect(own.IsVisible()).toBe(false);

    bar.InformStatusFieldsOfLayoutChange(StatusBarLayout.Open);
    // Leaving the Popup layout brings back the field that hid itself, but not the one hidden from
    // outside.
    expect([own.IsVisible(), hiddenByHost.IsVisible()]).toEqual([true, false]);
  });

  test('an icon field shows its text as a label or a tooltip, and takes packed and standard colours', async () => {
    const bar = await openFields('IconStatusField', { a: { showTextAsLabel: true }, b: { defaultIconPath: 'ok.png' } });
    const [labelled, plain] = findViews(IconStatusField, bar);
    host.status.setIcon('a', { info: 'Online', iconPath: 'info.png', iconColorType: 1, iconColor: 0x112233ff });
    // This call brings no icon path, so the field relies on its default one. Its colour is a
    // number in the standard palette, whereas the first field's colour is used as it is.
    host.status.setIcon('b', { info: 'Saved', iconColorType: 2, iconColor: 1 });
    // Only the first field shows its text as a label; the text of the other is found in its
    // tooltip.
    expect(visibleTexts(host, bar)).toEqual(['Online']);
    expect(plain._Describe().tooltip).toBe('Saved');
    expect([labelled.m_icon.GetColor(), plain.m_icon.GetColor()]).toEqual([0x112233ff, GetStandardColor(1)]);
    expect([labelled.GetWidth(), plain.GetWidth()]).toEqual([70, 36]);
  });
});

describe('the message centre', () => {
  // Opens a new bar and taps its button. It returns the field rather than the dialog, because some
  // cases press the button again.
  async function openDialog(): Promise<MessageCenterContainer> {
    const [field] = findViews(MessageCenterContainer, await open({ fields: ['MessageCenter'] }));
    host.input.tap(field.m_messageCenterButton);
    await host.settle();
    return field;
  }

  test('it lists new messages at the top, filters the problems and shows details', async () => {
    const dialog = (await openDialog()).m_messageCenterDialog!;
    const listed = async () => {
      await host.settle();
      // Leaves out the link beside a message with details, so that only the messages are compared.
      return visibleTexts(host, dialog.m_msgContainer).filter((text) => text !== 'Details');
    };
    expect(await listed()).toEqual(['There are no messages']);
    expect(dialog.GetLeftPosition()).toBeGreaterThan(0);

    Utils.OutputMessage('Failed', StatusType.Error, 'The disk is full');
    Utils.OutputMessage('Careful', StatusType.Warning);
    Utils.OutputMessage('Saved', StatusType.OK);
    expect(await listed()).toEqual(['Saved', 'Careful', 'Failed']);

    tapText(host, 'Problems');
    await host.settle();
    // The filter keeps the error, but not the warning.
    expect(await listed()).toEqual(['Failed']);
    // The array starts with the message that came first, although the list shows the newest at the
    // top.
    dialog.CreateDetailLink(dialog.m_msgArray[0]).OnTextClicked();
    expect(visibleTexts(host)).toContain('The disk is full');
    findViews(AlertDialog)[0].Dismiss();
    dialog.Dismiss();
  });

  test('a finger on the grip resizes the dialog, and scrolls the list again afterwards', async () => {
    const dialog = (await openDialog()).m_messageCenterDialog!;
    // Enough messages to make the list longer than its frame, so that it can scroll at all.
    for (let i = 0; i < 20; i++) Utils.OutputMessage(`Message ${i}`, StatusType.Info);
    await host.settle();
    const { width, height } = host.nativeOf(dialog).frame;
    const grip = host.nativeOf(dialog.m_resizeControl!);
    const { x, y } = grip.windowPosition;
    // Starts inside the grip and goes 30 to the right and 40 up, which widens the dialog and makes
    // it lower.
    host.input.drag({ x: x + 10, y: y + 10 }, 30, -40);
    host.run();
    expect(host.nativeOf(dialog).frame).toMatchObject({ width: width + 30, height: height - 40 });
    // The list must not have moved with the grip. The drag after this one shows that scrolling
    // works again.
    expect(dialog.m_msgContainer.GetScrollOffset()).toBe(0);
    host.input.drag(dialog.m_msgContainer, 0, -40);
    expect(dialog.m_msgContainer.GetScrollOffset()).toBeGreaterThan(0);
    dialog.Dismiss();
  });

  test('there is one dialog at a time, and one that is destroyed without a dismissal frees the button', async () => {
    const field = await openDialog();
    const press = async () => {
      host.input.tap(field.m_messageCenterButton);
      await host.settle();
    };
    await press();
    const [dialog, ...others] = findViews(MessageCenterDialog);
    expect(others.length).toBe(0);

    // Removes the dialog from its parent without calling `Dismiss`, so the button's owner has to
    // learn of its end in another way.
    rootView().RemoveView(dialog);
    const query = vi.spyOn(dialog, 'QueryMessages');
    Utils.OutputMessage('Later', StatusType.Info);
    await press();
    // The message sent after the removal and the next press must not reach the old dialog; the
    // press opens a new one instead.
    expect(query).not.toHaveBeenCalled();
    expect(findViews(MessageCenterDialog)).toHaveLength(1);
  });

  test('the dialog outlives its stage, and the button of the next status bar replaces it', async () => {
    const { m_messageCenterDialog: dialog } = await openDialog();
    // The new stage takes the status bar away, but the dialog stays and still receives messages.
    ui.openStage('empty');
    await host.settle();
    expect(findViews(MessageCenterDialog)).toEqual([dialog]);
    Utils.OutputMessage('Later', StatusType.Info);
    await host.settle();
    expect(visibleTexts(host, dialog!)).toContain('Later');

    const { m_messageCenterDialog: next } = await openDialog();
    // Two bars have opened a dialog by now, yet only the newer one is left.
    expect(findViews(MessageCenterDialog)).toEqual([next]);
    expect(next).not.toBe(dialog);
    next!.Dismiss();
  });
});
