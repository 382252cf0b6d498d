import { Button } from '../../../controls/buttons/Button';
import { HorizontalAlignment, VerticalAlignment } from '../../../core/enums';
import { ColorScheme } from '../../../theming/ColorScheme';
import { LayoutScheme } from '../../../theming/LayoutScheme';
import type { ContainerView } from '../../../views/ContainerView';

const BUTTON = { width: 30, height: 20 };
const COUNT = { smallest: 2, largest: 11 };
const INSET = { side: 2, bottom: 1, uprightBottom: 6 };
/** Keeps the end of a label clear of the slider's thumb. */
const THUMB_GAP = 4;
const QUARTER_TURN_BACK = -90;

/** Limits the number of buttons that a record asks for. */
export function limitButtonCount(count: number | undefined): number {
  return Math.min(Math.max(Math.trunc(count || 0), COUNT.smallest), COUNT.largest);
}

/** Returns evenly spaced whole numbers from the minimum to the maximum. */
export function getIntervalValues(min: number, max: number, count: number): number[] {
  return Array.from({ length: count }, (_, index) => Math.ceil(min + (index * (max - min)) / (count - 1)));
}

/** Spreads one button per value along the bottom of a holder. In an upright holder their labels are turned back. */
export function addIntervalButtons(holder: ContainerView, values: number[], isUpright: boolean): Button[] {
  const step = (holder.GetWidth() - 2 * INSET.side - BUTTON.width) / (values.length - 1);
  return values.map((value, index) => {
    const button = new Button();
    button.SetBackgroundColor(ColorScheme.Current.BackgroundColor);
    button.SetDimensions(BUTTON.width, BUTTON.height);
    button.SetLabel(String(value));
    const label = button.GetLabelView();
    label?.SetTextSize(LayoutScheme.Current.SliderEditorButtonTextSize);
    label?.SetTextVerticalAlignment(VerticalAlignment.Middle);
    label?.SetTextAlignment(isUpright ? HorizontalAlignment.Right : HorizontalAlignment.Center);
    if (isUpright) {
      button.SetRotation(QUARTER_TURN_BACK);
      label?.SetTextPadding(0, 0, THUMB_GAP, 0);
    }
    button.AlignLeftToLeft(holder, INSET.side + index * step);
    button.AlignBottomToBottom(holder, isUpright ? INSET.uprightBottom : INSET.bottom);
    holder.AddView(button);
    return button;
  });
}
