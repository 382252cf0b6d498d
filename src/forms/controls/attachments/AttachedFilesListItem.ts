/*
 * Lays out a row with a thumbnail, a video badge, a file name and a delete button, and fills it
 * for one file at a time. `initialize` must run once before `update`, since it adds and places the
 * child views; `update` may then run again for each file that the row comes to show. Pressing
 * delete first takes the entry out of the owning list and then asks the platform to delete the
 * file itself.
 */
import { Button } from '../../../pyxclientfx/controls/buttons/Button';
import { sendToUiThread, sendWithoutReply } from '../../../pyxclientfx/core/bridge/send';
import { ImageStretchMode } from '../../../pyxclientfx/core/enums';
import { getClass } from '../../../pyxclientfx/core/platform/PlatformInterface';
import { ImageView } from '../../../pyxclientfx/images/ImageView';
import { AbsolutePath } from '../../../pyxclientfx/images/paths/AbsolutePath';
import { ResourcePath } from '../../../pyxclientfx/images/paths/ResourcePath';
import { TextView } from '../../../pyxclientfx/text/TextView';
import { ContainerView } from '../../../pyxclientfx/views/ContainerView';
import { setShown } from '../../../pyxclientfx/views/helpers/setShown';
import { uiContext } from '../../../yarrowui/core/uiContext';
import { formStrings } from '../../strings';
import type { AttachedFilesList } from './AttachedFilesList';

const GAP = 8;
/**
 * At a height of 96, centred in a row of 112, the picture keeps 8 units free above and below, the
 * same as `GAP`.
 */
const THUMBNAIL = { width: 128, height: 96 };
const VIDEO_BADGE = { name: 'video.png', size: 20 };
const NAME_TEXT_SIZE = 16;
const DELETE_BUTTON = { imageName: 'trash_dark.png', imageSize: 32, width: 82, right: 16 };
const DIVIDER_COLOR = 0x000000ff;
/**
 * Lower case is required here, because the extension is lowered before it is compared.
 */
const VIDEO_EXTENSIONS = ['mp4', 'mov'];

/** One row of the list of attached files. The list reuses it for other files. */
export class AttachedFilesListItem extends ContainerView {
  private m_file = '';
  m_thumbnail = '';
  private readonly m_thumbnailImage = new ImageView();
  readonly m_videoBadge = new ImageView();
  readonly m_descriptionText = new TextView();
  readonly m_deleteButton = new Button();
  private readonly m_divider = new ContainerView();

  initialize(): void {
    this._AddThumbnail();
    this._AddName();
    this._AddDeleteButton();
    this.m_divider.SetBackgroundColor(DIVIDER_COLOR);
    this.m_divider.SetHeight(1);
    this.m_divider.LeftBottomCorner().Align(this.LeftBottomCorner());
    // Together with the left corner above, this stretches the line over the full width of the row,
    // so it needs no width of its own.
    this.m_divider.AlignRightToRight(this);
    this.AddView(this.m_divider);
  }

  update(path: string, thumbnailPath: string, list: AttachedFilesList): void {
    this.m_file = path;
    this.m_thumbnail = thumbnailPath;
    // The path '/media/a/clip.MOV' gives the name 'clip.MOV', from which the badge check below
    // takes 'mov'.
    const name = afterLast('/', path);
    this.m_descriptionText.SetText(name);
    // The handler holds the path of this update, so it has to be set anew whenever the row is
    // given another file.
    this.m_deleteButton.OnPressed(() => {
      list.removeFile(path);
      // Uses the captured path and not `m_file`, since removing the entry can make the list fill
      // this row with another file before this line runs.
      requestDeletion(path);
    });
    // A list that becomes empty drops the pictures of its rows.
    this.m_videoBadge.SetPath(new ResourcePath(VIDEO_BADGE.name));
    setShown(this.m_videoBadge, VIDEO_EXTENSIONS.includes(afterLast('.', name).toLowerCase()));
    // An empty thumbnail path sets no picture, which also clears the one left from the file that
    // the row showed before.
    this.m_thumbnailImage.SetPath(thumbnailPath ? new AbsolutePath(thumbnailPath) : null);
    this.Show();
  }

  public getModel(): string {
    return this.m_file;
  }

  private _AddThumbnail(): void {
    const { m_thumbnailImage: image, m_videoBadge: badge } = this;
    image.SetDimensions(THUMBNAIL.width, THUMBNAIL.height);
    image.SetImageStretchMode(ImageStretchMode.Fit);
    image.LeftEdgeMidpoint().Align(this.LeftEdgeMidpoint(), GAP);
    this.AddView(image);

    badge.SetDimensions(VIDEO_BADGE.size, VIDEO_BADGE.size);
    badge.SetImageStretchMode(ImageStretchMode.Fill);
    // The badge is anchored to the picture and not to the row, 8 units in from its lower right
    // corner.
    badge.RightBottomCorner().Align(image.RightBottomCorner(), GAP, false, GAP);
    badge.Hide();
    this.AddView(badge);
  }

  private _AddName(): void {
    const name = this.m_descriptionText;
    name.SetIsMultiline(true);
    name.SetTextSize(NAME_TEXT_SIZE);
    // Keeps a long name clear of the delete button's picture.
    name.SetTextPadding(0, 0, DELETE_BUTTON.width, 0);
    name.LeftTopCorner().Align(this.m_thumbnailImage.RightTopCorner(), GAP);
    // With both corners fixed, the name takes all the space to the right of the thumbnail, and
    // long names wrap within it.
    name.RightBottomCorner().Align(this.RightBottomCorner());
    this.AddView(name);
  }

  private _AddDeleteButton(): void {
    const button = this.m_deleteButton;
    button.SetImage(new ResourcePath(DELETE_BUTTON.imageName), DELETE_BUTTON.imageSize);
    button.SetTooltip(formStrings.Texts.BUTTON_Delete);
    button.SetWidth(DELETE_BUTTON.width);
    button.RightBottomCorner().Align(this.RightBottomCorner(), DELETE_BUTTON.right);
    this.AddView(button);
  }
}

/** Returns the whole text if it has no separator. */
function afterLast(separator: string, text: string): string {
  // Without a match `lastIndexOf` gives -1, so the slice starts at 0 and keeps everything; with
  // one, the separator itself is left out.
  return text.slice(text.lastIndexOf(separator) + 1);
}

/** No host answers this request. */
function requestDeletion(path: string): void {
  // Each platform takes the path in its own way: a static Java call on Android, a message on iOS
  // and on the desktop. If no check matches, nothing is sent.
  if (uiContext().IsAndroidPlatform()) {
    getClass('com.vantrel.util.FormsCaptureMediaUtils').GetStaticFunction('deleteFile', 'java.lang.String').Call(path);
  } else if (uiContext().IsIosPlatform()) {
    sendWithoutReply('DeleteFileTapped', { FilePath: path });
  } else if (uiContext().IsWpfPlatform()) {
    sendToUiThread('FormBuilder.Message.DeleteFile', { FilePath: path });
  }
}
