import { ColorScheme } from '../../pyxclientfx/theming/ColorScheme';
import { ContainerView } from '../../pyxclientfx/views/ContainerView';
import { View } from '../../pyxclientfx/views/View';
import { IndeterminateProgressBar } from './IndeterminateProgressBar';

/** A track, which is the view's background, with a fill that grows from the left. */
class MainBar extends ContainerView {
  _progressBar = new View();

  constructor() {
    super();
    this._progressBar.LeftTopCorner().Align(this.LeftTopCorner());
    this._progressBar.AlignBottomToBottom(this);
    this._progressBar.SetWidth(0);
    this.AddView(this._progressBar);
    this.Show();
  }

  SetForegroundColor(color: number): void {
    this._progressBar.SetBackgroundColor(color);
  }

  /** The fill is sized from the bar's current width and doesn't follow a later change of it. */
  SetProgress(progress: number): void {
    this._progressBar.SetWidth(Math.max(0, Math.min(progress, 1)) * this.GetWidth());
  }
}

/** Shows progress from 0 to 1, or sliding ticks while the progress is unknown. */
export class ProgressBar extends ContainerView {
  public static readonly MainBar = MainBar;

  private _state: number | null = null;
  _indeterminateProgressBar = this._AddFilling(new IndeterminateProgressBar());
  _mainBar = this._AddFilling(new MainBar());

  constructor() {
    super();
    // The edges size the ticks here, not their own default height.
    this._indeterminateProgressBar.UnsetHeight();
    this._mainBar.Hide();
    this.SetBackgroundColor(ColorScheme.Current.ProgressBar_BackgroundGrey);
    this.SetForegroundColor(ColorScheme.Current.ProgressBar_ProgressBar);
  }

  public SetTickWidth(width: number): void {
    this._indeterminateProgressBar.SetTickWidth(width);
  }

  override Show(): void {
    super.Show();
    this.SetProgress(this._state);
  }

  override Hide(): void {
    super.Hide();
    this._indeterminateProgressBar.Hide();
  }

  /** Forgets the progress. The ticks appear at the next `Show`. */
  Reset(): void {
    this._state = null;
    this._mainBar.SetProgress(0);
  }

  /** Colours the track. A theme may call this before the two bars exist. */
  override SetBackgroundColor(color: number): void {
    this._mainBar?.SetBackgroundColor(color);
    this._indeterminateProgressBar?.SetBackgroundColor(color);
  }

  public SetForegroundColor(color: number): void {
    this._mainBar.SetForegroundColor(color);
    this._indeterminateProgressBar.SetTickColor(color);
  }

  SetProgress(progress?: number | null): void {
    this._state = progress ?? null;
    if (this._state === null) {
      this._mainBar.Hide();
      this._indeterminateProgressBar.Show();
    } else {
      this._mainBar.Show();
      this._indeterminateProgressBar.Hide();
      this._mainBar.SetProgress(this._state);
    }
  }

  private _AddFilling<Bar extends View>(bar: Bar): Bar {
    bar.LeftTopCorner().Align(this.LeftTopCorner());
    bar.RightBottomCorner().Align(this.RightBottomCorner());
    this.AddView(bar);
    return bar;
  }
}
