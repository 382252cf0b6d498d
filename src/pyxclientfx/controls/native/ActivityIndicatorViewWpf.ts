import { shared } from '../../core/shared';
import { ImageView } from '../../images/ImageView';
import { PlatformResourcePath } from '../../images/paths/PlatformResourcePath';
import { ContainerView } from '../../views/ContainerView';

const FRAME_COUNT = 12;
const FRAME_SIZE = 96;
const FRAME_TIME = 125;
const NONE = -1;

/** The desktop host's spinner: a strip of frames that moves past, one frame a step. */
export class ActivityIndicatorViewWpf extends ContainerView {
  /** The frame that shows, -1 before the first step. */
  m_activeFrame: number;
  /** The pending next step, -1 while the spinner rests. */
  m_updateFrameCallbackId: number;
  m_framesView: ImageView | null;

  override _InitFields(): void {
    super._InitFields();
    this.m_activeFrame = NONE;
    this.m_updateFrameCallbackId = NONE;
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

  /** Goes on from the frame where the spinner stopped. */
  StartAnimating(): void {
    if (this.m_updateFrameCallbackId === NONE) this._RequestStep();
  }

  StopAnimating(): void {
    if (this.m_updateFrameCallbackId === NONE) return;
    shared.s_context!.CancelDelayedCallback(this.m_updateFrameCallbackId);
    this.m_updateFrameCallbackId = NONE;
  }

  _RequestStep(): void {
    this.m_updateFrameCallbackId = shared.s_context!.RequestDelayedCallback(() => this._ShowNextFrame(), FRAME_TIME);
  }

  _ShowNextFrame(): void {
    this.m_activeFrame = (this.m_activeFrame + 1) % FRAME_COUNT;
    this.m_framesView?.SetXTranslation(-FRAME_SIZE * this.m_activeFrame);
    this._RequestStep();
  }

  override _OnDestroy(): void {
    this.m_framesView = null;
    this.StopAnimating();
    super._OnDestroy();
  }
}
