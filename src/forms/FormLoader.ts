/*
 * Start hooks up keyboard events and host messages, then asks the host for a form definition,
 * which may come as the reply or as a message. A definition with a Form is built into the form
 * view, while one without is built as a collection in the container. Building gathers the bound
 * elements in m_requests, one InitFormData request fetches their values, and ReturnFormData fills
 * and unfreezes the controls. Two lifetimes bound this work: m_loaded spans Start to Stop, and the
 * builder's m_formLifetime is replaced whenever a form is discarded.
 */
import { sendToUiThread } from '../pyxclientfx/core/bridge/send';
import { PyxClientFx } from '../pyxclientfx/core/facade/PyxClientFx';
import type { Lifetime } from '../pyxclientfx/core/lifetime/Lifetime';
import { LOGD, LOGI } from '../pyxclientfx/core/log';
import { uiContext } from '../yarrowui/core/uiContext';
import { Alert } from '../yarrowui/helpers/dialogs';
import { controlsIn, type FormControl } from './controls/FormControl';
import { LabeledControl } from './controls/LabeledControl';
import { DataStructureContainer } from './controls/rows/DataStructureContainer';
import type { DataBinding, FormDefinition, FormRecord, SurveyDefinition, SurveyInstance } from './definitions';
import type { FormBuilder } from './FormBuilder';
import { attempt, logRefusal } from './failures';
import type { FormParent } from './layout/layoutTypes';
import type { BoundValue, FormData } from './messages';
import { failureStrings } from './strings';
import { isSet } from './values';

/** Takes a builder from its first request to a filled form, and tells the host when the form is complete. */
export class FormLoader {
  /** The bound elements of the form that is being built. */
  m_requests: DataBinding[] = [];
  /**
   * Goes down each time _ShowValue has filled an element, and returns to 0 when the form is
   * discarded.
   */
  m_openRequests = 0;
  /** The form is built, and "LoadComplete" is due when the open requests reach 0. */
  private m_loadComplete = false;
  /** Lasts while the builder is loaded. */
  private m_loaded: Lifetime | null = null;
  private m_listensForMedia = false;

  constructor(private readonly m_builder: FormBuilder) {}

  /**
   * Everything registered here hangs on one child lifetime, so Stop can end it all with a single
   * call.
   */
  Start(container: FormParent): void {
    const builder = this.m_builder;
    const loaded = builder.Lifetime.CreateChild();
    this.m_loaded = loaded;
    loaded.Listen(uiContext(), 'EKS', (width, height) => builder.OnKeyboardShow(width, height));
    loaded.Listen(uiContext(), 'EKH', () => builder.OnKeyboardHide());
    builder.m_flow.Watch(container, loaded);
    loaded.Guard(PyxClientFx.AbstractUiState.GetValue('VantrelIsPhone', false)).Then((isPhone) => {
      builder.isPhone = isPhone;
    });
    // Both message handlers are registered before the request goes out, so a host that answers
    // with a message finds a listener.
    loaded.OnMessage('FormDefResponse', (definition) => builder.ReturnFormDef(definition));
    loaded.OnMessage('ReturnSelectOptions', (options) => builder.ReturnSelectOptions(options));
    loaded.Send('RequestFormDef', {}).Then(
      (definition) => builder.ReturnFormDef(definition),
      (reason) => logRefusal('RequestFormDef', reason),
    );
  }

  Stop(): void {
    this.m_loaded?.End();
    // The media listeners belong to the loaded lifetime that has just ended. Without this reset,
    // the first form after another Start would not register them again.
    this.m_listensForMedia = false;
    this.m_builder.m_formLifetime.End();
  }

  ReturnFormDef(definition: FormDefinition | null): void {
    const builder = this.m_builder;
    const { m_parent: container, m_formView: formView } = builder;
    // A host may acknowledge the request with no data, and send the definition as a message.
    if (!definition || !container || !formView) return;
    LOGD(`ReturnFormDef: ${definition.Form ? 'a form' : 'a collection'}`);
    // A new collection clears the whole container, because its list and form view are both created
    // anew. A single form clears just the form view, so a collection list beside it stays.
    this._DiscardForm(definition.Form ? formView : container);
    if (definition.Form) this._Build(definition, definition.Form, formView);
    else attempt('Form collection', () => builder.BuildCollection(definition, container));
  }

  /** Builds the top level of a definition. Form-level bindings ask for their data before any element exists. */
  BuildWholeForm(definition: FormDefinition, parent: FormParent): void {
    const builder = this.m_builder;
    const form = definition.Form ?? {};
    // Has to come before BuildForm, since inputs read the builder's m_isReadOnly while they are
    // being built.
    this.ReadReadOnly(definition);
    this._ListenForMedia();
    attempt('StyleGroups', () => builder.BuildStyleGroups(form));
    attempt('DataBindings', () => builder.GetBoundData(form));
    // Wrapping and flattening accepts one element or an array: X becomes [X], [X, Y] stays [X, Y],
    // and a missing value becomes [].
    builder.BuildForm([form.Controls ?? []].flat(), parent);
  }

  /** A definition without the flag leaves it as the collection or the previous form has set it. */
  ReadReadOnly({ IsReadOnly }: FormDefinition): void {
    // The loose comparison leaves out both null and undefined. A flag that is present replaces the
    // old setting, even when it is false.
    if (IsReadOnly != null) this.m_builder.m_isReadOnly = isSet(IsReadOnly);
  }

