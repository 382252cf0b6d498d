import { getManager } from '../../../pyxclientfx/configurableui/getManager';
import { sendWithoutReply } from '../../../pyxclientfx/core/bridge/send';
import { FullHeightWidget } from '../../kit/bars/FullHeightWidget';
import { CLASH_REVIEW_STAGE } from '../../kit/stageIds';

/** Waits, unseen, while the user picks a photo for a clash. */
export class ImagePickerControlPane extends FullHeightWidget {
  constructor(...args: ConstructorParameters<typeof FullHeightWidget>) {
    super(...args);
    this.Lifetime.OnMessage('Tessivane.Ui.Message.SelectImageForRedline.Cancelled', () =>
      this.OnClashImagePickerCancelled(),
    );
    // The issues widget does this too, but it need not exist during a clash review.
    this.Lifetime.OnMessage('Tessivane.Ui.Message.SelectImageForRedline.Completed', (image) =>
      sendWithoutReply('Tessivane.Method.CreateRedline', image),
    );
  }

  private OnClashImagePickerCancelled(): void {
    getManager().Frontstage(CLASH_REVIEW_STAGE)?.Open();
  }
}
