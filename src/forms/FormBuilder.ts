import { sendToUiThread } from '../pyxclientfx/core/bridge/send';
import { LOGI } from '../pyxclientfx/core/log';
import type { Promise } from '../pyxclientfx/core/Promise';
import { TextView } from '../pyxclientfx/text/TextView';
import type { ContainerView } from '../pyxclientfx/views/ContainerView';
import type { View } from '../pyxclientfx/views/View';
import { ViewGroup } from '../pyxclientfx/views/ViewGroup';
import { uiContext } from '../yarrowui/core/uiContext';
import { Alert } from '../yarrowui/helpers/dialogs';
import { KeyboardScroller } from '../yarrowui/inputs/KeyboardScroller';
import { buildCollection } from './build/buildCollection';
import { ElementFactory, isTextBoxType } from './build/ElementFactory';
import { addQuickTextButton, setQuickTextButtonVisible } from './build/quickText';
import type { MediaActions } from './controls/attachments/ActionBar';
import type { AttachedFilesWindow } from './controls/attachments/AttachedFilesWindow';
import type { CollectionList } from './controls/collection/CollectionList';
import { type FormControl, isFormControl } from './controls/FormControl';
import type { ImageSelector } from './controls/ImageSelector';
import { Panel } from './controls/Panel';
import { FormBindings } from './data/FormBindings';
import { MarkedValues } from './data/MarkedValues';
import { PositionFiller } from './data/PositionFiller';
import { SelectOptionsSource } from './data/SelectOptionsSource';
import { showValue } from './data/showValue';
import type {
  CollectionConfiguration,
  CollectionEntry,
  CollectionListArgs,
  DataBinding,
  DataRecord,
  ElementDefinition,
  FormDefinition,
  FormRecord,
  FormScript,
  ScriptAction,
  Style,
  WrappedElement,
} from './definitions';
import type { FormBuilderApi, SelectedInput } from './FormBuilderApi';
import { FormLoader } from './FormLoader';
import { FieldGuide } from './layout/FieldGuide';
import { FlowLayout } from './layout/FlowLayout';
import type { FormParent, PlacedView } from './layout/layoutTypes';
import { correctPositioning } from './layout/placement';
import { applyStyle, mergeStyles, StyleSheet } from './layout/StyleSheet';
import { FormMedia } from './media/FormMedia';
import type { MediaAction } from './media/mediaChannels';
import type { AttachmentReport, FieldPlace, FormAddress, FormData, ImagePath, SelectOptions } from './messages';
import { checkEqual } from './scripts/conditions';
import { attachScripts, ScriptRunner } from './scripts/ScriptRunner';
import { formStrings } from './strings';
import { shownTextOf, textOf } from './values';

/** The container that a builder is loaded into. It may ask to be told of the changes. */
export type FormContainer = ContainerView & {
  /** A change has been sent to the host, which may still refuse it. */
  OnFormEdited?(): void;
  /** The host has accepted a change. */
  OnFormChanged?(): void;
};

/**
 * Shows the form that the host has prepared: load it into an empty container with `LoadViewGroup`. It asks for the
 * definition and the data, builds the controls, and sends each change as it happens. This class holds the state that
 * its collaborators share, and passes each operation on to one of them.
 */
export class FormBuilder extends ViewGroup implements FormBuilderApi {
  readonly l10n = { ...formStrings.Texts };
  m_parent: FormContainer | null = null;
  /** The container itself for a single form, and the area beside the list for a collection. */
  m_formView: FormParent | null = null;
  m_formList: CollectionList | null = null;
  isPhone = true;
  m_isReadOnly = false;
  private m_quickTextStrings: string[] = [];

  /** The looks of a collection's list. An embedding screen may set them before the definition arrives. */
  m_configureArgs?: CollectionConfiguration;
  m_collectionArgs: CollectionListArgs = {};
  m_defaultListItemArgs: CollectionListArgs = {};
  m_selectedListItemArgs: CollectionListArgs = {};
  m_headerArgs: CollectionListArgs = {};

