/*
 * Puts an icon button into the status bar when the field loads. Each press builds a new popup,
 * which reads its state from the shared `FrontClip`, so nothing is kept here between presses.
 */
import type { StatusFieldParams } from '../../../pyxclientfx/statusbar/StatusField';
import { ButtonStatusField } from '../../kit/ButtonStatusField';
import { frontClipStrings } from '../strings';
import { ClipFrontDialog } from './ClipFrontDialog';

/** The button of the status bar that opens the front clip's popup. */
export class ClipFrontField extends ButtonStatusField {
  static readonly Name = 'ClipFront';

  override GetName(): string {
    return ClipFrontField.Name;
  }

  override OnLoad(params?: StatusFieldParams | null): void {
    super.OnLoad(params);
    this._AddButton('front_clip.png', frontClipStrings.Texts.TOOLTIP_ClipFront, () =>
      new ClipFrontDialog().ShowAboveField(this.m_button),
    );
  }
}
