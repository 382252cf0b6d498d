import { ContainerView } from '../../../pyxclientfx/views/ContainerView';
import { setShown } from '../../../pyxclientfx/views/helpers/setShown';
import { LoadingView } from '../../../yarrowui/busy/LoadingView';

const COLOR = 0x808080c0;

/** A grey cover for a list that is loading. It starts shown, with its spinner at rest. The owner places it. */
export class LoadingOverlay extends ContainerView {
  private readonly m_spinner = new LoadingView();

  constructor() {
    super();
    this.SetBackgroundColor(COLOR);
    this.m_spinner.Midpoint().Align(this.Midpoint());
    this.AddView(this.m_spinner);
  }

  SetLoading(isLoading: boolean): void {
    setShown(this, isLoading);
    if (isLoading) this.m_spinner.StartAnimating();
    else this.m_spinner.StopAnimating();
  }
}
