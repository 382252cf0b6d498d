/*
 * Shows one icon centred in a fixed square and describes itself as a button that may be the
 * current one. There is no icon view until `SetIconPath` runs, and each further call puts a new
 * view in place of the old one.
 */
import type { PackedColor } from '../../../pyxclientfx/core/colors';
import type { IconView } from '../../../pyxclientfx/images/IconView';
import { ContainerView } from '../../../pyxclientfx/views/ContainerView';
import type { ViewDescription } from '../../../pyxclientfx/views/ViewDescription';
import { CreateResourceIconView } from '../../helpers/views';
import { TabSize } from './tabLook';

const DEFAULT_ICON_SIZE = 24;
const DEFAULT_ICON_COLOR = 0xffffffff;

/** The square icon button of a drawer's tab: the handle, or the button of a pane. */
export class PyxClientFxUiDrawerButton extends ContainerView {
  /**
   * The tab compares this with the icon it wants and leaves the handle alone when they match.
   */
  iconPath?: string;
  private iconWidth = DEFAULT_ICON_SIZE;
  private iconHeight = DEFAULT_ICON_SIZE;
  imageView?: IconView;
  /** True for the button of the pane that the drawer shows. */
  isCurrent = false;

  constructor() {
    super();
    this.SetDimensions(TabSize.buttonSize, TabSize.buttonSize);
  }

  SetIconPath(iconPath: string, color?: PackedColor | null, width?: number, height?: number): void {
    this.iconPath = iconPath;
    // A size of 0 also falls back to 24 here, whereas the colour below falls back only when it is
    // null or undefined.
    this.iconWidth = width || DEFAULT_ICON_SIZE;
    this.iconHeight = height || DEFAULT_ICON_SIZE;
    this.imageView?._RemoveFromParent();
    this.imageView = CreateResourceIconView(iconPath, color ?? DEFAULT_ICON_COLOR, this.iconWidth, this.iconHeight);
    this.imageView.Midpoint().Align(this.Midpoint());
    this.imageView.SetPlatformTargetId(`ButtonImage_${iconPath}`);
    this.AddView(this.imageView);
  }

  override _Describe(): ViewDescription {
    return { ...super._Describe(), role: 'button', isCurrent: this.isCurrent };
  }
}
