/*
 * Checks a dialog, two buttons and a distance field by what reaches the screen: positions,
 * colours, opacity and widths. The tests share one started host, which is given time to settle
 * before the dialog's starting position or a field's width is read.
 */
import { expect, test, vi } from 'vitest';
import { rootView } from '../../../test/screen';
import { startClashes } from '../../../test/startClashes';
import { tapText } from '../../../test/visibleTexts';
import { View } from '../../pyxclientfx/views/View';
import { ClashDetectionBasicTextButton } from './ClashDetectionBasicTextButton';
import { ClashDetectionIconToolButton } from './ClashDetectionIconToolButton';
import { ClashDetectionDialog } from './dialogs/ClashDetectionDialog';
import { addDistanceInput } from './formViews';
import { Icons } from './Icons';

const host = await startClashes();

test('a dialog follows its title bar without receiving the drag events, and calls back when it is closed', async () => {
  const content = new View();
  content.SetDimensions(340, 100);
  const onClose = vi.fn();
  const dialog = new ClashDetectionDialog('Title', content, 'Close', [], false, onClose);
  dialog.PresentCentered();
  await host.settle(10);
  const left = dialog.GetLeftPosition();
  const { toolbar } = dialog;
  const consumed = [
    toolbar.HandlePointerDown(20, 20, 1),
    toolbar.HandlePointerLeave(50, 20, 1),
    toolbar.HandlePointerUp(20, 20, 1),
  ];
  // The pointer moves from x = 20 to x = 50, which shifts the dialog by 30. The release reports x
  // = 20 again and must not pull it back.
  expect([consumed, dialog.GetLeftPosition() - left]).toEqual([[true, true, true], 30]);
  tapText(host, 'Close');
  expect([onClose.mock.calls.length, dialog.Lifetime.IsEnded]).toEqual([1, true]);
});

test('a disabled text button turns pale, while a disabled icon button is dimmed', () => {
  const text = new ClashDetectionBasicTextButton();
  const icon = new ClashDetectionIconToolButton(null, Icons.Search, 'Search', true);
  for (const button of [text, icon]) button.SetEnabled(false);
  // The disabled look lies in the colour here, with the opacity still 1. The icon below keeps its
  // opaque black and has its whole view at 0.4 instead.
  expect([text.GetBackgroundColor(), host.nativeOf(text).opacity]).toEqual([0xa6d7f5ff, 1]);
  expect([icon.GetIconView()?.GetColor(), host.nativeOf(icon).opacity]).toEqual([0x000000ff, 0.4]);
});

test('a field for a distance is as wide as the view above it, except for a text that has no room there', async () => {
  const above = rootView().AddView(new View())!;
  above.SetDimensions(44, 24);
  const [field] = addDistanceInput(rootView(), 'Clearance', above, above);
  const widths = [];
  for (const text of ['0.002', '12.34567', '1']) {
    field.SetText(text);
    await host.settle(10);
    widths.push(host.nativeOf(field).frame.width);
  }
  // The long text widens the field to 80, and the short one after it brings the same field back to
  // 44, so the extra width is not kept.
  expect(widths).toEqual([44, 80, 44]);
});
