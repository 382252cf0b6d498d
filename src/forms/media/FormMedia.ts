/*
 * Loads and shows a form's pictures and keeps track of the files attached to its image selectors.
 * Requesting a picture, or a new selector's files, raises the builder's count of open requests,
 * and the answer or refusal lowers it again. Reports about attached files arrive through
 * `ImagesSelected`, which updates the selector's label, tells the form's parent about edits and
 * refreshes the window if it belongs to that selector.
 */
import { HorizontalAlignment, VerticalAlignment } from '../../pyxclientfx/core/enums';
import { LOGE } from '../../pyxclientfx/core/log';
import { AbsolutePath } from '../../pyxclientfx/images/paths/AbsolutePath';
import type { MediaActions } from '../controls/attachments/ActionBar';
import type { AttachedFilesWindow } from '../controls/attachments/AttachedFilesWindow';
import { Image } from '../controls/Image';
import { ImageSelector } from '../controls/ImageSelector';
import type { ElementDefinition } from '../definitions';
import type { FormBuilder } from '../FormBuilder';
import { attempt, logRefusal } from '../failures';
import type { FormParent } from '../layout/layoutTypes';
import type { AttachmentReport, ImagePath } from '../messages';
import { isSet, readNumber, textOf } from '../values';
import { AttachmentsPresentation } from './AttachmentsPresentation';
import { MEDIA_ACTIONS, type MediaAction, mediaChannel } from './mediaChannels';

const SELECTOR_TEXT_COLOR = 0xffffffff;

/** The pictures of a form: its images, and its image selectors with their attached files. */
export class FormMedia {
  /** The attachments window that was opened last. It may have been closed. */
  private m_presentation: AttachmentsPresentation | null = null;

  /** The files that each selector had in the last report. */
  private readonly m_knownFiles = new WeakMap<ImageSelector, string>();

  constructor(private readonly m_builder: FormBuilder) {}

  /**
   * Null until a selector has opened the window for the first time. A closed window is still
   * returned, so callers must check its lifetime before using it.
   */
  get Window(): AttachedFilesWindow | null {
    return this.m_presentation?.m_window ?? null;
  }

  BuildImage(definition: ElementDefinition, parent: FormParent): Image {
    const builder = this.m_builder;
    const image = new Image(builder);
    // The request carries the id that `BuildControl` returns, because `DisplayImage` finds the
    // image by the id in the answer.
    const ElementId = builder.BuildControl(image, definition, parent);
    if (!definition.FileId) return image;
    builder.IncrementRequests();
    builder.m_formLifetime.Send('LoadImage', { FileId: definition.FileId, ElementId }).Then(
      (path) => builder.DisplayImage(path),
      (reason) => {
        logRefusal('LoadImage', reason);
        builder.DecrementRequests();
      },
    );
    return image;
  }

  DisplayImage(path: ImagePath | null): void {
    if (path?.ElementId && path.FilePath) {
      const image = this.m_builder.GetElement(path.ElementId);
      if (image instanceof Image) image.SetPath(new AbsolutePath(path.FilePath), {});
      else LOGE(`DisplayImage: the form has no image ${path.ElementId}`);
    }
    // Runs for an empty path or an unknown image too, so that a failed picture does not keep its
    // request open.
    this.m_builder.DecrementRequests();
  }

  BuildImageSelector(definition: ElementDefinition, parent: FormParent): ImageSelector {
    const builder = this.m_builder;
    const selector = new ImageSelector(builder);
    selector.displayLabel = textOf(definition.DisplayLabel);
    selector.isSingleImage = isTrue(definition.IsSingleImage ?? true);
    // Shown until the first report arrives: "Plate" for a single image, "Findings (0)" for a list.
    setLabel(selector, selector.isSingleImage ? undefined : 0);
    const label = selector.GetLabelView();
    label?.SetTextColor(SELECTOR_TEXT_COLOR);
    label?.SetTextAlignment(HorizontalAlignment.Center);
    label?.SetTextVerticalAlignment(VerticalAlignment.Middle);
    builder.BuildControl(selector, definition, parent);

    const channel = mediaChannel();
    // Hiding only takes away the way to open the window. The files are still requested below,
    // wherever the host has a channel.
    if (!channel || isSet(definition.IsReadOnly) || builder.m_isReadOnly) selector.Hide();
    else selector.OnPressGesture = () => this._OnSelectorPressed(selector, parent);
    if (channel) {
      // Counted before the call, so that an answer arriving during it finds its request already
      // counted.
      builder.IncrementRequests();
      attempt(`Files of ${selector.id}`, () => channel.load(builder, selector));
    }
    return selector;
  }

