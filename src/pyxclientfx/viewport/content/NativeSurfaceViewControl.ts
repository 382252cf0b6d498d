import { ConfigurableUiContentControl } from '../../configurableui/items/ConfigurableUiContentControl';
import { Borders } from '../../core/enums';
import type { Promise } from '../../core/Promise';
import { ColorScheme } from '../../theming/ColorScheme';
import { NativeSurfaceView } from './NativeSurfaceView';

const BORDER_WIDTH = 2;
const ACTIVE_BORDER_COLOR = 0xffc000ff;

/** Fills a content area of a frontstage with a drawing surface of the host. */
export class NativeSurfaceViewControl extends ConfigurableUiContentControl {
  m_surfaceView: NativeSurfaceView;

  GetWindowHandle(): Promise<number> {
    return this.m_surfaceView.GetWindowHandle();
  }

  override _Initialize(): void {
    super._Initialize();
    this.m_surfaceView = new NativeSurfaceView();
    this.m_surfaceView.LeftTopCorner().Align(this.LeftTopCorner());
    this.m_surfaceView.RightBottomCorner().Align(this.RightBottomCorner());
    this.AddView(this.m_surfaceView);
  }

  override _OnActivated(): void {
    this._ShowBorder(ACTIVE_BORDER_COLOR);
  }

  /** The border keeps its width, so that the surface doesn't move. */
  override _OnDeactivated(): void {
    this._ShowBorder(ColorScheme.Transparent);
  }

  private _ShowBorder(color: number): void {
    this.SetBorderWidth(BORDER_WIDTH, Borders.All);
    this.SetBorderColor(color);
  }
}
