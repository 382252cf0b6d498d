import type { ContainerView } from '../../../../pyxclientfx/views/ContainerView';
import { l10n } from '../../../core/l10n';
import { Utilities } from '../../../core/Utilities';
import { RuleUiHelper } from '../../RuleUiHelper';
import type { PropertyKeyValue, SetNewValue } from '../../values';
import { classesOf, comparableProperties, filterByLabel, type Labelled, sortByLabel } from '../labels';
import { SearchableListPicker } from './SearchableListPicker';

type PropertyEntry = Labelled & PropertyKeyValue;

/** Picks a property of an element class or of a related class, with the path that leads to that class. */
export class PropertyPicker extends SearchableListPicker<PropertyEntry, PropertyKeyValue> {
  /** Unset while the model's classes are not loaded. */
  private readonly relatedProperties: PropertyEntry[] | null;

  constructor(parentView: ContainerView) {
    super(parentView, l10n.ALERT_ClashRuleInvalidProperty);
    this.relatedProperties = this.GetFormattedProperties();
    if (this.relatedProperties) this._PresentSoon(l10n.TEXT_ClashRulePropertyPicker, this.relatedProperties);
    else Utilities.ShowError(l10n.ALERT_ClashRulePropertyLoadingError);
  }

  override EditValue(value: PropertyKeyValue, setNewValue?: SetNewValue<PropertyKeyValue>): void {
    super.EditValue(value, setNewValue);
    this._SelectFirst(
      (entry) => entry.propertyName === value.propertyName && entry.relationshipPath === value.relationshipPath,
    );
  }

  /** Lists an inherited property once for each class. Returns null while the model's classes are not loaded. */
  public GetFormattedProperties(): PropertyEntry[] | null {
    const data = RuleUiHelper.relatedItemsDisplayCache;
    if (!data) return null;
    const entries = classesOf([...data.ClassKeys, ...data.RelatedClassKeys], data.ClassInfoMap).flatMap((info) =>
      comparableProperties(info, data.ClassInfoMap).map((property) => ({
        relationshipPath: info.RelationshipPath,
        propertyName: property.Name,
        DisplayLabel: `${property.DisplayLabel} [${info.DisplayLabel}]`,
      })),
    );
    return sortByLabel(entries);
  }

  /** The text must be in lower case. */
  public GetFilteredRelatedProperties(text: string): PropertyEntry[] {
    return filterByLabel(this.relatedProperties ?? [], text);
  }

  protected override _Filter(text: string): PropertyEntry[] {
    return this.GetFilteredRelatedProperties(text);
  }

  protected override _ValueOf({ relationshipPath, propertyName }: PropertyEntry): PropertyKeyValue {
    return { relationshipPath, propertyName };
  }
}
