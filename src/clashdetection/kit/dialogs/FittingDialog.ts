import { followScreenSize } from '../../../app/kit/followScreenSize';
import type { View } from '../../../pyxclientfx/views/View';
import type { ToolbarBase } from '../../../yarrowui/bars/ToolbarBase';
import { screenContainer } from '../../../yarrowui/core/uiContext';
import { TitledDialog } from '../../../yarrowui/dialogs/TitledDialog';

/** The base of the job editor's large dialogs, which shrink and move to stay on the screen. */
export abstract class FittingDialog<Bar extends ToolbarBase = ToolbarBase> extends TitledDialog<Bar> {
  constructor() {
    super('closeAndClaim');
  }

  /** The dialog moves up where the inset would push its bottom off the screen, also after the device has turned. */
  override PresentCentered(...[container, topInset, ...backing]: Parameters<View['PresentCentered']>): void {
    const area = container ?? screenContainer();
    const fitInset = () => {
      this._FitToScreen();
      const room = Math.max(0, area.GetHeight() - this.GetHeight());
      return topInset != null && topInset <= room ? topInset : room / 2;
    };
    super.PresentCentered(container, fitInset(), ...backing);
    followScreenSize(this, () => this.AlignTopToTop(area, fitInset()));
  }

  override OnDestroy(): void {
    super.OnDestroy();
    this.OnDestroyed();
  }

  /** Hook, called when the dialog has been closed. */
  OnDestroyed(): void {}

  /** Sets the dialog's size for the present size of the screen. */
  protected abstract _FitToScreen(): void;
}
