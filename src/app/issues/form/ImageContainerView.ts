/*
 * Shows a picture file inset in a tile and passes presses by pointer and keyboard to one handler,
 * which the page sets along with the file and the selected look.
 */
import { ImageView } from '../../../pyxclientfx/images/ImageView';
import { AbsolutePath } from '../../../pyxclientfx/images/paths/AbsolutePath';
import { ContainerView } from '../../../pyxclientfx/views/ContainerView';
import { setAccessibleName } from '../../../pyxclientfx/views/helpers/setAccessibleName';
import { pressByKeyboard } from '../../../yarrowui/helpers/pressByKeyboard';
import { Theme } from '../../kit/theme/Theme';

const INSET = 8;

/** One picture in the grid of attachments. */
export class ImageContainerView extends ContainerView {
  private readonly markupImage = new ImageView();

  constructor() {
    super();
    this.SetDimensions(224.8, 173.6);
    this.markupImage.FitInView(this, INSET, INSET, INSET, INSET);
    this.RegisterPlatformTargetPressGestureListener();
    // Looks the handler up at each press, because the page replaces it.
    pressByKeyboard(this, () => this.OnPressGesture());
  }

  ShowFile(path: string): void {
    this.markupImage.SetPath(new AbsolutePath(path));
    // Accepts both separators: "a\b/Leak.svg" is announced as "Leak.svg".
    setAccessibleName(this, path.split(/[/\\]/).at(-1) ?? '');
  }

  SetSelectedLook(isSelected: boolean): void {
    // The colour shows as a frame in the inset around the picture.
    this.SetBackgroundColor(isSelected ? Theme.activeForegroundColor : 0x00000000);
  }
}
