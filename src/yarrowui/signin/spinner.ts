import type { Lifetime } from '../../pyxclientfx/core/lifetime/Lifetime';
import { LoadingView } from '../busy/LoadingView';

interface SpinnerOwner {
  readonly Lifetime: Lifetime;
  m_spinner?: LoadingView;
}

/** Covers the screen with the receiver's one busy view, which goes away with the receiver at the latest. */
export function ShowSpinner(this: SpinnerOwner, message?: string): void {
  if (this.m_spinner || this.Lifetime.IsEnded) return;
  this.m_spinner = this.Lifetime.Own(new LoadingView({ lightBackground: false, message }));
  this.m_spinner.PresentCentered();
  this.m_spinner.StartAnimating(0);
}

export function DismissSpinner(this: SpinnerOwner): void {
  this.m_spinner?.Dismiss();
  this.m_spinner = undefined;
}
