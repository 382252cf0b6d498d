import { ContainerView } from '../../views/ContainerView';
import type { View } from '../../views/View';

export interface ActivityIndicator extends View {
  StartAnimating(): void;
  StopAnimating(): void;
  SetDelay(milliseconds: number): void;
}

/** A container with an activity indicator in its centre, if its owner supplies one. */
export class LoadingView extends ContainerView {
  activityIndicatorView: ActivityIndicator | null = null;

  /** Adds the indicator. With a size, it also starts without delay. */
  SetIndicator(indicator: ActivityIndicator | null, size?: number): void {
    this.activityIndicatorView = indicator;
    if (!indicator) return;
    if (size !== undefined) {
      indicator.SetDimensions(size, size);
      indicator.SetDelay(0);
    }
    indicator.Midpoint().Align(this.Midpoint());
    this.AddView(indicator);
  }

  /** Shows the view in front of its siblings, and animates the indicator. */
  Start(): void {
    this.Show();
    this.BringToFront();
    this.activityIndicatorView?.Show();
    this.activityIndicatorView?.StartAnimating();
  }

  Stop(): void {
    this.Hide();
    this.activityIndicatorView?.Hide();
    this.activityIndicatorView?.StopAnimating();
  }
}
