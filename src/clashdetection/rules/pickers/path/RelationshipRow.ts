import { LayoutScheme } from '../../../../pyxclientfx/theming/LayoutScheme';
import { ContainerView } from '../../../../pyxclientfx/views/ContainerView';
import { setShown } from '../../../../pyxclientfx/views/helpers/setShown';
import { l10n } from '../../../core/l10n';
import type { PossibleRelationship, RelationshipEndClass } from '../../messages';
import { NO_CHOICE, type OptionSelector, SELECTOR_HEIGHT } from '../OptionSelector';
import type { RelationshipGroup } from './relationshipGroups';

const LINE_HEIGHT = 52;
/** In a narrower row, the end class goes below the relationship. */
const SIDE_BY_SIDE_WIDTH = 560;

/** Creates the two selectors of a row, and receives the user's choices from them. */
export interface StepSelectors {
  CreateRelationshipClassSelector(row: RelationshipRow): OptionSelector<PossibleRelationship>;
  CreateEndClassSelector(row: RelationshipRow): OptionSelector<RelationshipEndClass>;
}

/** One step of a path: a relationship, and the class at its other end. The list reuses the row for other steps. */
export class RelationshipRow extends ContainerView {
  group?: RelationshipGroup;
  private readonly m_relationshipSelector: OptionSelector<PossibleRelationship>;
  private readonly m_endClassSelector: OptionSelector<RelationshipEndClass>;

  static HeightFor(width: number): number {
    return width < SIDE_BY_SIDE_WIDTH ? 2 * LINE_HEIGHT : LINE_HEIGHT;
  }

  constructor(owner: StepSelectors) {
    super();
    this.m_relationshipSelector = owner.CreateRelationshipClassSelector(this);
    this.m_endClassSelector = owner.CreateEndClassSelector(this);
    this.AddView(this.m_relationshipSelector);
    this.AddView(this.m_endClassSelector);
  }

  Arrange(rowWidth: number): void {
    const margin = LayoutScheme.Current.MediumMargin;
    const isStacked = rowWidth < SIDE_BY_SIDE_WIDTH;
    const width = isStacked ? rowWidth - 2 * margin : (rowWidth - 3 * margin) / 2;
    for (const [index, selector] of [this.m_relationshipSelector, this.m_endClassSelector].entries()) {
      selector.SetWidth(width);
      selector.AlignLeftToLeft(this, margin + (isStacked ? 0 : index * (width + margin)));
      selector.AlignTopToTop(this, LINE_HEIGHT - SELECTOR_HEIGHT + (isStacked ? index * LINE_HEIGHT : 0));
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
}

function positionOf<Option>(choice: Option | undefined, options: Option[]): number {
  return choice ? options.indexOf(choice) : NO_CHOICE;
}
