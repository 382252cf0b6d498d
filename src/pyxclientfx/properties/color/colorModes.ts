/*
 * Describes the colour modes as data, so that panels and the drop-down can be built without a case
 * for each mode. A mode pairs its list of components with two conversions that pass plain arrays,
 * matched by position alone. Changing the order of the components therefore means changing both
 * `toRgb` and `fromRgb`. Alpha takes no part in the conversions, so callers have to carry it over
 * themselves.
 */
import { ColorModeChoices } from '../../core/enums';
import type { RGB } from '../../theming/colorConversions';
import { ColorManager } from '../ColorManager';

export interface ColorComponent {
  letter: string;
  /** The smallest value is always 0. */
  max: number;
  /**
   * The spaces count too: the width of the unit's label is computed from the length of this text.
   */
  unit?: string;
}

/** One way to enter a colour. The conversions use the components in their listed order. */
export interface ColorMode {
  label: string;
  components: ColorComponent[];
  toRgb(values: number[]): RGB;
  fromRgb(color: RGB): number[];
}

const HUE: ColorComponent = { letter: 'H', max: 360, unit: ' ° ' };
const percentage = (letter: string): ColorComponent => ({ letter, max: 100, unit: ' % ' });
const channel = (letter: string): ColorComponent => ({ letter, max: 255 });

export const COLOR_MODES: Record<ColorModeChoices, ColorMode> = {
  [ColorModeChoices.CMYK]: {
    label: 'CMYK',
    components: ['C', 'M', 'Y', 'K'].map(percentage),
    toRgb: ([c, m, y, k]) => ColorManager.CMYKPercentToRGB(c, m, y, k),
    fromRgb({ r, g, b }) {
      const { c, m, y, k } = ColorManager.RGBToCMYKPercent(r, g, b);
      return [c, m, y, k];
    },
  },
  [ColorModeChoices.HLS]: {
    label: 'HLS',
    components: [HUE, percentage('L'), percentage('S')],
    toRgb: ([h, l, s]) => ColorManager.HLSPercentToRGB(h, l, s),
    fromRgb({ r, g, b }) {
      const { h, l, s } = ColorManager.RGBToHLSPercent(r, g, b);
      return [h, l, s];
    },
  },
  [ColorModeChoices.HSV]: {
    label: 'HSV',
    components: [HUE, percentage('S'), percentage('V')],
    toRgb: ([h, s, v]) => ColorManager.HSVPercentToRGB(h, s, v),
    fromRgb({ r, g, b }) {
      const { h, s, v } = ColorManager.RGBToHSVPercent(r, g, b);
      return [h, s, v];
    },
  },
  [ColorModeChoices.RGB]: {
    label: 'RGB',
    components: ['R', 'G', 'B'].map(channel),
    // The channels are already the RGB values, so nothing is converted or rounded here.
    toRgb: ([r, g, b]) => ({ r, g, b }),
    fromRgb: ({ r, g, b }) => [r, g, b],
  },
};
