import { VerticalAlignment } from '../../../pyxclientfx/core/enums';
import { TextView } from '../../../pyxclientfx/text/TextView';
import { View } from '../../../pyxclientfx/views/View';
import type { ViewDescription } from '../../../pyxclientfx/views/ViewDescription';
import { ToggleRow } from '../../kit/lists/ToggleRow';
import type { DataVizRuleDefinition } from '../data/DataVizData';
import { swatchColorOf } from '../data/rules';
import { Theme } from '../kit/theme';

const SWATCH = { size: 32, margin: 6 };
const LABEL = { height: 32, margin: 4, textSize: 17 };

/** A row of the legend: a rule's colour, name and count. It is highlighted while the rule's elements are shown. */
export class LegendItemView extends ToggleRow {
  readonly colorBox = new View();
  readonly nameLabel = new TextView();
  private m_isDisplayed = false;

  constructor() {
    super();
    const { colorBox, nameLabel } = this;
    colorBox.SetDimensions(SWATCH.size, SWATCH.size);
    colorBox.LeftEdgeMidpoint().Align(this.LeftEdgeMidpoint(), SWATCH.margin);
    const text = { size: LABEL.textSize, verticalAlignment: VerticalAlignment.Middle };
    nameLabel.Configure({ height: LABEL.height, text });
    nameLabel.AlignTopToTop(colorBox);
    nameLabel.AlignLeftToRight(colorBox, SWATCH.margin + LABEL.margin);
    nameLabel.AlignRightToRight(this);
    for (const view of [colorBox, nameLabel]) {
      view.SetDisablePointerEvents();
      this.AddView(view);
    }
  }

  /** A rule that the host has not counted yet shows its name alone. */
  SetRule(rule: DataVizRuleDefinition): void {
    const text = rule.Count === undefined ? rule.Name : `${rule.Name} (${rule.Count})`;
    this.m_isDisplayed = rule.IsDisplayed === true;
    this.nameLabel.SetText(text);
    this.nameLabel.SetTextColor(rule.IsDisplayed ? Theme.highlightForegroundColor : Theme.listItemForegroundColor);
    this.colorBox.SetBackgroundColor(swatchColorOf(rule));
    this.SetBackgroundColor(rule.IsDisplayed ? Theme.highlightBackgroundColor : Theme.listItemBackgroundColor);
    this.SetTooltip(text);
  }

  override _Describe(): ViewDescription {
    return { ...super._Describe(), role: 'checkbox', isChecked: this.m_isDisplayed };
  }
}
