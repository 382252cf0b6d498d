import type { Release } from '../../pyxclientfx/core/lifetime/Lifetime';
import { ColorScheme } from '../../pyxclientfx/theming/ColorScheme';
import { LayoutScheme } from '../../pyxclientfx/theming/LayoutScheme';
import { ContainerView } from '../../pyxclientfx/views/ContainerView';
import { View } from '../../pyxclientfx/views/View';
import { g_progressManager } from './ProgressManager';

const FRAME_MILLISECONDS = 20;
const PHASE_STEP = 0.005;

/** A bar with sliding ticks, which shows that something is running. It animates from its construction until `Hide`. */
export class IndeterminateProgressBar extends ContainerView {
  private _bar: View | null;
  _ticks: View[];
  private _tickMaxWidth: number;
  private _ticksCount: number;
  _isShown: boolean;
  /** The phase of the animation, from 0 to 1. */
  _state: number;
  private _barColor: number;
  private _tickColor: number;
  private m_cancelFrame?: Release;

  override _InitFields(): void {
    super._InitFields();
    this._bar = null;
    this._ticks = [];
    this._tickMaxWidth = LayoutScheme.Current.IndeterminateProgressBar.tickWidth;
    this._ticksCount = 5;
    this._isShown = false;
    this._state = 0;
  }

  constructor() {
    super();
    this._barColor = ColorScheme.Current.IndeterminateProgressBar;
    this._tickColor = ColorScheme.Current.Black;
    this.Show();
    this.SetHeight(LayoutScheme.Current.IndeterminateProgressBar.height);
  }

  /** Creates a bar that is shown while the progress manager counts a running task. */
  static CreateWithProgressManagerTasksListener(): IndeterminateProgressBar {
    const bar = new IndeterminateProgressBar();
    const follow = (count: number) => (count > 0 ? bar.Show() : bar.Hide());
    g_progressManager.AddTasksCountListener(follow);
    bar.Lifetime.Add(() => g_progressManager.RemoveTasksCountListener(follow));
    return bar;
  }

  SetTickWidth(width: number): void {
    this._tickMaxWidth = width;
  }

  /** Colours the bar; the container itself stays without a background. */
  override SetBackgroundColor(color: number): void {
    this._barColor = color;
    this._bar?.SetBackgroundColor(color);
  }

  SetTickColor(color: number): void {
    this._tickColor = color;
    for (const tick of this._ticks) tick.SetBackgroundColor(color);
  }

  /** Creates the child views and starts the animation. The container's own visibility doesn't change. */
  override Show(): void {
    if (this._isShown) return;
    if (!this._bar || this._ticks.length === 0) this.CreateProgressBar();
    this._isShown = true;
    for (const view of [this._bar, ...this._ticks]) view?.Show();
    this._state = 0;
    this.Animate();
  }

  /** Stops the animation and destroys the child views. */
  override Hide(): void {
    if (!this._isShown) return;
    this._isShown = false;
    this.m_cancelFrame?.();
    this.DestroyProgressBar();
  }

  public CreateProgressBar(): void {
    this.CreateBar();
    this.CreateTicks();
  }

  private CreateBar(): void {
    this._bar = this._AddPart(this._barColor, this);
  }

  private CreateTicks(): void {
    for (let i = 0; i < this._ticksCount; i++) this._ticks.push(this._AddPart(this._tickColor, this._bar ?? this));
  }

  private DestroyProgressBar(): void {
    this.DestroyTicks();
    this.DestroyBar();
  }

  private DestroyTicks(): void {
    for (const tick of this._ticks) this.RemoveView(tick);
    this._ticks = [];
  }

  private DestroyBar(): void {
    if (this._bar) this.RemoveView(this._bar);
    this._bar = null;
  }

  /** Draws one frame and requests the next. */
  private Animate(): void {
    if (!this._isShown || !this._bar) return;
    this._state = this._state >= 1 ? 0 : this._state + PHASE_STEP;
    const barWidth = this._bar.GetWidth();
    for (const [index, tick] of this._ticks.entries()) {
      const phase = this._state + index / this._ticks.length;
      const end = ease(phase > 1 ? phase - 1 : phase) * (barWidth + this._tickMaxWidth);
      const left = Math.max(0, end - this._tickMaxWidth);
      tick.SetWidth(Math.min(end, barWidth) - left);
      tick.SetLeftOffset(left);
    }
    this.m_cancelFrame?.();
    this.m_cancelFrame = this.Lifetime.Delay(FRAME_MILLISECONDS, () => this.Animate());
  }

  /** A tick's right edge stays free, because each frame sets its width. */
  private _AddPart(color: number, within: View): View {
    const part = new View();
    part.SetBackgroundColor(color);
    part.Hide();
    part.AlignTopToTop(within);
    part.LeftBottomCorner().Align(within.LeftBottomCorner());
    if (within === this) part.AlignRightToRight(within);
    this.AddView(part);
    return part;
  }
}

/** Quadratic ease-in and ease-out. */
function ease(phase: number): number {
  return phase < 0.5 ? 2 * phase ** 2 : 1 - 2 * (1 - phase) ** 2;
}
