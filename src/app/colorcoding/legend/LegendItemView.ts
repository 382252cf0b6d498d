import { LineBreakMode } from '../../../pyxclientfx/core/enums';
import { LegendRow } from '../../kit/lists/LegendRow';
import type { DataVizRuleDefinition } from '../data/DataVizData';
import { Theme } from '../kit/theme';

const LABEL_HEIGHT = 32;

/** A row of the legend: a rule's colour, name and count. */
export class LegendItemView extends LegendRow {
  constructor() {
    super(Theme, LABEL_HEIGHT);
    // The count stands at the end.
    this.nameLabel.SetTextLineBreakMode(LineBreakMode.TruncateMiddle);
  }

  /** A rule that the host has not counted yet shows its name alone. */
  SetRule(rule: DataVizRuleDefinition): void {
    this.ShowEntry(rule, rule.Count === undefined ? rule.Name : `${rule.Name} (${rule.Count})`);
  }
}
