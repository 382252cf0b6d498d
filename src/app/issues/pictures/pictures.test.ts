/*
 * Tests the way from the screenshot or image picker stage through the redline to a saved picture,
 * against a whole app with its host. One host serves all the tests: each starts with the model
 * shown and with empty records of saved paths and sent messages. The tests press buttons by their
 * visible names, drag strokes over the picture, and then check the saved file, the messages or the
 * state of the host.
 */
import { afterEach, beforeAll, beforeEach, expect, it, vi } from 'vitest';
import { Files } from '../../../../host/platform/Files';
import { Attachments } from '../../../../host/services/pictures/Attachments';
import { appUser } from '../../../../test/appUser';
import { RED } from '../../../../test/features/openViewport';
import { showModel } from '../../../../test/features/showModel';
import { type AppHost, startApp } from '../../../../test/startApp';
import { getManager } from '../../../pyxclientfx/configurableui/getManager';
import { sendRequest } from '../../../pyxclientfx/core/bridge/send';
import { PyxClientFx } from '../../../pyxclientfx/core/facade/PyxClientFx';
import { uiContext } from '../../../yarrowui/core/uiContext';
import { SelectionSetManager } from '../../selection/SelectionSetManager';
import { RedlineControlPane } from './RedlineControlPane';
import { requestPhoto } from './requestPhoto';

const CAPTURE = 'Take a screenshot of this view';
const SAVE = 'Attach this picture';
const BACK = 'Back to the previous screen';

let host: AppHost;
let user: ReturnType<typeof appUser>;
let saved: string[];

const sent = (type: string) => host.sent.filter((message) => message.type === type);
/**
 * The file holds a data URL; the part after its comma decodes to SVG markup, in which strokes are
 * path elements.
 */
const savedImage = () => atob((host.files.get(saved[0]) as string).split(',')[1]);

async function openStage(id: string): Promise<void> {
  getManager().Frontstage(id)!.Open();
  await host.settle(1000);
}

/** The engine draws the screenshot outside the host's clock. */
async function capture(): Promise<void> {
  await user.press(CAPTURE);
  await vi.waitFor(() => expect(host.redlining.current).not.toBeNull(), 10_000);
  await host.settle(1000);
}

beforeAll(() => {
  host = startApp({ width: 1200, height: 800 });
  user = appUser(host);
  // The handler is added once for all tests. It reads the variable at the time of each message, so
  // it fills the fresh array that beforeEach assigns.
  PyxClientFx.Messages.AddHandlerFunction('Tessivane.Method.SaveRedline', (message) => {
    saved.push(message.GetData()!);
  });
});

beforeEach(async () => {
  await showModel(host);
  saved = [];
  // Emptied in place after the model is shown, so that the counts cover only messages that the
  // test itself causes.
  host.sent.length = 0;
});

afterEach(() => {
  vi.restoreAllMocks();
});

