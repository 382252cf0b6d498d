import type { AttachmentReport } from '../../../src/forms/messages';
import { formPictures } from '../../assets/forms/formPictures';
import type { Bridge } from '../../bridge/Bridge';
import type { Clock } from '../../bridge/Clock';
import { answerRegistered } from '../../bridge/scripts';
import type { ClassCalls } from '../../platform/ClassCalls';
import type { Dialogs } from '../../platform/dialogs';
import type { Files } from '../../platform/Files';
import type { FormMedia, MediaSource, Selector } from './FormMedia';
import { mediaTexts } from './strings';

const PICTURE_FOLDER = '/forms/pictures';

interface Attaching {
  readonly dialogs: Dialogs;
  readonly formMedia: FormMedia;
}

interface MediaHost extends Attaching {
  readonly bridge: Bridge;
  readonly classes: ClassCalls;
  readonly clock: Clock;
  readonly files: Files;
}

/** The files of an image selector, as lists of paths. */
type FileReport = AttachmentReport & { Files: string[]; Thumbnails: string[] };

/** Serves the pictures of form definitions, and the class through which scripts list, add and delete attachments. */
export function serveFormMedia(host: MediaHost): void {
  host.bridge.onWork('LoadImage', ({ FileId, ElementId }) => {
    if (!Object.hasOwn(formPictures, FileId)) throw new Error(`There is no picture "${FileId}"`);
    const FilePath = `${PICTURE_FOLDER}/${FileId}.svg`;
    host.files.set(FilePath, `data:image/svg+xml,${encodeURIComponent(formPictures[FileId])}`);
    return { ElementId, FilePath };
  });

  const request =
    (source?: MediaSource) =>
    async (replyId: number, auid: string | null, elementId: string, isSingleImage: boolean) => {
      const report = toText(await attachAndReport(host, { auid: auid ?? '', elementId, isSingleImage }, source));
      host.clock.schedule(0, () => answerRegistered(replyId, report));
    };

  host.classes.define('com.vantrel.util.FormsCaptureMediaUtils', {
    loadSelector: request(),
    displayFormsGallery: request('gallery'),
    capturePhoto: request('photo'),
    captureVideo: request('video'),
    deleteFile: (path: string) => host.formMedia.delete(path),
  });
}

/**
 * Lets the user add files to an image selector if a source is given, and lists all that it has then. Each request gets a
 * report, also when the user cancels or the storage fails.
 */
export async function attachAndReport(host: Attaching, selector: Selector, source?: MediaSource): Promise<FileReport> {
  if (source) await attach(host, selector, source).catch(showFailure(host, mediaTexts.fileCouldNotBeAttached));
  const files =
    (await host.formMedia.list(selector).catch(showFailure(host, mediaTexts.attachmentsCouldNotBeRead))) ?? [];
  return {
    ElementId: selector.elementId,
    IsSingleImage: selector.isSingleImage,
    NumberOfImages: files.length,
    Files: files.map(({ path }) => path),
    Thumbnails: files.map(({ thumbnailPath }) => thumbnailPath),
  };
}

/** The form in which a report crosses as one text: its lists of paths are JSON arrays without their brackets. */
export function toText(report: FileReport): string {
  const join = (paths: string[]) => JSON.stringify(paths).slice(1, -1);
  return JSON.stringify({ ...report, Files: join(report.Files), Thumbnails: join(report.Thumbnails) });
}

async function attach({ formMedia }: Attaching, selector: Selector, source: MediaSource): Promise<void> {
  const picked = await formMedia.pick(source, selector.isSingleImage);
  if (picked.length > 0) await formMedia.add(selector, picked);
}

/** The scripts have no way to learn of these failures, so the host tells the user itself. */
function showFailure(host: Attaching, title: string): (error: Error) => undefined {
  return (error) => void host.dialogs.notify(title, error.message);
}
