/*
 * Shows one legend entry as a colour swatch and a name. The constructor only builds the layout;
 * ShowEntry then fills the row, and can be called again with another entry. It also stores whether
 * the entry is displayed, which _Describe reads to report the row as a checked or unchecked box. A
 * key press just calls OnToggle with the row, so the owner must change the entry and call
 * ShowEntry to update the look.
 */
import type { PackedColor } from '../../../pyxclientfx/core/colors';
import { VerticalAlignment } from '../../../pyxclientfx/core/enums';
import { TextView } from '../../../pyxclientfx/text/TextView';
import { View } from '../../../pyxclientfx/views/View';
import type { ViewDescription } from '../../../pyxclientfx/views/ViewDescription';
import { withOpaqueAlpha } from '../../../yarrowui/colors/colorRecords';
import { pressByKeyboard } from '../../../yarrowui/helpers/pressByKeyboard';
import type { Theme } from '../theme/Theme';
import { ToggleRow } from './ToggleRow';

const SWATCH = { size: 32, margin: 6 };
const TEXT_SIZE = 17;

/** What a legend lists: a colour, and whether the elements of that colour are shown. */
interface LegendEntry {
  ColorRed: number;
  ColorGreen: number;
  ColorBlue: number;
  IsDisplayed?: boolean;
}

/**
 * Packs the channels with red in the highest place: 255, 128 and 0 give 0xFF8000 before the alpha
 * is added. Each channel must lie in 0 to 255, or its bits would run into the next one.
 */
function swatchColorOf({ ColorRed, ColorGreen, ColorBlue }: LegendEntry): PackedColor {
  return withOpaqueAlpha((ColorRed << 16) | (ColorGreen << 8) | ColorBlue);
}

/** A row of a legend: a colour and a name. It is highlighted while its elements are shown. */
export class LegendRow extends ToggleRow {
  readonly colorBox = new View();
  readonly nameLabel = new TextView();
  private m_isDisplayed = false;

  constructor(
    private readonly m_theme: typeof Theme,
    labelHeight: number,
  ) {
    super();
    const { colorBox, nameLabel } = this;
    colorBox.SetDimensions(SWATCH.size, SWATCH.size);
    colorBox.LeftEdgeMidpoint().Align(this.LeftEdgeMidpoint(), SWATCH.margin);
    const text = { size: TEXT_SIZE, verticalAlignment: VerticalAlignment.Middle };
    nameLabel.Configure({ height: labelHeight, text });
    nameLabel.LeftEdgeMidpoint().Align(colorBox.RightEdgeMidpoint(), SWATCH.margin);
    nameLabel.AlignRightToRight(this);
    for (const view of [colorBox, nameLabel]) {
      view.SetDisablePointerEvents();
      this.AddView(view);
    }
    pressByKeyboard(this, () => this.OnToggle(this));
  }

  ShowEntry(entry: LegendEntry, name: string): void {
    const theme = this.m_theme;
    // Kept for _Describe. A missing flag counts as not displayed, which matches the choice of
    // colours below.
    this.m_isDisplayed = entry.IsDisplayed === true;
    this.nameLabel.SetText(name);
    this.nameLabel.SetTextColor(entry.IsDisplayed ? theme.highlightForegroundColor : theme.listItemForegroundColor);
    this.colorBox.SetBackgroundColor(swatchColorOf(entry));
    this.SetBackgroundColor(entry.IsDisplayed ? theme.highlightBackgroundColor : theme.listItemBackgroundColor);
    this.SetTooltip(name);
  }

  override _Describe(): ViewDescription {
    return { ...super._Describe(), role: 'checkbox', isChecked: this.m_isDisplayed };
  }
}
