/*
 * Turns the user's choice into a visualization and sends it to the host. There are two ways in: a
 * property chosen in the dialog, whose distinct values are fetched, counted, given colours and
 * made into rules, or a pending find similar in `DataVizUi.TempDataViz`, which already has its
 * rules and needs just a colour. Both end in `addUserDataViz`, which completes the rules, sends
 * the file and clears the pending one. The answers arrive asynchronously, and a request that fails
 * is logged and ends its path with nothing stored.
 */
import { sendWithoutReply } from '../../../pyxclientfx/core/bridge/send';
import type { Lifetime } from '../../../pyxclientfx/core/lifetime/Lifetime';
import { LOGW } from '../../../pyxclientfx/core/log';
import { Dialog as NativeDialog } from '../../../pyxclientfx/popups/native/Dialog';
import { DataVizData } from '../data/DataVizData';
import { DataVizUi } from '../data/DataVizUi';
import { rulesOf, setRuleColor } from '../data/rules';
import type { Dialog } from '../kit/Dialog';
import { PropertyPicker } from '../kit/PropertyPicker';
import type { ClassEntry, DistinctValues, PropertyEntry, PropertyRequest } from '../messages';
import { DataVizL10n } from '../strings';
import { buildRules, countDistinctValues, setNameAndCategory } from './buildRules';
import { showColorDialog, showPropertyDialog } from './dialogs';

/** With more values than this, the user has to confirm. */
export const AUTO_STATUS_VIZ_MANY_VALUES = 500;
/**
 * An entry with this id has no single class to name, so `_DescribeChoice` sends the whole entry
 * along instead.
 */
const ALL_CLASSES_ID = -2;

/** Makes a visualization from a property or from the last find similar, and hands it to the host for storage. */
export class DataVizCreator {
  /**
   * The picker of the latest property dialog, or null while none is open.
   */
  private m_picker: PropertyPicker<PropertyEntry> | null = null;
  /**
   * The entries as the picker received them. `_DescribeChoice` looks the selected class up by
   * identity, so the picker must hold these very objects.
   */
  private m_classes: ClassEntry[] = [];

  /** The dialogs and the pending requests end with `m_owner`. */
  constructor(private readonly m_owner: Lifetime) {}

  Start(): void {
    // A pending find similar takes precedence and remains pending if its dialog is cancelled,
    // since it is cleared only when a visualization is added.
    if (!DataVizUi.TempDataViz) {
      this.ShowPropertyDialog();
      return;
    }
    const dialog: Dialog = showColorDialog({
      // `dialog` is read when the button is pressed, by which time the constant has its value. The
      // callback closes the colour dialog after a property was chosen, not when the property
      // dialog opens.
      selectProperty: () => this.ShowPropertyDialog(dialog, () => dialog.Dismiss()),
      visualize: (color) => this.VisualizeSearchResults(color),
    });
    this.m_owner.Own(dialog);
  }

  ShowPropertyDialog(parentDialog?: Dialog, onCreateCallback?: () => void): void {
    const picker = new PropertyPicker<PropertyEntry>(true);
    const create = () => {
      const request = this._DescribeChoice(picker);
      // Without a complete choice the dialog stays open and nothing is requested.
      if (!request) return;
      this.VisualizeProperty(request);
      dialog.Dismiss();
      onCreateCallback?.();
    };
    const dialog = this.m_owner.Own(showPropertyDialog(picker, create, parentDialog));
    this.m_picker = picker;
    // A newer dialog may have replaced the picker already, so the closing one clears the field
    // only if it still holds its own.
    dialog.Lifetime.Add(() => {
      if (this.m_picker === picker) this.m_picker = null;
    });
    // Tied to the lifetime of the dialog and not to `m_owner`, because the criteria serve just
    // this picker.
    dialog.Lifetime.Guard(DataVizUi.GetClassPropertyCriteria()).Then(
      (criteria) => this.OfferCriteria(criteria),
      () => LOGW('The classes and properties could not be loaded'),
    );
  }

  OfferCriteria(criteria: ClassEntry[] | null | undefined): void {
    if (!criteria) return;
    // Copies the entries, so the caller's lists keep their search-only properties. The field is
    // set before the picker gets the same array, so a selection can be found in it at once.
    this.m_classes = criteria.map((entry) => ({
      ...entry,
      Properties: entry.Properties.filter(({ IsSearchOnly }) => !IsSearchOnly),
    }));
    this.m_picker?.SetClasses(this.m_classes);
  }