  /** Ends when the built form is replaced, which drops the replies that were meant for it. */
  m_formLifetime = this.Lifetime.CreateChild();
  /** The collection's entry whose form is built. The user may have pressed another one since. */
  m_builtForm: CollectionEntry | undefined;
  m_auid: string | undefined;
  m_fullData: DataRecord = {};
  readonly m_bindingDataTypeDic = new Map<string, string | undefined>();
  readonly m_refusedCells = new MarkedValues();
  readonly m_elementDic = new Map<string, FormControl>();
  private m_elementId = 0;
  m_selectedInput: SelectedInput | null = null;

  readonly m_loader = new FormLoader(this);
  readonly m_elements = new ElementFactory(this);
  readonly m_bindings = new FormBindings(this);
  readonly m_options = new SelectOptionsSource(this);
  readonly m_position = new PositionFiller(this);
  readonly m_media = new FormMedia(this);
  readonly m_flow = new FlowLayout(this);
  private readonly m_styles = new StyleSheet();
  readonly m_guide = new FieldGuide(this);
  private readonly m_keyboard = new KeyboardScroller(this, () => ({
    field: this.m_selectedInput,
    scroller: this.GetRootPanel(),
  }));
  readonly m_scripts = new ScriptRunner(this);

  /** The attachments window that was opened last. */
  get m_ImageSelector(): AttachedFilesWindow | null {
    return this.m_media.Window;
  }

  get m_scrolledFrom(): number | null {
    return this.m_keyboard.scrolledFrom;
  }

  override GetName(): string {
    return 'Form Builder';
  }

  override OnLoad(): void {
    this.m_parent = this.m_formView = this.GetContainerView();
    this.m_elementId = 0;
    this.m_loader.Start(this.m_parent);
  }

  override OnUnload(): void {
    this.m_loader.Stop();
  }

  override OnDestroy(): void {
    this.m_loader.Stop();
    if (this.m_parent?.__destroyed) LOGI('FormBuilder.OnDestroy: Parent was already destroyed');
    else this.m_parent?.RemoveAllViews();
    this._ForgetForm();
    this.m_parent = this.m_formView = this.m_formList = null;
  }

  /** Drops what belongs to the built form. */
  _ForgetForm(): void {
    this.m_builtForm = undefined;
    this.m_fullData = {};
    this.m_bindingDataTypeDic.clear();
    this.m_elementDic.clear();
    this.m_bindings.m_changeListeners.clear();
    this.m_selectedInput = this.m_elements.m_previousTextInput = this.m_elements.m_surveyControl = null;
    this.m_flow.m_flowRowNumber = 0;
  }

  /** Enters an element in the element table, and returns its id. An id that is taken gets a number appended. */
  SetId(element: FormControl, elementId?: string): string {
    let id = typeof elementId === 'string' && elementId ? elementId : `FormElement${this.m_elementId}`;
    while (this.m_elementDic.has(id)) id += this.m_elementId;
    this.m_elementId++;
    this.m_elementDic.set(id, element);
    element.id = id;
    return id;
  }

  /** Finds a control of the built form by the id that `SetId` has returned. */
  GetElement(elementId: string | undefined): FormControl | undefined {
    return elementId === undefined ? undefined : this.m_elementDic.get(elementId);
  }

  GetRootPanel(): Panel | undefined {
    const first = this.m_formView?.GetViews()[0];
    return first instanceof Panel ? first : undefined;
  }

  /** Names the built form in requests about its data. */
  GetFormAddress(): FormAddress {
    return { formId: this.m_builtForm?.FormId, instanceNumber: this.m_builtForm?.InstanceNumber };
  }

  // Loading

  /** Builds a form, or the list of a collection, in place of what was shown. */
  ReturnFormDef(definition: FormDefinition): void {
    this.m_loader.ReturnFormDef(definition);
  }
  /** Fills the controls, lets them send changes, and runs the root panel's load scripts. */
  ReturnFormData(reply: FormData): void {
    this.m_loader.ReturnFormData(reply);
  }
  /** Queues an element's binding for the one data request that follows the build. */
  SubmitRequest(request: DataBinding): void {
    this.m_loader.m_requests.push(request);
  }