it('saves the strokes into a screenshot once, and leaves the camera alone', async () => {
  await openStage('screenshot');
  await capture();
  const { camera } = host.viewing.viewports.requireView().state;
  // The drag starts in the middle of the 1200 by 800 window, which is 180, 180 in the picture. Its
  // 200 pixels become 200 * 360 / 800 = 90, so the line ends at 270.
  host.input.drag({ x: 600, y: 400 }, 200, 0);
  host.input.drag({ x: 600, y: 600 }, 100, 0);
  await user.press('Remove the last stroke');

  const pane = getManager().Frontstage()!.GetControl('redlineControlPane') as RedlineControlPane;
  // Direct calls bypass the disabled button, so the m_isRequested guard alone has to stop the
  // second save.
  pane.OnSaveRedline();
  pane.OnSaveRedline();
  await openStage('3dModel');

  expect(saved).toHaveLength(1);
  // The square picture of 360 pixels fills the height of 800.
  expect(savedImage().match(/<path d=".*?"/g)).toEqual([expect.stringMatching(/M180 180L.*270 180"$/)]);
  expect(host.viewing.viewports.requireView().state.camera).toEqual(camera);
  expect([host.redlining.current, host.viewing.tools.active?.id]).toEqual([null, 'Select']);
});

it('takes another screenshot after going back, and runs the initiator once', async () => {
  await openStage('screenshot');
  await capture();
  const initiator = vi.fn();
  RedlineControlPane.InitiatorAction = initiator;
  await user.press(BACK);
  // Leaving the redline has destroyed its pane, which ran the initiator and reset it to null. The
  // second redline therefore finds none to run.
  expect(host.redlining.current).toBeNull();

  await capture();
  // The first press returns to the screenshot stage and the second to the model.
  await user.press(BACK, BACK);

  expect([sent('Tessivane.Method.CreateRedline').length, initiator.mock.calls.length]).toEqual([2, 1]);
  expect([host.ui.topStageId, saved]).toEqual(['3dModel', []]);
});

it('selects the element that a script has named once the user leaves the redline', async () => {
  const { selection, model } = host.viewing.requireScene();
  SelectionSetManager.s_lastSelectedElementId = model.ids[RED];
  await openStage('screenshot');
  await capture();
  await user.press(BACK, BACK);
  // The id is static and would otherwise make later tests select this element again.
  SelectionSetManager.s_lastSelectedElementId = '';
  expect([...selection.elements]).toEqual([RED]);
});

it('keeps the strokes and allows another try when saving fails', async () => {
  await openStage('screenshot');
  await capture();
  host.input.drag({ x: 600, y: 400 }, 200, 0);
  // Only the first encoding fails, so the second press of the save button can succeed with the
  // same strokes.
  vi.spyOn(host.redlining, 'encode').mockRejectedValueOnce(new Error('Out of memory'));

  await user.press(SAVE);
  expect(host.dialogs.topmost?.message).toContain('could not be made');
  await user.press('OK', SAVE);

  expect(savedImage()).toContain('<path');
});

it('tells an iOS user when the host takes no screenshots, and leaves no cover', async () => {
  vi.spyOn(uiContext(), 'IsIosPlatform').mockReturnValue(true);
  await openStage('screenshot');
  await user.press(CAPTURE);
  expect(host.dialogs.topmost?.message).toContain('could not be made');
  await user.press('OK');
  // The button is on offer again because the failure re-armed the pane.
  expect(user.offers(CAPTURE)).toBe(true);
});

it('marks up a picked photo once, however many screens pass it on', async () => {
  const picture = { url: 'data:image/png;base64,AAAA', width: 40, height: 30 };
  vi.spyOn(host.redlining, 'pickPhoto').mockResolvedValue({ name: 'Leak', picture });
  await openStage('imagePicker');

  requestPhoto('selectPhoto');
  await host.settle(1000);
  host.input.drag({ x: 600, y: 400 }, 200, 0);
  // This repeats the request as a second screen would. The stroke drawn before it must still be in
  // the saved picture.
  sendRequest('Tessivane.Method.CreateRedline', { type: 'Gallery' });
  await user.press(SAVE);

  expect(saved).toEqual([expect.stringMatching(/\/Leak\.svg$/)]);
  expect(savedImage()).toMatch(/base64,AAAA.*<path/);
});

it('removes only temporary pictures, and reads kept ones from the storage', async () => {
  const [kept, dropped] = ['kept', 'dropped'].map((name) => host.attachments.add(name, `data:,${name}`));
  host.files.set('/other', 'data:,other');
  await host.attachments.keep([kept]);
  // A path that was not added as an attachment cannot be kept.
  await expect(host.attachments.keep(['/other'])).rejects.toThrow('missing');

  const paths = [kept, dropped, '/other'];
  sendRequest('Tessivane.Method.RemoveTemporaryRedlineImages', {
    redlineImagePaths: paths.map((FileName) => ({ FileName })),
  });
  await host.settle();
  // A new instance with empty files shares only the storage, so what it reads must have been
  // stored there.
  const { files } = new Attachments(host.storage, new Files());

  // Both added pictures leave the files, the kept one included, while the foreign path stays.
  expect(paths.map((path) => host.files.has(path))).toEqual([false, false, true]);
  expect(await files.readStored(kept)).toBe('data:,kept');
  await expect(files.readStored(dropped)).rejects.toThrow('missing');
  // A foreign path gives null at once, not a promise that rejects.
  expect(files.readStored('/other')).toBeNull();
});
