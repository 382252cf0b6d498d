import { ContainerView } from '../../../pyxclientfx/views/ContainerView';
import { noteClosableView } from '../../../pyxclientfx/views/helpers/closableViews';
import { ActionBar, BAR_HEIGHT, type MediaActions } from './ActionBar';
import { AttachedFilesList } from './AttachedFilesList';

const FRAME_COLOR = 0x000000ff;
const LIST_BACKGROUND = 0xffffffff;

/** Lists the photos and videos of one image selector, and lets the user add and delete them. The builder places it. */
export class AttachedFilesWindow extends ContainerView {
  readonly m_actionBar: ActionBar;
  readonly m_fileList = new AttachedFilesList();

  /** Done and Escape call `close`, which must remove the window. */
  constructor(mediaActions: MediaActions, close: () => void) {
    super();
    this.SetBackgroundColor(FRAME_COLOR);
    this.SetBorderWidth(1);
    this.SetBorderColor(FRAME_COLOR);

    this.m_actionBar = new ActionBar(mediaActions, close);
    this.m_actionBar.LeftTopCorner().Align(this.LeftTopCorner());
    this.m_actionBar.AlignRightToRight(this);
    this.m_actionBar.SetHeight(BAR_HEIGHT);
    this.AddView(this.m_actionBar);

    this.m_fileList.LeftTopCorner().Align(this.m_actionBar.LeftBottomCorner());
    this.m_fileList.RightBottomCorner().Align(this.RightBottomCorner());
    this.m_fileList.SetBackgroundColor(LIST_BACKGROUND);
    this.AddView(this.m_fileList);
    noteClosableView(this, close);
    this.m_actionBar.m_addButton.SetFocus();
  }
}
