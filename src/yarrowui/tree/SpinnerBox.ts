/*
 * Keeps a box and its spinner in step: `Start` shows the box in front and starts the animation,
 * `Stop` undoes both. The spinner is centred once, in the constructor, and follows the box's
 * midpoint.
 */
import { ContainerView } from '../../pyxclientfx/views/ContainerView';
import { PyxClientFxUiSpinnerView } from '../native/PyxClientFxUiSpinnerView';

/** A container with a spinner in its middle. */
export class SpinnerBox extends ContainerView {
  readonly loadingView = new PyxClientFxUiSpinnerView();

  constructor(spinnerSize: number) {
    super();
    this.loadingView.SetDimensions(spinnerSize, spinnerSize);
    this.loadingView.SetDelay(0);
    this.loadingView.Midpoint().Align(this.Midpoint());
    this.AddView(this.loadingView);
  }

  Start(): void {
    this.Show();
    this.BringToFront();
    this.loadingView.StartAnimating();
  }

  Stop(): void {
    this.Hide();
    this.loadingView.StopAnimating();
  }
}