  /** The form reports that it has loaded only after a matching `DecrementRequests`. */
  IncrementRequests(): void {
    this.m_loader.m_openRequests++;
  }
  /** Call it once for each request that was counted, also if it has failed. */
  DecrementRequests(): void {
    this.m_loader.DecrementRequests();
  }
  SendLoadComplete(): void {
    this.m_loader.SendLoadComplete();
  }
  SendCollectionRequestedForm(): void {
    sendToUiThread('CollectionRequestedForm', {});
  }

  // Elements

  /** Builds the controls, and adds them to the parent. */
  BuildForm(source: FormDefinition | (WrappedElement | ElementDefinition)[], parent: FormParent, type?: string): void {
    if (Array.isArray(source)) this.m_elements.BuildElements(source, parent, type);
    else this.m_loader.BuildWholeForm(source, parent);
  }
  BuildCollection(definition: FormDefinition, parent: ContainerView): void {
    this.m_loader.ReadReadOnly(definition);
    buildCollection(this, definition, parent);
  }
  /** Doesn't add the control to its parent. For an unknown type, it logs an error and returns nothing. */
  BuildElement(elementType: string, definition: ElementDefinition, parent: FormParent): FormControl | undefined {
    return this.m_elements.BuildElement(elementType, definition, parent);
  }
  /** Sizes, places, styles and binds any control but a panel, and returns its id. */
  BuildControl(element: FormControl, definition: ElementDefinition, parent: FormParent): string {
    return this.m_elements.BuildControl(element, definition, parent);
  }
  /** Doesn't add the control to its parent. */
  public BuildPanel(definition: ElementDefinition, parent: FormParent): FormControl {
    return this.m_elements.BuildPanel(definition, parent);
  }
  /** Doesn't add the control to its parent. */
  BuildLabeledControl(definition: ElementDefinition, parent: FormParent): FormControl {
    return this.m_elements.BuildLabeledControl(definition, parent);
  }
  /** Doesn't add the control to its parent. */
  public BuildLabel(definition: ElementDefinition, parent: FormParent): FormControl {
    return this.m_elements.BuildLabel(definition, parent);
  }
  /** Doesn't add the control to its parent. */
  public BuildTextBox(definition: ElementDefinition, parent: FormParent): FormControl {
    return this.m_elements.BuildTextBox(definition, parent);
  }
  /** Doesn't add the control to its parent. */
  public BuildCheckbox(definition: ElementDefinition, parent: FormParent): FormControl {
    return this.m_elements.BuildCheckbox(definition, parent);
  }
  /** Doesn't add the control to its parent. */
  public BuildButton(definition: ElementDefinition, parent: FormParent): FormControl {
    return this.m_elements.BuildButton(definition, parent);
  }
  /** Doesn't add the control to its parent. */
  public BuildSelectList(definition: ElementDefinition, parent: FormParent): FormControl {
    return this.m_elements.BuildSelectList(definition, parent);
  }
  /** Doesn't add the control to its parent. */
  public BuildDataStructureContainer(definition: ElementDefinition, parent: FormParent): FormControl {
    return this.m_elements.BuildDataStructureContainer(definition, parent);
  }
  /** Doesn't add the control to its parent. */
  BuildSurvey(definition: ElementDefinition, parent: FormParent): FormControl {
    return this.m_elements.BuildSurvey(definition, parent);
  }
  /** Doesn't add the control to its parent. */
  public BuildImage(definition: ElementDefinition, parent: FormParent): FormControl {
    return this.m_media.BuildImage(definition, parent);
  }
  /** Doesn't add the control to its parent. */
  public BuildImageSelector(definition: ElementDefinition, parent: FormParent): FormControl {
    return this.m_media.BuildImageSelector(definition, parent);
  }
  /** Has no effect: labels and images let presses through by themselves. */
  public AllowPassthroughTouches(_element: View): void {}
  /** Closes the on-screen keyboard. */
  BlurInputs(): void {
    uiContext().ForceCloseSoftKeyboard();
  }

  // Quick texts

