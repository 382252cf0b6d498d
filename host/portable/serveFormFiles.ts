/*
 * Connects the forms' attachment messages to the media services. The iOS handlers fill in the
 * shown form and give the file lists back as JSON text, while the desktop handlers use the
 * selector as it comes and send the lists as they are.
 */
import type {} from '../../src/forms/messages';
import type { Host } from '../createHost';
import type { MediaSource } from '../services/media/FormMedia';
import { attachAndReport, toText } from '../services/media/serveFormMedia';

const IOS_SOURCES = [
  ['ImageSelectorTapped', 'gallery'],
  ['CapturePhotoTapped', 'photo'],
  ['CaptureVideoTapped', 'video'],
] as const;

interface NamedSelector {
  auid?: string;
  ElementId: string;
  IsSingleImage: boolean;
}

/** Serves the messages in which forms on iOS and on the Windows desktop list, add and delete attachments. */
export function serveFormFiles(host: Host): void {
  const report = ({ auid, ElementId, IsSingleImage }: NamedSelector, source?: MediaSource) =>
    attachAndReport(host, { auid: auid ?? '', elementId: ElementId, isSingleImage: IsSingleImage }, source);

  // iOS doesn't name the form.
  const ofShownForm = (selector: NamedSelector) => ({ ...selector, auid: host.forms.shownAuid });
  // Loading names no source and returns the report itself as text, unlike the taps below, which
  // send it in a message of its own.
  host.onWork('ImageSelectorLoad', async (selector) => toText(await report(ofShownForm(selector))));
  for (const [type, source] of IOS_SOURCES) {
    host.onWork(type, async (selector) => {
      const { Files, Thumbnails, ...others } = await report(ofShownForm(selector), source);
      host.send('ImagesSelected', { ...others, Files: JSON.stringify(Files), Thumbnails: JSON.stringify(Thumbnails) });
    });
  }
  host.onWork('DeleteFileTapped', ({ FilePath }) => host.formMedia.delete(FilePath));

  // Builds the handler for one message; without a source, undefined goes on to the report, just as
  // when iOS loads a selector.
  const answer = (source?: MediaSource) => async (selector: NamedSelector) =>
    host.send('ImagesSelected', await report(selector, source));
  host.bridge.onUi('FormBuilder.Message.LoadSelector', answer());
  host.bridge.onUi('FormBuilder.Message.SelectFiles', answer('files'));
  host.bridge.onUi('FormBuilder.Message.DeleteFile', ({ FilePath }) => void host.formMedia.delete(FilePath));
}
