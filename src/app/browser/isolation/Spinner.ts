import { ContainerView } from '../../../pyxclientfx/views/ContainerView';
import { PyxClientFxUiSpinnerView } from '../../../yarrowui/native/PyxClientFxUiSpinnerView';

/** A dark spinner in the middle of a container, to serve as a tree's activity indicator. */
export class Spinner extends ContainerView {
  private readonly m_spinner = new PyxClientFxUiSpinnerView();

  constructor() {
    super();
    this.m_spinner.SetDark(true);
    this.m_spinner.Midpoint().Align(this.Midpoint());
    this.AddView(this.m_spinner);
  }

  StartAnimating(_delay?: number): void {
    this.m_spinner.StartAnimating();
  }

  StopAnimating(): void {
    this.m_spinner.StopAnimating();
  }

  SetDelay(delay: number): void {
    this.m_spinner.SetDelay(delay);
  }

  SetSize(size: number): void {
    this.SetDimensions(size, size);
    this.m_spinner.SetDimensions(size, size);
  }
}