  /**
   * The request goes through the form's lifetime and not the loaded one, so a late reply cannot
   * fill the form that comes next.
   */
  RequestData(requests: DataBinding[]): void {
    const builder = this.m_builder;
    builder.m_formLifetime.Send('InitFormData', { requests, ...builder.GetFormAddress() }).Then(
      (data) => builder.ReturnFormData(data),
      (reason) => {
        logRefusal('InitFormData', reason);
        // The controls stay frozen, so whatever the user typed would be lost.
        for (const control of this._GetTopControls()) control.SetReadOnly(true);
        Alert(failureStrings.Texts.ALERT_DataUnavailable);
      },
    );
  }

  ReturnFormData(reply: FormData | null): void {
    const builder = this.m_builder;
    const values = reply?.BoundData ?? [];
    LOGD(`ReturnFormData: ${values.length} bound values`);
    // Stored before the values are shown, because _FillSurvey reads the survey from it. A null
    // reply counts as empty data, and the controls are still unfrozen.
    builder.m_fullData = reply?.FullData ?? {};
    // Each value has its own attempt, so one that fails does not keep the others from being shown.
    // The label is worked out outside that attempt, hence the optional access for a null entry.
    for (const value of values) attempt(`Value of ${value?.ElementId}`, () => this._ShowValue(value));
    attempt('Survey', () => this._FillSurvey());
    for (const control of this._GetTopControls()) control.UnfreezeChanges();
    const root = builder.GetRootPanel();
    if (root) builder.m_scripts.RunHook(root, 'OnLoad');
    if (builder.m_position.m_usesGPS) builder.RequestGPS();
    builder.m_guide.OnFormFilled();
  }

  DecrementRequests(): void {
    this.m_openRequests--;
    // With three open requests, the first two calls leave 2 and 1, and the third reaches 0 and
    // sends the message. During the build the flag is still false, so reaching 0 then sends
    // nothing.
    if (this.m_loadComplete && this.m_openRequests <= 0) this.m_builder.SendLoadComplete();
  }

  SendLoadComplete(): void {
    this.m_loadComplete = false;
    sendToUiThread('LoadComplete', {});
  }

  /** Destroys the present form. Replies that are still on their way to it are dropped. */
  private _DiscardForm(view: FormParent): void {
    const builder = this.m_builder;
    builder.m_formLifetime.End();
    // The next form needs a live lifetime for its own requests, so the ended one is replaced
    // before anything is built.
    builder.m_formLifetime = builder.Lifetime.CreateChild();
    view.RemoveAllViews();
    builder._ForgetForm();
    this.m_requests = [];
    this.m_openRequests = 0;
    this.m_loadComplete = false;
  }

  private _Build(definition: FormDefinition, form: FormRecord, formView: FormParent): void {
    const builder = this.m_builder;
    const startTime = Date.now();
    builder.m_auid = definition.Auid;
    // Undefined when there is no collection list.
    builder.m_builtForm = builder.m_formList?.GetSelectedForm();
    builder.m_position.ReadSettings(form);
    formView.absoluteWidth = formView.GetWidth();
    attempt('Form', () => builder.BuildForm(definition, formView));

    // Form-level bindings have had their turn in GetBoundData during the build, so the gathered
    // list is sent for element-level forms alone. An element-level form without requests has no
    // reply to wait for and is reported at once.
    const isElementLevel = !builder.m_bindings.m_usesFormLevelBindings;
    if (isElementLevel) LOGI(`Form requests: ${this.m_requests.length}`);
    if (isElementLevel && this.m_requests.length > 0) this.RequestData(this.m_requests);
    else builder.SendLoadComplete();
    // Assigning a new array leaves the one that was handed to RequestData untouched.
    this.m_requests = [];
    this.m_loadComplete = true;
    LOGI(`\n\tForm built in ${(Date.now() - startTime) / 1000} seconds\n`);
  }

  /**
   * Runs for every whole form, but the listeners outlast single forms, so the flag keeps a second
   * form from registering them twice.
   */
  private _ListenForMedia(): void {
    const { m_builder: builder, m_loaded: loaded } = this;
    if (this.m_listensForMedia || !loaded) return;
    this.m_listensForMedia = true;
    loaded.OnMessage('ImagesSelected', (report) => builder.ImagesSelected(report));
    loaded.OnMessage('DisplayImage', (path) => builder.DisplayImage(path));
    loaded.OnMessage('BlurInputs', () => builder.BlurInputs());
  }

  private _ShowValue({ Binding, DataType, ElementId, Value, IsRefused, RefusedCells }: BoundValue): void {
    const builder = this.m_builder;
    builder.m_bindingDataTypeDic.set(Binding, DataType);
    const element = builder.GetElement(ElementId);
    if (!element) return;
    if (element.Binding) builder.FireChangeListeners(element.Binding);
    // A labeled control is a wrapper. The value is set on the wrapper, but validity and refused
    // cells belong to the control inside, which may be absent.
    const control = element instanceof LabeledControl ? element.GetControl() : element;
    if (IsRefused) {
      control?.SetValid(false);
      if (control?.Binding) builder.m_bindings.NoteTypedValue(control.Binding, Value, ElementId);
    }
    builder.SetDataOnElement(element, Value, DataType);
    if (RefusedCells && control instanceof DataStructureContainer) control.m_body.MarkRefused(RefusedCells);
    builder.DecrementRequests();
  }

  /**
   * Survey data comes with the full form data and not as a bound value. A definition is enough,
   * since the instance may be missing.
   */
  private _FillSurvey(): void {
    const { FM_SURVEY_Definition: survey, FM_SURVEY_Instance: instance } = this.m_builder.m_fullData;
    const control = this.m_builder.m_elements.m_surveyControl;
    if (survey) control?.SetSurveyAndInstance(survey as SurveyDefinition, instance as SurveyInstance | undefined);
  }

  private _GetTopControls(): FormControl[] {
    return this.m_builder.m_formView ? controlsIn(this.m_builder.m_formView) : [];
  }
}
