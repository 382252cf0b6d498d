import { ContainerView } from '../../../pyxclientfx/views/ContainerView';
import type { View } from '../../../pyxclientfx/views/View';
import { PyxClientFxUiSpinnerView } from '../../../yarrowui/native/PyxClientFxUiSpinnerView';

const SIZE = 49;
const SPINNER_SIZE = 32;

/** The place in a toolbar where a spinner shows during a synchronization. It can also hold the button that starts one. */
export class SyncSlot extends ContainerView {
  readonly spinner = new PyxClientFxUiSpinnerView();

  constructor(button?: View) {
    super();
    this.SetDimensions(SIZE, SIZE);
    this.spinner.SetDark(true);
    this.spinner.SetDelay(0);
    this.spinner.SetDimensions(SPINNER_SIZE, SPINNER_SIZE);
    this.spinner.SetDisablePointerEvents();
    for (const view of button ? [button, this.spinner] : [this.spinner]) {
      view.Midpoint().Align(this.Midpoint());
      this.AddView(view);
    }
  }

  /** A collapsed slot leaves its room to the buttons beside it. */
  SetCollapsed(isCollapsed: boolean): void {
    this.SetWidth(isCollapsed ? 0 : SIZE);
  }
}
