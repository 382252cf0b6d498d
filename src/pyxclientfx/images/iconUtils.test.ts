/*
 * Checks the icon functions published on `Utils` and the colours that the host looks up by number.
 * Icons are flattened to path, colour, width and height, so one comparison covers what
 * `createIcon` sets.
 */
import { describe, expect, it } from 'vitest';
import { startWidgets } from '../../../test/startWidgets';
import { StandardUIColors, StatusType } from '../core/enums';
import { Utils } from '../core/Utils';
import { ColorScheme } from '../theming/ColorScheme';
import { PlatformColors } from '../theming/PlatformColors';
import type { IconView } from './IconView';

startWidgets();

const describeIcon = (icon: IconView | null) =>
  icon && [icon.GetPathObject()?.GetPath(), icon.GetColor(), icon.GetWidth(), icon.GetHeight()];

describe('ready-made icons', () => {
  it('show a status in its colour, and Rejected has no icon', () => {
    const { Accent, Alert } = PlatformColors;
    // The slash in `pyxclientfx/ok.png` becomes two underscores in the resource name, hence the
    // expected path.
    expect(describeIcon(Utils.GetStatusIcon(StatusType.OK, 16))).toEqual(['pyxclientfx__ok.png', Accent.Base, 16, 16]);
    // Info uses the same file, so just the colour tells a warning from it.
    expect(describeIcon(Utils.GetStatusIcon(StatusType.Warning, 8))).toEqual([
      'pyxclientfx__info.png',
      Alert.Base,
      8,
      8,
    ]);
    expect(Utils.GetStatusIcon(StatusType.Rejected, 16)).toBeNull();
  });

  it('show a model type in the text colour, if a type is given', () => {
    const color = ColorScheme.Current.ForegroundColor;
    const path = 'pyxclientfx__model_spatial_16.png';
    // An empty string counts as a type, since the function tests for a string and not for a
    // non-empty one.
    expect(describeIcon(Utils.GetModelTypeIcon('', 24))).toEqual([path, color, 24, 24]);
    expect(describeIcon(Utils.GetModelTypeIcon('Pump', 24, 0x112233ff))?.[1]).toBe(0x112233ff);
    expect(Utils.GetModelTypeIcon(undefined, 24)).toBeNull();
  });
});

it.each<[keyof typeof StandardUIColors, number]>([
  ['Primary_Hover', PlatformColors.Primary.Hover],
  ['Text_Dark_0', 0],
  ['Text_Light_88', PlatformColors.Text.Light._88],
  ['Background_6', PlatformColors.Background._6],
  ['BackstageForegroundColorInverted', ColorScheme.Light.BackstageForegroundColorInverted],
  ['None', 0x000000ff],
  ['TaskManagerForeground', 0x000000ff],
])('the host can refer to the colour %s by number', (name, color) => {
  expect(Utils.GetStandardColor(StandardUIColors[name])).toBe(color);
});

it('finds every colour of the scheme that the host can refer to', () => {
  const names = Object.entries(StandardUIColors).flatMap(([name, id]) => (id > 30 ? [name] : []));
  // A name with an id above 30 needs a property of the same name in the scheme.
  // `TaskManagerForeground` is the exception, and the table above expects 0x000000ff for it.
  expect(names.filter((name) => !(name in ColorScheme.Current))).toEqual(['TaskManagerForeground']);
});
