import { ImageView } from '../../../pyxclientfx/images/ImageView';
import { ResourcePath } from '../../../pyxclientfx/images/paths/ResourcePath';
import { ContainerView } from '../../../pyxclientfx/views/ContainerView';
import { screenContainer } from '../../core/uiContext';
import { WeftlineSignOnDialog } from './WeftlineSignOnDialog';

const DIALOG_INSET = { left: 32, top: 24 };

/**
 * Fills the screen with a picture behind a sign-on dialog. Without a picture it builds nothing.
 * @deprecated Use `OlvikSignInDialog`.
 */
export class WeftlineSignOnScreen extends ContainerView {
  readonly m_background?: ImageView;
  private readonly m_dialog?: WeftlineSignOnDialog;

  constructor(backgroundPath?: string | null) {
    super();
    if (!backgroundPath) return;
    const background = new ImageView();
    background.SetPath(new ResourcePath(backgroundPath));
    background.Midpoint().Align(this.Midpoint());
    this.AddView(background);
    this.m_background = background;

    this.m_dialog = new WeftlineSignOnDialog(true);
    this.m_dialog.AlignLeftToLeft(this, DIALOG_INSET.left);
    this.m_dialog.AlignTopToTop(this, DIALOG_INSET.top);
    // The dialog steps back when it shifts for the keyboard, but must stay in front of the picture.
    this.m_dialog.SendToBack = () => background.SendToBack();
    this.AddView(this.m_dialog);

    this.RequestLayoutChangedCallback();
    this.FitInView(screenContainer());
  }

  GetSignOnDialog(): WeftlineSignOnDialog | undefined {
    return this.m_dialog;
  }

  override OnLayoutChanged(): void {
    this.OnSizeChanged();
  }

  /** A square picture covers the screen in either orientation. */
  OnSizeChanged(): void {
    const side = Math.max(this.GetWidth(), this.GetHeight());
    this.m_background?.SetDimensions(side, side);
  }

  Remove(): void {
    this._RemoveFromParent();
  }
}
