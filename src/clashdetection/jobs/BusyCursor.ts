import { ContainerView } from '../../pyxclientfx/views/ContainerView';
import { PyxClientFxUiSpinnerView } from '../../yarrowui/native/PyxClientFxUiSpinnerView';

const SPINNER_SIZE = 48;

/** A cover with a spinner in its middle. It starts hidden; the owner places it. */
export class BusyCursor extends ContainerView {
  readonly spinnerView = new PyxClientFxUiSpinnerView();

  constructor() {
    super();
    this.spinnerView.SetDimensions(SPINNER_SIZE, SPINNER_SIZE);
    this.spinnerView.Midpoint().Align(this.Midpoint());
    this.AddView(this.spinnerView);
    this.Hide();
  }

  Start(): void {
    this.Show();
    this.BringToFront();
    this.spinnerView.StartAnimating();
  }

  Stop(): void {
    this.Hide();
    this.spinnerView.StopAnimating();
  }
}
