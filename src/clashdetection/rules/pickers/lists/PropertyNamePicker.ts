/*
 * Offers the property names of the classes that the caller passes to `EditValue`. The constructor
 * sets up the dialog with an empty list, and each `EditValue` call then fills it and selects the
 * current name. The entries are kept in `properties`, so that a search can filter them without the
 * classes.
 */
import type { ContainerView } from '../../../../pyxclientfx/views/ContainerView';
import { l10n } from '../../../core/l10n';
import { Utilities } from '../../../core/Utilities';
import type { ClassInfo, PropertyInfo } from '../../messages';
import { RuleUiHelper } from '../../RuleUiHelper';
import type { SetNewValue, SingleValue } from '../../values';
import { filterByLabel, type Labelled } from '../labels';
import { SearchableListPicker } from './SearchableListPicker';

const TRANSPARENT = 0x00000000;

type NameEntry = Labelled & { propertyName: string };
type IsLeftOut = (property: PropertyInfo) => boolean;

/** Picks the name of one of the properties that the caller's classes declare. */
export class PropertyNamePicker extends SearchableListPicker<NameEntry, SingleValue<string>> {
  private properties: NameEntry[] = [];
  private m_currentName?: string | null;

  constructor(parentView: ContainerView, title: string) {
    super(parentView, l10n.ALERT_ClashRuleInvalidProperty);
    const content = this._CreateContent();
    content.SetBackgroundColor(TRANSPARENT);
    this._Present(title, content);
  }

  override EditValue(
    value: SingleValue<string>,
    setNewValue?: SetNewValue<SingleValue<string>>,
    classes: ClassInfo[] = [],
    isLeftOut: IsLeftOut = () => false,
  ): void {
    super.EditValue(value, setNewValue);
    this.m_currentName = value.value;
    this.InitScrollView(classes, isLeftOut);
  }

  private InitScrollView(classes: ClassInfo[], isLeftOut: IsLeftOut): void {
    const entries = this.GetFormattedProperties(classes, isLeftOut);
    if (!entries) {
      // The entries of an earlier call, if any, stay listed.
      Utilities.ShowError(l10n.ALERT_ClashRulePropertyLoadingError);
      return;
    }
    this.properties = entries;
    this._List(entries);
    // A null or undefined name equals no entry, so nothing is selected for it.
    this._SelectFirst(({ propertyName }) => propertyName === this.m_currentName);
  }

  /** Lists each name once, as the first class labels it. Returns null while the model's classes are not loaded. */
  public GetFormattedProperties(classes: ClassInfo[], isLeftOut: IsLeftOut): NameEntry[] | null {
    if (!RuleUiHelper.relatedItemsDisplayCache) return null;
    const labels = new Map<string, string>();
    for (const property of classes.flatMap((info) => Object.values(info.Properties ?? {}))) {
      // If two classes declare "Width", labelled "Width" in the first and "Breadth" in the second,
      // one entry "Width" results. A property left out for one class can still enter through
      // another class that has the name.
      if (!isLeftOut(property) && !labels.has(property.Name)) labels.set(property.Name, property.DisplayLabel);
    }
    // A map keeps the order of insertion, so the names follow the order of the classes and are not
    // sorted.
    return Array.from(labels, ([propertyName, DisplayLabel]) => ({ propertyName, DisplayLabel }));
  }

  /** The text must be in lower case. */
  public GetFilteredProperties(text: string): NameEntry[] {
    return filterByLabel(this.properties, text);
  }

  protected override _Filter(text: string): NameEntry[] {
    return this.GetFilteredProperties(text);
  }

  protected override _ValueOf({ propertyName }: NameEntry): SingleValue<string> {
    return { value: propertyName };
  }
}
