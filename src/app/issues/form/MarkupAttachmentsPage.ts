/*
 * Records the source of a picture in `TessivaneUi.markupMode` and then asks for the picture. The
 * page's own camera and gallery choices run through the same two exported functions that other
 * code can call directly, so both routes leave the same mode behind.
 */
import { TessivaneIconButton } from '../../kit/buttons/TessivaneIconButton';
import { TessivaneTextToolButton } from '../../kit/buttons/TessivaneTextToolButton';
import { TessivaneUi } from '../../shell/TessivaneUi';
import { requestPhoto } from '../pictures/requestPhoto';
import { AttachmentsPageBase, type AttachmentsPageLook } from './AttachmentsPageBase';

export function GetImageFromCamera(): void {
  // The mode is set before the request, so whatever runs during `requestPhoto` already reads the
  // right source.
  TessivaneUi.markupMode = 'Camera';
  requestPhoto('capturePhoto');
}

export function GetImageFromGallery(): void {
  TessivaneUi.markupMode = 'Gallery';
  requestPhoto('selectPhoto');
}

/** The attachments page of the drawer pane and of clashes. It records in `markupMode` where a picture comes from. */
export class MarkupAttachmentsPage extends AttachmentsPageBase {
  constructor(look: Pick<AttachmentsPageLook, 'offersCameraOnPhones' | 'logsUsage'>) {
    super({ ...look, IconButton: TessivaneIconButton, TextButton: TessivaneTextToolButton });
  }

  override OnAddImageButtonPress(): void {
    TessivaneUi.markupMode = 'Gallery';
    super.OnAddImageButtonPress();
  }

  protected _RequestPhoto(source: 'Camera' | 'Gallery'): void {
    if (source === 'Camera') GetImageFromCamera();
    else GetImageFromGallery();
  }
}