  /** Text controls that are built afterwards offer these texts. Anything but a list means none. */
  SetQuickTextStrings(value: unknown): void {
    this.m_quickTextStrings = Array.isArray(value) ? value : [];
  }
  GetQuickTextStrings(): string[] {
    return this.m_quickTextStrings;
  }
  AddQuickTextButtonIfNeeded(element: View, elementType: string, parent: FormParent): void {
    if (this.m_quickTextStrings.length > 0 && isTextBoxType(elementType)) addQuickTextButton(this, element, parent);
  }
  ShowQuickTextButton(control: View): void {
    setQuickTextButtonVisible(control, true);
  }
  HideQuickTextButton(control: View): void {
    setQuickTextButtonVisible(control, false);
  }

  // Data

  /** Reads the form's bindings, and asks for the values of those that the form itself lists. */
  GetBoundData(form: FormRecord): void {
    this.m_bindings.GetBoundData(form);
  }
  /** Returns the binding as the host knows it. Within a row, it begins with the row's own. */
  ConvertToFullBinding(binding: string, elementId?: string): string {
    return this.m_bindings.ConvertToFullBinding(binding, elementId);
  }
  /** Reads the form's data. Returns undefined for a record or a row that doesn't exist. */
  GetBoundValue(binding: string, elementId?: string): unknown {
    return this.m_bindings.GetBoundValue(binding, elementId);
  }
  /** Shows a value in a control of the form. Other views are left alone. */
  SetDataOnElement(element: View, value: unknown, dataType?: string, readOnly?: boolean): void {
    if (isFormControl(element)) showValue(this, element, value, dataType, readOnly);
  }
  /** Shows a value as plain text, whatever its type. */
  DisplayLabeledView(element: View, _dataType: string | undefined, value: unknown): void {
    if (element instanceof TextView) element.SetText(shownTextOf(value));
  }
  /** Also stores the value and notifies the elements that depend on it. A refusal marks the element as invalid. */
  SendChangeRequest(binding: string, value: unknown, elementId?: string, skipConversion?: boolean): void {
    this.m_bindings.SendChangeRequest(binding, value, elementId, skipConversion);
  }
  /** Resolves with whether the host has added the row. */
  SendAddRowRequest(binding: string, elementId?: string): Promise<boolean> {
    return this.m_bindings.SendRowRequest(binding, { Add: 1 }, elementId);
  }
  /** Resolves with whether the host has deleted the row. */
  SendDeleteRowRequest(binding: string, rowIndex: number, elementId?: string): Promise<boolean> {
    return this.m_bindings.SendRowRequest(binding, { RemoveIndex: rowIndex }, elementId);
  }
  /** Has every element send its value. */
  public CollectChanges(): void {
    for (const element of [...this.m_elementDic.values()]) element.SubmitChanges();
  }
  /** From now on, the element's `OnDependentDataChange` is called when this data changes. */
  RegisterChangeListener(elementId: string, dataName: string): void {
    this.m_bindings.RegisterChangeListener(elementId, dataName);
  }
  FireChangeListeners(dataName: string): void {
    this.m_bindings.FireChangeListeners(dataName);
  }
  /** Asks for a list's options. The query contains values of the form, so it runs again when one of them changes. */
  RequestDynamicListQuery(elementId: string, queryTemplate: string, isFirstTime?: boolean): void {
    this.m_options.RequestDynamicListQuery(elementId, queryTemplate, isFirstTime);
  }
  /** Fills the list that has asked for these options. */
  ReturnSelectOptions(options: SelectOptions): void {
    this.m_options.ReturnSelectOptions(options);
  }
  /** Fills the form's position fields with the device's position, unless they have a value or the form is read-only. */
  RequestGPS(): void {
    this.m_position.RequestGPS();
  }

  /** Leads the user to a field because of which the host has not stored the form. */
  ShowField(field: FieldPlace): void {
    this.m_guide.Show(field);
  }

  /** Gives the focus to the first field that the user can fill in. */
  FocusFirstField(): void {
    this.m_guide.FocusFirst();
  }

  // Pictures

