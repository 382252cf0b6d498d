/*
 * Builds forms with images and image selectors on a simulated host and checks labels, requests and
 * the attachments window. Unless a test pretends another platform, selectors use the Android
 * route: the host class records each call in `calls`, and `answer` replies through the registered
 * object interface. The log, the sent messages and `calls` are shared by the tests and emptied
 * before each one.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { startForms } from '../../../test/startForms';
import { pretendPlatform } from '../../../test/startLibrary';
import { tapText, visibleTexts } from '../../../test/visibleTexts';
import { shared } from '../../pyxclientfx/core/shared';
import type { FormDefinition } from '../definitions';

const { host, showForm } = startForms();

const size = { Width: 300, Height: 40 };
const selectors: FormDefinition = {
  Form: {
    Controls: [
      { ImageSelector: { ElementId: 'one', DisplayLabel: 'Plate', ...size } },
      {
        ImageSelector: { ElementId: 'many', DisplayLabel: 'Findings', IsSingleImage: false, TopPosition: 50, ...size },
      },
    ],
  },
};
/**
 * Must equal the id in `androidMedia.ts`, or `answer` finds no interface and does nothing.
 */
const REPLY_ID = 1234;
const calls: string[] = [];
const errors = () => host.log.filter(({ level }) => level === 'error').map(({ message }) => message);

function reportOf(ElementId: string, ...paths: string[]) {
  return {
    ElementId,
    IsSingleImage: String(ElementId === 'one'),
    NumberOfImages: paths.length,
    Files: paths,
    Thumbnails: paths,
  };
}

/** Answers as the Android host does. */
function answer(elementId: string, ...paths: string[]): void {
  // Cuts off the outer brackets, so `["/a.jpg","/b.jpg"]` becomes `"/a.jpg","/b.jpg"`, the shape
  // that a text report has.
  const list = JSON.stringify(paths).slice(1, -1);
  const text = JSON.stringify({ ...reportOf(elementId, ...paths), Files: list, Thumbnails: list });
  shared.s_objectInterfaces.get(REPLY_ID)?.(text as never);
}

beforeEach(() => {
  host.log.length = host.sent.length = calls.length = 0;
  // Each call becomes one text joined by commas, with the method name first.
  const record = (name: string) => [name, (...args: unknown[]) => void calls.push([name, ...args].join())];
  host.define(
    'com.vantrel.util.FormsCaptureMediaUtils',
    Object.fromEntries(['loadSelector', 'capturePhoto'].map(record)),
  );
});

afterEach(() => {
  vi.restoreAllMocks();
});

test('every selector gets its answer, and the reply interface goes with the last', async () => {
  await showForm(selectors);
  expect(calls).toEqual(['loadSelector,1234,item,one,true', 'loadSelector,1234,item,many,false']);
  // Answered in the reverse order of the calls, which shows that answers are matched by element id
  // and not by age.
  answer('many', '/a.jpg', '/b.jpg');
  answer('one', '/photos/plate.jpg');
  expect(visibleTexts(host)).toEqual(['Plate (plate.jpg)', 'Findings (2)']);
  expect(shared.s_objectInterfaces.has(REPLY_ID)).toBe(false);
});

test('answers for a replaced or an unloaded form are dropped', async () => {
  const { builder, container } = await showForm(selectors);
  builder.ReturnFormDef(selectors);
  // Two calls for "many" are now pending. This answer goes to the older one, which belongs to the
  // replaced form, so the new label stays at 0. The next answer reaches the new form.
  answer('many', '/old.jpg');
  expect(visibleTexts(host)).toContain('Findings (0)');
  answer('many', '/a.jpg', '/b.jpg');
  expect(visibleTexts(host)).toContain('Findings (2)');
  // Both calls for "one" are still unanswered here, so it is the unloading that removes the
  // interface.
  container.UnloadLoadedViewGroup();
  expect(shared.s_objectInterfaces.has(REPLY_ID)).toBe(false);
});

