import { ConfigurableUiWidgetControl } from '../../src/pyxclientfx/configurableui/widgets/ConfigurableUiWidgetControl';
import { LayoutScheme } from '../../src/pyxclientfx/theming/LayoutScheme';
import { PlatformColors } from '../../src/pyxclientfx/theming/PlatformColors';
import type { StackItems } from '../../src/pyxclientfx/views/stackViews';
import type { View } from '../../src/pyxclientfx/views/View';
import { fill, MARGIN, text } from './looks';

export const WIDGET_WIDTH = 264;
/** Three of them stand one above the other on a tablet. */
const WIDGET_HEIGHT = 248;
const TITLE_HEIGHT = 48;

/** The base of the sample's widgets: a card with a title, beside the button for the settings of its zone. */
export abstract class PlantWidget extends ConfigurableUiWidgetControl {
  /** Fills the room below the title. */
  abstract AddContent(): void;

  /** Whether it stands above or below the drawings, as wide as the screen. */
  get isSheet(): boolean {
    return this.GetZoneName().endsWith('Center');
  }

  override GetRequestedWidth(): number {
    return this.isSheet ? LayoutScheme.Current.WidgetSizeFillAvailable : WIDGET_WIDTH;
  }
  override GetRequestedHeight(): number {
    return WIDGET_HEIGHT;
  }

  override _Initialize(): void {
    super._Initialize();
    this.SetBackgroundColor(PlatformColors.Background._1);
    const title = text(this.GetLabel(), 'Title');
    title.SetHeight(TITLE_HEIGHT);
    this.FillV([title], MARGIN, 0, LayoutScheme.Current.ZoneSettingsButtonSize, null);
    this.AddContent();
  }

  /** Stacks views below the title. */
  Stack(views: StackItems, side = MARGIN): void {
    this.FillV(views, side, TITLE_HEIGHT, side, null);
  }

  /** As `Stack`; the view in the middle gets the room that the others leave. */
  Fill(above: View[], middle: View, below: View[] = [], side = MARGIN): void {
    fill(this, above, middle, below, TITLE_HEIGHT, side);
  }
}
