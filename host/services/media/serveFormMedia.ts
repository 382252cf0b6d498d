import type { AttachmentReport } from '../../../src/forms/messages';
import { formPictures } from '../../assets/forms/formPictures';
import type { Bridge } from '../../bridge/Bridge';
import type { Clock } from '../../bridge/Clock';
import { answerRegistered } from '../../bridge/scripts';
import type { ClassCalls } from '../../platform/ClassCalls';
import type { Dialogs } from '../../platform/dialogs';
import type { Files } from '../../platform/Files';
import type { AttachedFile, FormMedia, MediaSource, Selector } from './FormMedia';

const PICTURE_FOLDER = '/forms/pictures';

interface MediaHost {
  readonly bridge: Bridge;
  readonly classes: ClassCalls;
  readonly clock: Clock;
  readonly dialogs: Dialogs;
  readonly files: Files;
  readonly formMedia: FormMedia;
}

/** Serves the pictures of form definitions, and the class through which scripts list, add and delete attachments. */
export function serveFormMedia(host: MediaHost): void {
  const media = host.formMedia;

  host.bridge.onWork('LoadImage', ({ FileId, ElementId }) => {
    if (!Object.hasOwn(formPictures, FileId)) throw new Error(`There is no picture "${FileId}"`);
    const FilePath = `${PICTURE_FOLDER}/${FileId}.svg`;
    host.files.set(FilePath, `data:image/svg+xml,${encodeURIComponent(formPictures[FileId])}`);
    return { ElementId, FilePath };
  });

  /** Every request gets exactly one report, also when the user cancels or the storage fails. */
  const request =
    (source?: MediaSource) =>
    async (replyId: number, auid: string | null, elementId: string, isSingleImage: boolean) => {
      const selector = { auid: auid ?? '', elementId, isSingleImage };
      if (source) await attach(host, selector, source).catch(showFailure(host, 'The file could not be attached'));
      const files = await media.list(selector).catch(showFailure(host, 'The attachments could not be read'));
      const report = JSON.stringify(reportOf(selector, files ?? []));
      host.clock.schedule(0, () => answerRegistered(replyId, report));
    };

  host.classes.define('com.vantrel.util.FormsCaptureMediaUtils', {
    loadSelector: request(),
    displayFormsGallery: request('gallery'),
    capturePhoto: request('photo'),
    captureVideo: request('video'),
    deleteFile: (path: string) => media.delete(path),
  });
}

async function attach({ formMedia }: MediaHost, selector: Selector, source: MediaSource): Promise<void> {
  const picked = await formMedia.pick(source, selector.isSingleImage);
  if (picked.length > 0) await formMedia.add(selector, picked);
}

/** The scripts have no way to learn of these failures, so the host tells the user itself. */
function showFailure(host: MediaHost, title: string): (error: Error) => undefined {
  return (error) => void host.dialogs.notify(title, error.message);
}

/** The lists of paths are JSON arrays without their brackets. */
function reportOf({ elementId, isSingleImage }: Selector, files: AttachedFile[]): AttachmentReport {
  const join = (paths: string[]) => JSON.stringify(paths).slice(1, -1);
  return {
    ElementId: elementId,
    IsSingleImage: isSingleImage,
    NumberOfImages: files.length,
    Files: join(files.map(({ path }) => path)),
    Thumbnails: join(files.map(({ thumbnailPath }) => thumbnailPath)),
  };
}
