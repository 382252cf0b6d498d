import type { View } from '../../../pyxclientfx/views/View';
import { uiContext } from '../../../yarrowui/core/uiContext';
import type { PresentForContextPosition } from '../../../yarrowui/extensions/anchoredPresentation';
import { IconButton } from '../../kit/buttons/IconButton';
import { TextToolButton } from '../../kit/buttons/TextToolButton';
import { Theme } from '../../kit/theme/Theme';
import { AttachmentsPageBase } from '../form/AttachmentsPageBase';
import { requestPhoto } from '../pictures/requestPhoto';

const ANCHOR_INSET = 8;

const IssueUtils = {
  GetImageFromCamera: () => requestPhoto('capturePhoto'),
  GetImageFromGallery: () => requestPhoto('selectPhoto'),
};

/** The attachments page of the issues widget's form. */
export class PunchListAttachmentsPage extends AttachmentsPageBase {
  constructor() {
    super({ IconButton, TextButton: TextToolButton, logsUsage: true });
  }

  protected _RequestPhoto(source: 'Camera' | 'Gallery'): void {
    if (source === 'Camera') IssueUtils.GetImageFromCamera();
    else IssueUtils.GetImageFromGallery();
  }

  protected override _PresentChoices(pane: View, button: View, position: PresentForContextPosition): void {
    const x = button.GetLeftPositionRelativeToScreen() + button.GetWidth() / 2;
    const y = button.GetTopPositionRelativeToScreen() + ANCHOR_INSET;
    const lift = uiContext().IsWpfPlatform() ? button.GetHeight() : 0;
    pane.PresentForContextAtXY(x, y - lift, position, Theme.toolbarBackgroundColor, true);
  }
}
