import { ContainerView } from '../../pyxclientfx/views/ContainerView';
import { noteBusyCover } from '../../pyxclientfx/views/helpers/closableViews';
import { LoadingView } from '../../yarrowui/busy/LoadingView';
import { uiContext } from '../../yarrowui/core/uiContext';

const COVER_COLOR = 0x000000b2;

/** The dark cover over the whole screen while a view opens. Its loading view lies beside it, not inside it. */
export class LoadingPane extends ContainerView {
  readonly loadingView = this.Lifetime.Own(new LoadingView());

  constructor(root: ContainerView) {
    super();
    this.SetBackgroundColor(COVER_COLOR);
    this.FitInView(root);
    this.Hide();
    this.loadingView.Midpoint().Align(this.Midpoint());
    if (!uiContext().IsUniversalWindowsPlatform()) this.loadingView.StartAnimating(0);
    this.loadingView.Hide();
    root.AddView(this.loadingView);
    this._Raise();
  }

  /** Shows the cover and the loading view above everything else. */
  Cover(): void {
    this.Show();
    this.loadingView.StartAnimating(0);
    this._Raise();
    noteBusyCover(this);
  }

  Uncover(): void {
    this.Hide();
    this.loadingView.StopAnimating();
  }

  private _Raise(): void {
    this.BringToFront();
    this.loadingView.BringToFront();
  }
}
