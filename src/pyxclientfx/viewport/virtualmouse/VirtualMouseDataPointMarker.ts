import { Cursor } from '../../core/enums';
import { ColorScheme } from '../../theming/ColorScheme';
import { View } from '../../views/View';

export const MARKER_SIZE = 6;

/** The dot that marks the point with which the host works. It looks the same whether or not the point has snapped. */
export class VirtualMouseDataPointMarker extends View {
  constructor() {
    super();
    this.SetDimensions(MARKER_SIZE, MARKER_SIZE);
    this.SetCornerRadius(MARKER_SIZE / 2);
    this.SetBackgroundColor(ColorScheme.Current.VirtualMouseBackground);
    this.SetBorderWidth(1);
    this.SetBorderColor(ColorScheme.Current.VirtualMouseBorder);
    this.SetCursor(Cursor.None);
    this.SetDisablePointerEvents();
  }
}