  VisualizeProperty(request: PropertyRequest): void {
    this.m_owner.Send('DataViz.Query.GetDistinctValues', request).Then(
      (values) => this.CheckValueCount(values),
      () => LOGW('The values of the property could not be loaded'),
    );
  }

  /** Goes on to create the visualization, unless there are no values or the user finds them too many. */
  CheckValueCount(values: DistinctValues): void {
    // Values are counted across all classes by their text. The limit itself passes: 500 values go
    // straight on, 501 raise the question.
    const count = countDistinctValues(values);
    if (count === 0) {
      NativeDialog.Alert(DataVizL10n.ALERT_Property_NoValues_Message, null, DataVizL10n.ALERT_Property_NoValues_Title);
    } else if (count > AUTO_STATUS_VIZ_MANY_VALUES) {
      NativeDialog.Confirm(
        DataVizL10n.ALERT_Property_ManyValues_Message.replaceAll('%d', String(count)),
        this.m_owner.Bind((isConfirmed) => isConfirmed && this.CreateFromValues(values)),
        DataVizL10n.ALERT_Property_ManyValues_Title,
      );
    } else this.CreateFromValues(values);
  }

  CreateFromValues(values: DistinctValues): void {
    const dataViz = new DataVizData();
    setNameAndCategory(dataViz, values.DisplayLabel, values.ClassLabel);
    // The count equals the number of rules that `buildRules` will make, as both tell values apart
    // by the same text, so each rule can get its own colour.
    const request = { Count: countDistinctValues(values), ...(values.IsScale && { IsScale: true }) };
    this.m_owner.Send('DataViz.Query.GetColors', request).Then(
      ({ Colors }) => {
        // Without colours in the answer the list is empty, and `buildRules` falls back to black
        // for each rule.
        dataViz.PersistedData.Rules = buildRules(values, Colors ?? []);
        addUserDataViz(dataViz);
      },
      () => LOGW('The colours could not be loaded'),
    );
  }

  /** `color` is 0xRRGGBB. */
  VisualizeSearchResults(color: number): void {
    // Read again here, because the pending visualization may have been cleared while the colour
    // dialog was open.
    const dataViz = DataVizUi.TempDataViz;
    if (!dataViz) return;
    for (const rule of rulesOf(dataViz)) setRuleColor(rule, color);
    addUserDataViz(dataViz);
  }

  private _DescribeChoice(picker: PropertyPicker<PropertyEntry>): PropertyRequest | null {
    // Null while the criteria have not arrived or nothing is selected, which makes `create` do
    // nothing.
    const chosenClass = this.m_classes.find((entry) => entry === picker.SelectedClass());
    const QxProperty = picker.SelectedProperty();
    if (!chosenClass || !QxProperty) return null;
    const { DisplayLabel: ClassLabel, QxClassId, QxClassName, QxSchemaName } = chosenClass;
    if (QxClassId === ALL_CLASSES_ID) return { QxProperty, ClassLabel, AllClasses: chosenClass };
    return { QxProperty, ClassLabel, QxPropertyName: QxProperty.QxPropertyName, QxClassName, QxSchemaName };
  }
}

/** The visualization is listed when the host next sends its headers. */
export function addUserDataViz(dataViz: DataVizData): void {
  // Must come before storing, since `IsDisplayed` goes into the file while `Count` is taken out
  // again.
  addUiProperties(dataViz);
  storeUserDataViz(dataViz);
  DataVizUi.TempDataViz = null;
}

export function addUiProperties(dataViz: DataVizData): void {
  for (const rule of rulesOf(dataViz)) Object.assign(rule, { IsDisplayed: true, Count: 0 });
}

export function storeUserDataViz(dataViz: DataVizData): void {
  dataViz.Header.IsShared = false;
  dataViz.AuxData.IsMine = true;
  dataViz.AuxData.IsRetrieved = true;
  // Builds new rule objects without `Count`, a number for the legend that depends on the model
  // shown. The rules of `dataViz` itself keep theirs.
  const FileData = { ...dataViz.PersistedData, Rules: rulesOf(dataViz).map(({ Count: _, ...stored }) => stored) };
  const { Name, Category } = dataViz.Header;
  sendWithoutReply('DataViz.Message.CreateDataViz', { Name, Category, IsShared: false, FileData });
}
