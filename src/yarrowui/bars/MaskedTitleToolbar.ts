import { ContainerView } from '../../pyxclientfx/views/ContainerView';
import { CentredTitleToolbar } from './CentredTitleToolbar';
import type { ToolbarArguments, ToolbarLook } from './ToolbarBase';

const TITLE_PADDING = 20;

/** A toolbar whose title, and a mask to the right of it, cover a left row that is too long for the bar. */
export class MaskedTitleToolbar extends CentredTitleToolbar {
  /** Exists only when the constructor was given a title. */
  private readonly rightSideMask?: ContainerView;

  constructor(look: ToolbarLook, ...args: ToolbarArguments) {
    super(look, ...args);
    const title = this.titleLabel;
    title.SetBackgroundColor(look.background);
    title.SetTextPadding(TITLE_PADDING, 0, TITLE_PADDING, 0);
    title.GetWidthFromPlatformTarget();
    if (!title.GetText()) return;
    this.rightSideMask = new ContainerView();
    this.rightSideMask.SetBackgroundColor(look.background);
    this.rightSideMask.AlignLeftToRight(title);
    this.rightSideMask.AlignRightToRight(this);
    this.AddView(this.rightSideMask);
    // Both end up above the button that closes the keyboard on phones.
    this.rightSideMask.SetDisablePointerEvents();
    title.SetDisablePointerEvents();
  }

  protected override _PadTitle(hasRoom: boolean): number {
    const padding = hasRoom ? TITLE_PADDING : 0;
    this.titleLabel.SetTextPadding(padding, 0, padding, 0);
    return 2 * padding;
  }

  protected override _OnTitlePlaced(hasRoom: boolean): void {
    if (!this.rightSideMask) return;
    this.rightSideMask.BringToFront();
    this.titleLabel.BringToFront();
    // The title is centred on the bar, so its empty end reaches into the longer of two rows.
    if (hasRoom) this.leftItemsPane?.BringToFront();
    if (this.rItems?.length) this.rightItemsPane?.BringToFront();
  }
}
