import { ContainerView } from '../../../pyxclientfx/views/ContainerView';
import { PyxClientFxUiSpinnerView } from '../../../yarrowui/native/PyxClientFxUiSpinnerView';

const SPINNER_SIZE = 48;

/** A spinner in the middle of whatever area the view is aligned to. It starts visible, with the spinner stopped. */
export class LoadingView extends ContainerView {
  spinner: PyxClientFxUiSpinnerView;

  constructor() {
    super();
    this.SetupLoading();
  }

  public SetupLoading(): void {
    this.spinner = new PyxClientFxUiSpinnerView();
    this.spinner.SetDimensions(SPINNER_SIZE, SPINNER_SIZE);
    this.spinner.SetDelay(0);
    this.spinner.Midpoint().Align(this.Midpoint());
    this.AddView(this.spinner);
  }

  StartLoading(): void {
    this.OnStartLoading();
    this.Show();
    this.BringToFront();
    this.spinner.BringToFront();
    this.spinner.StartAnimating();
  }

  StopLoading(): void {
    this.OnStopLoading();
    this.Hide();
    this.spinner.StopAnimating();
  }

  SetLoading(start: boolean): void {
    if (start) this.StartLoading();
    else this.StopLoading();
  }

  SetDarkSpinner(useDark: boolean): void {
    this.spinner.SetDark(useDark);
  }

  /** Replace the two hooks on the view to hide the owner's content while it loads. */
  OnStartLoading(): void {}
  OnStopLoading(): void {}
}