  /** Shows a picture that the host has loaded for an image of the form. */
  DisplayImage(path: ImagePath): void {
    this.m_media.DisplayImage(path);
  }
  /** Takes the host's report on a selector's files. Without one, nothing happens. */
  ImagesSelected(report?: AttachmentReport | string | null): void {
    this.m_media.ImagesSelected(report);
  }
  /** Opens the attachments window for a selector that lies in `parent`. */
  DisplayImageManager(builder: FormBuilder, selector: ImageSelector, parent: FormParent, actions: MediaActions): void {
    builder.m_media.DisplayImageManager(selector, parent, actions);
  }
  /** Asks the host to add a file to a selector. The element and its id are the selector's own. */
  UploadCallback(_element: View, _elementId: string | undefined, selector: ImageSelector, action: MediaAction): void {
    this.m_media.UploadCallback(selector, action);
  }

  // Layout, styles and the keyboard

  public CorrectPositioning(definition: ElementDefinition): void {
    correctPositioning(definition);
  }
  LayoutInFlow(element: PlacedView, definition: Pick<ElementDefinition, 'IsPercent'>, parent: FormParent): void {
    this.m_flow.LayoutInFlow(element, definition, parent);
  }
  ResetFlow(): void {
    this.m_flow.ResetFlow();
  }
  NeedsScrollPadding(children: ElementDefinition[]): boolean {
    return this.m_flow.NeedsScrollPadding(children);
  }
  BuildStyleGroups(form: FormRecord): void {
    this.m_styles.BuildStyleGroups(form);
  }
  /** Returns the named style over the parent's, or the parent's alone if there is no such style. */
  GetStyle(styleName: string | null | undefined, parentStyle?: Style): Style | undefined {
    return this.m_styles.GetStyle(styleName, parentStyle);
  }
  public MergeStyles(parentStyle: Style | undefined, childStyle: Style): Style {
    return mergeStyles(parentStyle, childStyle);
  }
  ApplyStyle(view: PlacedView, styleName: string | null | undefined, parentStyle?: Style): void {
    const style = this.GetStyle(styleName, parentStyle);
    if (style) applyStyle(view, style);
  }
  OnKeyboardShow(width: number, height: number): void {
    this.m_keyboard.OnKeyboardShow(width, height);
  }
  /** Without a selected input the offset is kept, because a date field scrolls back to it when its pop-up closes. */
  OnKeyboardHide(): void {
    if (this.m_selectedInput && !this.m_selectedInput.DontResetScroll) this.m_keyboard.OnKeyboardHide();
  }

  // Scripts

  public static CheckEqual(leftHand: unknown, rightHand: unknown): boolean {
    return checkEqual(leftHand, rightHand);
  }
  AttachScripts(control: FormControl, definition: ElementDefinition): void {
    attachScripts(control, definition);
  }
  /** Runs the script's actions if its conditions hold. An error is logged, and ends the script. */
  ExecuteScript(script: FormScript): void {
    this.m_scripts.ExecuteScript(script);
  }
  ExecuteStyleAction(action: ScriptAction): void {
    this.m_scripts.ExecuteStyleAction(action);
  }
  ExecuteValueAction(action: ScriptAction): void {
    this.m_scripts.ExecuteValueAction(action);
  }
  ExecuteMathAction(action: ScriptAction): void {
    this.m_scripts.ExecuteMathAction(action);
  }
  ExecutePromptAction(action: ScriptAction): void {
    Alert(textOf(action.Expression), null, '');
  }

  /** Counts only text controls whose text is a number. */
  public SumControls(elementIds: string[]): number {
    return this.m_scripts.Calculate('Sum', elementIds);
  }
  /** Counts only text controls whose text is a number. */
  public AvgControls(elementIds: string[]): number {
    return this.m_scripts.Calculate('Average', elementIds);
  }
  /** Counts only text controls whose text is a number. */
  public MultControls(elementIds: string[]): number {
    return this.m_scripts.Calculate('Product', elementIds);
  }
  /** Counts only text controls whose text is a number. */
  public MaxControls(elementIds: string[]): number {
    return this.m_scripts.Calculate('Max', elementIds);
  }
  /** Counts only text controls whose text is a number. */
  public MinControls(elementIds: string[]): number {
    return this.m_scripts.Calculate('Min', elementIds);
  }
}
