/*
 * Fills a searchable list with the classes of the shared display cache and turns the chosen entry
 * into a pair of schema and class name. The constructor sorts and lists the entries at once but
 * defers the dialog, so a caller can still preselect the current class through `EditValue`. Each
 * search filters the full sorted array, not the result of the search before.
 */
import type { ContainerView } from '../../../../pyxclientfx/views/ContainerView';
import { l10n } from '../../../core/l10n';
import { Utilities } from '../../../core/Utilities';
import { RuleUiHelper } from '../../RuleUiHelper';
import type { ClassKeyValue, SetNewValue } from '../../values';
import { classesOf, filterByLabel, type Labelled, labelWithSchema, sortByLabel } from '../labels';
import { SearchableListPicker } from './SearchableListPicker';

type ClassEntry = Labelled & ClassKeyValue;

/** Picks one of the classes of the open model's elements. */
export class ClassPicker extends SearchableListPicker<ClassEntry, ClassKeyValue> {
  /** Unset while the model's classes are not loaded. */
  private classInfos?: ClassEntry[];

  constructor(parentView: ContainerView) {
    super(parentView, l10n.ALERT_ClashRuleInvalidClass);
    const data = RuleUiHelper.relatedItemsDisplayCache;
    if (!data) {
      Utilities.ShowError(l10n.ALERT_ClashRuleClassLoadingError);
      // Without content there is no list, so no dialog is shown, and a later `EditValue` finds no
      // entry to select.
      return;
    }
    const entries = classesOf(data.ClassKeys, data.ClassInfoMap).map((info) => ({
      className: info.Name,
      schemaName: info.SchemaName,
      DisplayLabel: labelWithSchema(info),
    }));
    this.classInfos = sortByLabel(entries);
    this._PresentSoon(l10n.TEXT_ClashRuleClassPicker, this.classInfos);
  }

  override EditValue(value: ClassKeyValue, setNewValue?: SetNewValue<ClassKeyValue>): void {
    super.EditValue(value, setNewValue);
    // Classes of different schemas may share a name, so both parts must match.
    this._SelectFirst((entry) => entry.className === value.className && entry.schemaName === value.schemaName);
  }

  /** The text must be in lower case. */
  public GetFilteredClassInfos(text: string): ClassEntry[] {
    return filterByLabel(this.classInfos ?? [], text);
  }

  protected override _Filter(text: string): ClassEntry[] {
    return this.GetFilteredClassInfos(text);
  }

  protected override _ValueOf({ schemaName, className }: ClassEntry): ClassKeyValue {
    return { schemaName, className };
  }
}