  DisplayImageManager(selector: ImageSelector, parent: FormParent, actions: MediaActions): void {
    // Must come before the new window is built. On Android, closing shows the old window's parent
    // again, which would otherwise undo the hiding done for the new one.
    this.m_presentation?.Close();
    this.m_presentation = new AttachmentsPresentation(this.m_builder, selector, parent, actions, (count) =>
      setLabel(selector, count),
    );
  }

  UploadCallback(selector: ImageSelector, action: MediaAction): void {
    if (this.m_presentation?.IsOpen) this.m_presentation.m_window.m_actionBar.hideMenu();
    mediaChannel()?.add(this.m_builder, selector, action);
  }

  ImagesSelected(answer: AttachmentReport | string | null | undefined): void {
    if (!answer) return;
    attempt('ImagesSelected', () => this._ShowReport(readReport(answer)));
    // A report that names no selector of this form is logged and still counts as answered.
    this.m_builder.DecrementRequests();
  }

  FitWindowToContainer(): void {
    this.m_presentation?.FitToContainer();
  }

  private _OnSelectorPressed(selector: ImageSelector, parent: FormParent): void {
    const builder = this.m_builder;
    const actions = MEDIA_ACTIONS.map(
      (action) => () => builder.UploadCallback(selector, selector.id, selector, action),
    );
    // The window opens before the files are requested, because `_ShowReport` fills the list only
    // of a window that is already open.
    builder.DisplayImageManager(builder, selector, parent, actions);
    mediaChannel()?.load(builder, selector);
  }

  private _ShowReport({ ElementId, IsSingleImage, NumberOfImages, Files, Thumbnails }: Report): void {
    const selector = this.m_builder.GetElement(ElementId);
    if (!(selector instanceof ImageSelector)) {
      LOGE(`ImagesSelected: the form has no image selector ${ElementId}`);
      return;
    }
    // The joined paths serve as one comparable value, so a changed order counts as an edit as
    // well. A rebuilt form has new selectors, whose first report again only sets the starting
    // point.
    const files = Files.join('\n');
    const known = this.m_knownFiles.get(selector);
    this.m_knownFiles.set(selector, files);
    // After the first report, only the user changes them.
    if (known !== undefined && known !== files) this.m_builder.m_parent?.OnFormEdited?.();
    // A list shows its count, such as "Findings (2)". A single image shows the last part of its
    // path, so "/photos/plate.jpg" gives "Plate (plate.jpg)".
    if (!isTrue(IsSingleImage)) setLabel(selector, NumberOfImages);
    else if (readNumber(NumberOfImages) === 0) return;
    else setLabel(selector, Files.at(0)?.split('/').at(-1));
    const presentation = this.m_presentation;
    // A report for another selector must not replace the list that the user is looking at.
    if (presentation?.IsOpen && presentation.m_selector === selector) {
      presentation.m_window.m_fileList.showFiles(Files, Thumbnails);
    }
  }
}

type Report = Omit<AttachmentReport, 'Files' | 'Thumbnails'> & { Files: string[]; Thumbnails: string[] };

/**
 * Brings each form of the report to plain arrays. In a text report `Files` may be
 * `"/a.jpg","/b.jpg"`, which becomes valid JSON once brackets are put around it. In an object
 * report the text `["/a.jpg"]` is parsed as it is, and an array is passed through.
 */
function readReport(answer: AttachmentReport | string): Report {
  const isText = typeof answer === 'string';
  const report: AttachmentReport = isText ? JSON.parse(answer) : answer;
  const readPaths = (paths: string | string[] | undefined): string[] => {
    if (!paths) return [];
    if (Array.isArray(paths)) return paths;
    return JSON.parse(isText ? `[${paths}]` : paths);
  };
  return { ...report, Files: readPaths(report.Files), Thumbnails: readPaths(report.Thumbnails) };
}

/**
 * Accepts the text "true" and whatever reads as the number 1, since the flag comes as a boolean in
 * definitions and as a text in some reports.
 */
function isTrue(flag: unknown): boolean {
  return flag === 'true' || readNumber(flag) === 1;
}

/** The detail is the number of files, or the name of the only one. */
function setLabel(selector: ImageSelector, detail: number | string | undefined): void {
  // Only undefined drops the brackets, so a count of 0 is still shown.
  selector.SetLabel(detail === undefined ? selector.displayLabel : `${selector.displayLabel} (${detail})`);
}
