/*
 * Builds the strip of settings shown for a measure tool. A subclass first begins the strip, which
 * logs the feature and sets the height and background, and then adds rows from the top down,
 * passing a view of the row above for each row but the first. On iOS, the height of the status bar
 * is added to the strip and to the first row alike.
 */
import { Analytics } from '../../larkspur/Analytics';
import { VerticalAlignment } from '../../pyxclientfx/core/enums';
import { TextView } from '../../pyxclientfx/text/TextView';
import { ColorScheme } from '../../pyxclientfx/theming/ColorScheme';
import { LayoutScheme as FrameworkLayoutScheme } from '../../pyxclientfx/theming/LayoutScheme';
import { BaseUiDataViewGroup } from '../../pyxclientfx/toolsettings/BaseUiDataViewGroup';
import { setAccessibleName } from '../../pyxclientfx/views/helpers/setAccessibleName';
import type { View } from '../../pyxclientfx/views/View';
import { uiContext } from '../../yarrowui/core/uiContext';
import { BasicIconButton } from '../kit/buttons/BasicIconButton';
import { LayoutScheme } from '../kit/theme/LayoutScheme';
import { Theme } from '../kit/theme/Theme';
import { type MeasureText, measureStrings } from './strings';

const LABEL_HEIGHT = 30;
const CLEAR_BUTTON_SIZE = 32;
const MARGIN = LayoutScheme.smallMargin;

/** The base of the measure tools' settings: rows with a label at the left and a control at the right. */
export class MeasureSettingsViewGroup extends BaseUiDataViewGroup {
  protected _BeginStrip(feature: string, height: number): void {
    Analytics.trackFeature(feature);
    Analytics.log(feature);
    const background = ColorScheme.Current.ToolSettingsBackground;
    // With a height of 50 and a status bar of 20, the strip is 70 high and the rows keep their 50.
    this.GetContainerView().Configure({ height: height + topClearance(), background });
  }

  /** Adds the first row, or the row below the given view. */
  protected _AddRow(text: MeasureText, control: View, below?: View): void {
    const strip = this.GetContainerView();
    const label = new TextView();
    const color = ColorScheme.Current.ToolSettingsForeground;
    const size = FrameworkLayoutScheme.Current.ToolSettingsFontSize;
    label.Configure({ height: LABEL_HEIGHT, text: { color, size, verticalAlignment: VerticalAlignment.Middle } });
    label.SetLocalizedText(text, measureStrings.Namespace);
    label.AlignLeftToLeft(strip, MARGIN);
    // Only the first row adds the clearance, since the later ones hang from it.
    if (below) label.AlignTopToBottom(below, MARGIN);
    else label.AlignTopToTop(strip, MARGIN + topClearance());
    strip.AddView(label);

    control.AlignRightToRight(strip, MARGIN);
    // The control's height may differ from the label's, such as 32 against 30, so their centres
    // are aligned.
    control.VerticalAxisCenterline().Align(label.VerticalAxisCenterline());
    // An icon button shows no text, so the row's label also names it for a screen reader.
    setAccessibleName(control, measureStrings.Texts[text]);
    strip.AddView(control);
  }

  protected _CreateClearButton(onPressed: () => void): BasicIconButton {
    const { toolbarForegroundColor: color, toolbarBackgroundColor: altColor } = Theme;
    return new BasicIconButton(onPressed, 'clear_measure.png', CLEAR_BUTTON_SIZE, CLEAR_BUTTON_SIZE, color, altColor);
  }
}

function topClearance(): number {
  return uiContext().IsIosPlatform() ? uiContext().GetApplicationStatusBarHeightIos() : 0;
}
