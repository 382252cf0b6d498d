import { LayoutScheme } from '../../../../pyxclientfx/theming/LayoutScheme';
import { ContainerView } from '../../../../pyxclientfx/views/ContainerView';
import { setShown } from '../../../../pyxclientfx/views/helpers/setShown';
import { createPlainRow } from '../../../../yarrowui/inputs/filterOptionRows';
import { l10n } from '../../../core/l10n';
import { UiTheme } from '../../../core/UiTheme';
import type { PossibleRelationship, RelationshipEndClass } from '../../messages';
import { NO_CHOICE, OptionSelector, SELECTOR_HEIGHT } from '../OptionSelector';
import type { RelationshipGroup } from './relationshipGroups';

const LINE_HEIGHT = 52;
/** In a narrower row, the end class goes below the relationship. */
const SIDE_BY_SIDE_WIDTH = 560;
const DARK = { background: 0x4b4b4bff, text: 0xe1e1e1ff };

/** Receives the user's choices, as the index of an option or `NO_CHOICE`. */
export interface StepChoices {
  OnRelationshipClassOptionSelected(row: RelationshipRow, index: number): void;
  OnEndClassOptionSelected(row: RelationshipRow, index: number): void;
}

/** One step of a path: a relationship, and the class at its other end. The list reuses the row for other steps. */
export class RelationshipRow extends ContainerView {
  group?: RelationshipGroup;
  private readonly m_relationshipSelector: OptionSelector<PossibleRelationship>;
  private readonly m_endClassSelector: OptionSelector<RelationshipEndClass>;

  static HeightFor(width: number): number {
    return width < SIDE_BY_SIDE_WIDTH ? 2 * LINE_HEIGHT : LINE_HEIGHT;
  }

  constructor(rowWidth: number, owner: StepChoices) {
    super();
    const margin = LayoutScheme.Current.MediumMargin;
    const isStacked = rowWidth < SIDE_BY_SIDE_WIDTH;
    const width = isStacked ? rowWidth - 2 * margin : (rowWidth - 3 * margin) / 2;
    this.m_relationshipSelector = this.CreateRelationshipClassSelector(width, owner);
    this.m_endClassSelector = this.CreateEndClassSelector(width, owner);
    for (const [index, selector] of [this.m_relationshipSelector, this.m_endClassSelector].entries()) {
      selector.AlignLeftToLeft(this, margin + (isStacked ? 0 : index * (width + margin)));
      selector.AlignTopToTop(this, LINE_HEIGHT - SELECTOR_HEIGHT + (isStacked ? index * LINE_HEIGHT : 0));
      this.AddView(selector);
    }
  }

  /** A row that already shows this step stays as it is, with any text that the user is typing. */
  ShowGroup(group: RelationshipGroup, isFirst: boolean): void {
    if (group === this.group) return;
    this.group = group;
    const selector = this.m_relationshipSelector;
    selector.SetPlaceholderText(
      isFirst
        ? l10n.TEXT_ClashRuleRelationshipPathFirstRelationshipClassPicker
        : l10n.TEXT_ClashRuleRelationshipPathRelationshipClassPicker,
    );
    // Only the first step is required.
    selector.m_initialVailidation = isFirst;
    selector.Offer(group.RelationshipPosibilties, positionOf(group.RelationshipClass, group.RelationshipPosibilties));
    this.ShowEndClasses();
  }

  /** Offers the end classes of the chosen relationship. Without one, the selector is hidden. */
  ShowEndClasses(): void {
    const options = this.group?.RelationshipClass?.otherEndClasses;
    this.m_endClassSelector.Offer(options ?? [], positionOf(this.group?.EndClass, options ?? []));
    setShown(this.m_endClassSelector, options !== undefined);
  }

  CreateRelationshipClassSelector(width: number, owner: StepChoices): OptionSelector<PossibleRelationship> {
    const selector = new OptionSelector<PossibleRelationship>({
      width,
      placeholder: l10n.TEXT_ClashRuleRelationshipPathFirstRelationshipClassPicker,
      onChosen: (index) => owner.OnRelationshipClassOptionSelected(this, index),
    });
    selector.SetBackgroundColor(DARK.background);
    selector.m_arrowImageView?.SetIconColor(DARK.text);
    selector.m_textInput.Configure({ background: DARK.background, text: { color: DARK.text } });
    selector.OnCreateOptionView = createDarkRow;
    return selector;
  }

  CreateEndClassSelector(width: number, owner: StepChoices): OptionSelector<RelationshipEndClass> {
    return new OptionSelector({
      width,
      placeholder: l10n.TEXT_ClashRuleRelationshipPathEndClassPicker,
      isHighlightedWhileEmpty: true,
      onChosen: (index) => owner.OnEndClassOptionSelected(this, index),
    });
  }
}

function positionOf<Option>(choice: Option | undefined, options: Option[]): number {
  return choice ? options.indexOf(choice) : NO_CHOICE;
}

function createDarkRow() {
  const margin = LayoutScheme.Current.MediumMargin;
  const row = createPlainRow();
  row.label.Configure({
    background: DARK.background,
    text: { size: UiTheme.listItemTextSize, color: DARK.text, padding: [margin, 0, margin, 0] },
  });
  return row;
}