test("the window lists its own selector's files, adds one, and restores the form when it closes", async () => {
  const { builder, container } = await showForm(selectors);
  const viewCount = host.views.size;
  tapText(host, 'Findings (0)');
  const window = builder.m_ImageSelector!;
  answer('many', '/a.jpg');
  // Changes the label of "one" but must leave the open window's list alone.
  answer('one', '/plate.jpg');
  expect(window.m_fileList.getModels()).toEqual(['/a.jpg']);
  // On Android the form is hidden beneath the window. The width is the tablet share of 0.85,
  // rounded.
  expect([container.IsVisible(), Math.round(window.GetWidth())]).toEqual([false, 870]);

  host.input.tap(host.nativeOf(window.m_actionBar.m_addButton));
  await host.settle();
  tapText(host, 'Take Photo');
  expect(calls.at(-1)).toBe('capturePhoto,1234,item,many,false');
  answer('many', '/a.jpg', '/b.jpg');
  // No report follows the removal. Two files less one leaves one in the window's own list, and
  // closing writes that count into the label.
  window.m_fileList.removeFile('/a.jpg');
  tapText(host, 'Done');
  expect(visibleTexts(host)).toEqual(['Plate (plate.jpg)', 'Findings (1)']);
  // The overlay and the window have both gone, so the number of views is back to what it was
  // before the tap.
  expect(host.views.size).toBe(viewCount);

  tapText(host, 'Findings (1)');
  // Unloading with the window open must end the window and make the container visible again.
  container.UnloadLoadedViewGroup();
  expect([builder.m_ImageSelector?.Lifetime.IsEnded, container.IsVisible()]).toEqual([true, true]);
});

test('a read-only form hides its selectors but asks for their files', async () => {
  await showForm({ ...selectors, IsReadOnly: 'true' });
  expect([visibleTexts(host), calls.length]).toEqual([[], 2]);
});

test('refusals and reports for unknown elements are logged and count as answered', async () => {
  const { builder } = await showForm({ Form: { Controls: { Image: { FileId: 'missing' } } } });
  host.send('ImagesSelected', reportOf('gone', '/a.jpg'));
  host.send('DisplayImage', { ElementId: 'gone', FilePath: '/a.jpg' });
  host.run();
  expect(errors().map((line) => line.split(/\W/)[0])).toEqual(['LoadImage', 'ImagesSelected', 'DisplayImage']);
  // The refused picture adds one request and takes it off again. The two messages that nobody
  // asked for take off one each, which gives -2.
  expect(builder.m_loader.m_openRequests).toBe(-2);
});

test('the iOS host is asked by requests, and the desktop host by messages', async () => {
  pretendPlatform('Ios');
  // An object report with a bracketed text in `Files` and an array in `Thumbnails`, so both ways
  // of reading paths are used.
  host.onWork('ImageSelectorLoad', ({ ElementId }) => ({ ...reportOf(ElementId, '/a.jpg'), Files: '["/a.jpg"]' }));
  host.bridge.acknowledge(['CaptureVideoTapped']);
  const { builder } = await showForm(selectors);
  expect(visibleTexts(host)).toEqual(['Plate (a.jpg)', 'Findings (1)']);
  const selector = builder.GetElement('many') as Parameters<typeof builder.UploadCallback>[2];
  builder.UploadCallback(selector, 'many', selector, 'CaptureVideoTapped');
  // The rectangle reflects the definition of "many", with its top at 50 and a width of 300.
  expect(host.sent.at(-1)?.data).toMatchObject({ ElementId: 'many', ScreenRect: { ScreenY: 50, Width: 300 } });

  vi.restoreAllMocks();
  pretendPlatform('Wpf');
  // The channel is chosen at each call, so the form built for iOS now sends the desktop message.
  builder.UploadCallback(selector, 'many', selector, 'CaptureVideoTapped');
  expect(host.sent.at(-1)).toMatchObject({ type: 'FormBuilder.Message.SelectFiles', data: { auid: 'item' } });
});
