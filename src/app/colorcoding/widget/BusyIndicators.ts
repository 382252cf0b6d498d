import type { Lifetime, Release } from '../../../pyxclientfx/core/lifetime/Lifetime';
import { ProgressView } from '../../../yarrowui/busy/ProgressView';
import { presentLoadingView } from '../../../yarrowui/busy/presentLoadingView';

const BACKING_COLOR = 0x000000a0;

/** At most one spinner and one progress box over the screen. Both go away with their owner. */
export class BusyIndicators {
  private m_hideSpinner: Release | null = null;
  private m_progressView: ProgressView | null = null;

  constructor(private readonly m_owner: Lifetime) {}

  SetLoading(isLoading: boolean, message?: string): void {
    if (isLoading) {
      this.m_hideSpinner ??= this.m_owner.Add(presentLoadingView({ message }));
      return;
    }
    this.m_hideSpinner?.();
    this.m_hideSpinner = null;
  }

  ShowProgress(message: string): void {
    if (this.m_progressView) return;
    this.m_progressView = this.m_owner.Own(new ProgressView(true, message));
    this.m_progressView.PresentCentered(null, null, true, BACKING_COLOR, false, false);
  }

  /** Does nothing while no progress box is open. */
  SetProgress(percentage: number): void {
    this.m_progressView?.SetProgress(percentage);
  }

  HideProgress(): void {
    this.m_progressView?.Dismiss();
    this.m_progressView = null;
  }
}
