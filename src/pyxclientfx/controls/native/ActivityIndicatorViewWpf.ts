import type { Release } from '../../core/lifetime/Lifetime';
import { ImageView } from '../../images/ImageView';
import { PlatformResourcePath } from '../../images/paths/PlatformResourcePath';
import { ContainerView } from '../../views/ContainerView';

const FRAME_COUNT = 12;
const FRAME_SIZE = 96;
const FRAME_TIME = 125;
const NONE = -1;

/** The desktop host's spinner: a strip of frames that advances by one frame per step. */
export class ActivityIndicatorViewWpf extends ContainerView {
  /** The visible frame; -1 before the first step. */
  m_activeFrame: number;
  /** Cancels the next step; null while the spinner is stopped. */
  private m_cancelStep: Release | null;
  m_framesView: ImageView | null;

  override _InitFields(): void {
    super._InitFields();
    this.m_activeFrame = NONE;
    this.m_cancelStep = null;
    this.m_framesView = null;
  }

  constructor() {
    super();
    this.SetDimensions(FRAME_SIZE, FRAME_SIZE);
    this.SetClipToBounds(true);
    this.m_framesView = new ImageView();
    this.m_framesView.SetPath(new PlatformResourcePath('SpinnerStrip_Light_96.png'));
    this.m_framesView.SetDimensions(FRAME_COUNT * FRAME_SIZE, FRAME_SIZE);
    this.AddView(this.m_framesView);
  }

  /** Resumes from the frame where the spinner stopped. */
  StartAnimating(): void {
    if (!this.m_cancelStep) this._RequestStep();
  }

  StopAnimating(): void {
    this.m_cancelStep?.();
    this.m_cancelStep = null;
  }

  private _RequestStep(): void {
    this.m_cancelStep = this.Lifetime.Delay(FRAME_TIME, () => this._ShowNextFrame());
  }

  private _ShowNextFrame(): void {
    this.m_activeFrame = (this.m_activeFrame + 1) % FRAME_COUNT;
    this.m_framesView?.SetXTranslation(-FRAME_SIZE * this.m_activeFrame);
    this._RequestStep();
  }

  override _OnDestroy(): void {
    this.m_framesView = null;
    super._OnDestroy();
  }
}
