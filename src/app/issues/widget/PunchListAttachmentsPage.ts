/*
 * Adapts the shared attachments page to the issues widget: it supplies the button classes and
 * turns a choice of source into a photo request. What requestPhoto returns is dropped, so nothing
 * here waits for the picture.
 */
import { IconButton } from '../../kit/buttons/IconButton';
import { TextToolButton } from '../../kit/buttons/TextToolButton';
import { AttachmentsPageBase } from '../form/AttachmentsPageBase';
import { requestPhoto } from '../pictures/requestPhoto';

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
}
