import { ProgressView } from '../../../yarrowui/busy/ProgressView';
import { browseStrings } from '../strings';

const BACKING_COLOR = 0x000000a0;

export interface Download {
  readonly fileName: string;
  Cancel(): void;
}

/** The one box for all downloads that run: boxes of their own would cover each other. Its button cancels them all. */
export class DownloadBox {
  static readonly Shared = new DownloadBox();
  private readonly m_fractions = new Map<Download, number>();
  private m_view: ProgressView | null = null;

  /** The first report of a download adds it to the box. */
  Report(download: Download, fraction: number): void {
    const isNew = !this.m_fractions.has(download);
    this.m_fractions.set(download, fraction);
    if (isNew) this._Show();
    else this._ShowProgress();
  }

  Remove(download: Download): void {
    if (this.m_fractions.delete(download)) this._Show();
  }

  private _Show(): void {
    this.m_view?.Dismiss();
    this.m_view = null;
    const downloads = [...this.m_fractions.keys()];
    if (downloads.length === 0) return;
    const names = downloads.length > 1 ? ` ${downloads.map(({ fileName }) => fileName).join(', ')}` : '';
    this.m_view = new ProgressView(false, browseStrings.Texts.LABEL_DownloadingDotDotDot + names);
    this.m_view.PresentCancellable(BACKING_COLOR, () => {
      for (const download of downloads) download.Cancel();
    });
    this._ShowProgress();
  }

  private _ShowProgress(): void {
    const fractions = [...this.m_fractions.values()];
    const sum = fractions.reduce((total, fraction) => total + fraction, 0);
    this.m_view?.SetProgress(Math.round((sum / fractions.length) * 100));
  }
}
