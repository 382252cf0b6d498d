/*
 * Lays out the rows of the colour picker around their fields. The label ends where the field
 * begins, the slider follows at a fixed gap, and the unit lies over the field's right end, so
 * placing the field moves the whole row. Component rows leave that placing to the caller, whereas
 * the hex row is anchored to its panel here.
 */
import { SliderControl } from '../../controls/native/SliderControl';
import type { TextInputView } from '../../text/TextInputView';
import { TextView } from '../../text/TextView';
import { ColorScheme } from '../../theming/ColorScheme';
import { LayoutScheme } from '../../theming/LayoutScheme';
import type { ContainerView } from '../../views/ContainerView';
import { setAccessibleName } from '../../views/helpers/setAccessibleName';
import { IntInputView } from '../inputs/IntInputView';
import { undoEdit } from '../inputs/undoEdit';
import { CONTROL_STRINGS } from '../strings';
import type { ColorInputView } from './ColorInputView';
import type { ColorComponent } from './colorModes';

/** The space between the parts of the colour picker. */
export const GAP = 5;

/**
 * The two controls are not connected yet: whoever receives the pair has to keep field and slider
 * at the same value.
 */
export interface ComponentRow {
  field: IntInputView;
  slider: SliderControl;
}

/** Adds the label, field, unit and slider of one component. The caller places the field, and the rest follows it. */
export function addComponentRow(panel: ContainerView, { letter, max, unit }: ColorComponent): ComponentRow {
  const { ColorEditorTextboxWidth, ColorEditorSliderWidth, ColorEditorControlHeight } = LayoutScheme.Current;
  const field = new IntInputView();
  field.SetMinValue(0);
  field.SetMaxValue(max);
  // Puts the last accepted input back, so typing 256 where 255 is the maximum returns to 25. The
  // fallback to an empty text applies only if there is no such input; a 0 is kept.
  field.OnInvalidChange = () => {
    undoEdit(field, field.GetLastValidInput() ?? '');
    return true;
  };
  const label = new TextView();
  // The label's width follows from its text, spaces included, so " R " takes three letter widths.
  styleLabelledField(label, ` ${letter} `, field, ColorEditorTextboxWidth);

  const slider = new SliderControl();
  slider.SetMaxValue(max);
  slider.SetDimensions(ColorEditorSliderWidth, ColorEditorControlHeight);
  slider.LeftEdgeMidpoint().Align(field.RightEdgeMidpoint(), GAP);
  // Both controls of a row get the same name, the bare letter without the spaces of the label.
  for (const control of [field, slider]) setAccessibleName(control, letter);
  for (const view of [label, field, slider]) panel.AddView(view);
  // RGB channels have no unit and get no such label.
  if (unit) panel.AddView(createUnitLabel(unit, field));
  return { field, slider };
}

/** Adds the hex field and its label at the bottom of a panel. */
export function addHexRow(label: TextView, field: ColorInputView, panel: ContainerView): void {
  // Twice the width of a component's field, as up to eight digits have to fit instead of three.
  styleLabelledField(label, ' # ', field, 2 * LayoutScheme.Current.ColorEditorTextboxWidth);
  field.SetLocalizedTooltip('TOOLTIP_EnterHexColor', CONTROL_STRINGS);
  field.HorizontalAxisCenterline().Align(panel.HorizontalAxisCenterline());
  field.AlignBottomToBottom(panel, GAP);
  panel.AddView(label);
  panel.AddView(field);
}

function styleLabelledField(label: TextView, text: string, field: TextInputView, width: number): void {
  const { ColorEditorControlHeight, ColorEditorLetterWidth, ColorEditorBorderWidth } = LayoutScheme.Current;
  field.SetDimensions(width, ColorEditorControlHeight);
  field.SetBorderColor(ColorScheme.Current.PropertyEditorBorderColor);
  field.SetBorderWidth(ColorEditorBorderWidth);
  label.SetText(text);
  label.SetDimensions(text.length * ColorEditorLetterWidth, ColorEditorControlHeight);
  label.RightEdgeMidpoint().Align(field.LeftEdgeMidpoint());
  label.SetDisablePointerEvents();
}

function createUnitLabel(unit: string, field: TextInputView): TextView {
  const side = unit.length * LayoutScheme.Current.ColorEditorLetterWidth;
  const label = new TextView();
  label.SetText(unit);
  label.SetDimensions(side, side);
  label.RightEdgeMidpoint().Align(field.RightEdgeMidpoint());
  label.DisableTextSelection();
  // The label covers the end of the field, so a tap there has to reach the field beneath it.
  label.SetDisablePointerEvents();
  return label;
}
