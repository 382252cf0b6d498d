/*
 * Toggles the display mode of a list that it reaches just through GetMode and SetMode, so it holds
 * no copy of the mode. A press runs _SwitchMode, which sets the opposite mode, redraws the icon
 * and tooltip from what the picker then reports, and calls OnModeChanged last. With no picker, a
 * press does nothing.
 */
import { Button } from '../../pyxclientfx/controls/buttons/Button';
import { sendToUiThread } from '../../pyxclientfx/core/bridge/send';
import type { PackedColor } from '../../pyxclientfx/core/colors';
import { ResourcePath } from '../../pyxclientfx/images/paths/ResourcePath';
import { ThumbnailTileMode } from '../core/enums';
import { gridListStrings } from './gridListTypes';
import type { YarrowUiGridListView } from './YarrowUiGridListView';

const SIZE = 48;
const ICON_SIZE = 24;
const ICON_COLOR = 0x292f34ff;

type Picker = Pick<YarrowUiGridListView, 'GetMode' | 'SetMode'>;

/** Switches a grid list view between tiles and rows. Its icon shows the mode that a press switches to. */
export class YarrowUiGridListViewModeButton extends Button {
  m_picker: Picker | null;
  private m_color: PackedColor;

  constructor(picker?: Picker | null, color?: PackedColor | null) {
    super();
    this.m_picker = picker ?? null;
    this.m_color = color ?? ICON_COLOR;
    this.SetDimensions(SIZE, SIZE);
    // Reads m_picker and m_color, so both must be assigned before this call.
    this._ShowMode();
    this.OnPressed(() => this._SwitchMode());
  }

  /** Called after a press has switched the mode. */
  OnModeChanged(): void {}

  SetPicker(picker: Picker | null): void {
    if (picker === this.m_picker) return;
    this.m_picker = picker;
    this._ShowMode();
  }

  public GetPicker(): Picker | null {
    return this.m_picker;
  }

  /** Updates the icon after the mode was changed elsewhere. */
  Refresh(): void {
    const icon = this._IsListMode() ? 'grid_light_24.png' : 'list_24.png';
    this.SetIcon(new ResourcePath(icon), this.m_color, ICON_SIZE, ICON_SIZE);
  }

  private _IsListMode(): boolean {
    // With no picker this compares undefined with List and gives false, so the icon is
    // list_24.png.
    return this.m_picker?.GetMode() === ThumbnailTileMode.List;
  }

  private _ShowMode(): void {
    const { TOOLTIP_GridView, TOOLTIP_ListView } = gridListStrings.Texts;
    this.Refresh();
    if (this.m_picker) this.SetTooltip(this._IsListMode() ? TOOLTIP_GridView : TOOLTIP_ListView);
  }

  private _SwitchMode(): void {
    if (!this.m_picker) return;
    sendToUiThread('hideDelete', {});
    this.m_picker.SetMode(this._IsListMode() ? ThumbnailTileMode.Tile : ThumbnailTileMode.List);
    // Has to come after SetMode, because the icon and tooltip are worked out from the picker's
    // current mode: after List becomes Tile, the tooltip is the one for the list view.
    this._ShowMode();
    this.OnModeChanged();
  }
}
