/*
 * Puts a drawing into a pane and insets it to leave room for the widgets and their tabs. The
 * drawing is made once; each layout change then works out the insets from the width, and the
 * drawing fits its sheet and marks into what is left.
 */
import { ConfigurableUiCustomContentControl } from '../../src/pyxclientfx/configurableui/ConfigurableUiCustomContentControl';
import type { IConfigurableCreateInfo } from '../../src/pyxclientfx/configurableui/IConfigurable';
import { LayoutScheme } from '../../src/pyxclientfx/theming/LayoutScheme';
import { PlatformColors } from '../../src/pyxclientfx/theming/PlatformColors';
import { LEAST_WIDTH_FOR_SIDES } from '../assets/ui/uiConfiguration';
import { Drawing, type DrawingName } from './Drawing';
import { GAP, MARGIN } from './looks';
import { WIDGET_WIDTH } from './PlantWidget';

/** A drawing of the plant, clear of the widgets that stand over the content. */
export class PlantPane extends ConfigurableUiCustomContentControl {
  m_drawingName: DrawingName;
  private m_drawing: Drawing;

  constructor(createInfo: IConfigurableCreateInfo, options: { defaultLayoutIndex: number; drawing: DrawingName }) {
    super(createInfo, options);
    this.m_drawingName = options.drawing;
  }

  override _Initialize(): void {
    super._Initialize();
    this.SetBackgroundColor(PlatformColors.Background._3);
    // Must exist before the layout callback is asked for, as `OnLayoutChanged` sets its insets.
    this.m_drawing = new Drawing(this.m_drawingName);
    this.m_drawing.FitInView(this);
    this.RequestLayoutChangedCallback();
  }

  override OnLayoutChanged(_left: number, _top: number, width: number): void {
    const { WidgetTabActiveWidth, WidgetTabMinimizedWidth, ZoneMargin } = LayoutScheme.Current;
    const hasSides = width >= LEAST_WIDTH_FOR_SIDES;
    // From LEAST_WIDTH_FOR_SIDES on, each side gives up the zone's margin, 264 for a widget, its
    // active tab and a gap. Narrower panes give up just MARGIN there and leave room for minimised
    // tabs above and below instead.
    const side = hasSides ? ZoneMargin + WIDGET_WIDTH + WidgetTabActiveWidth + GAP : MARGIN;
    const end = hasSides ? MARGIN : WidgetTabMinimizedWidth + GAP;
    this.m_drawing.SetLeftInset(side);
    this.m_drawing.SetRightInset(side);
    this.m_drawing.SetTopInset(end);
    this.m_drawing.SetBottomInset(end);
  }
}
