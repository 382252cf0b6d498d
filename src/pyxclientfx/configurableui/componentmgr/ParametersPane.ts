import { DropDownControl } from '../../controls/dropdown/DropDownControl';
import type { MessageHandlerFunction } from '../../core/bridge/MessageManager';
import type { DataArgument, ReplyData, RequestData, RequestType } from '../../core/bridge/messageTypes';
import { sendRequest, sendWithoutReply } from '../../core/bridge/send';
import { FontStyle } from '../../core/enums';
import { PyxClientFx } from '../../core/facade/PyxClientFx';
import { LatestRequest } from '../../core/lifetime/LatestRequest';
import { LOGW } from '../../core/log';
import { TextView } from '../../text/TextView';
import { setAccessibleName } from '../../views/helpers/setAccessibleName';
import { VerticalScrollView } from '../../views/scrolling/VerticalScrollView';
import type { View } from '../../views/View';
import { ViewGroup } from '../../views/ViewGroup';
import { LOG_NAMESPACE } from '../enums';
import type { ComponentDef } from './ComponentDef';
import { MyTextInputView } from './MyTextInputView';
import * as messages from './messages';
import { COLUMNS, Properties, ROW_HEIGHT } from './Properties';
import { QxPrimitiveValue } from './QxPrimitiveValue';
import { type ParameterSet, ParameterVariesPer, TsComponentParameter } from './TsComponentParameter';

const VISIBLE_OPTIONS = 5;
const TEXT_INSET = 4;
const WIDEST_NAME = 300;

/**
 * Shows the parameters of a component's variation, and sends the user's choices and edits to the host. Each choice
 * requests the data that depends on it: first the components, then a component's variations, then the parameters.
 */
export class ParametersPane extends ViewGroup {
  static readonly Name = 'PyxClientFx_ComponentMgr_Parameters';

  m_componentDropDown: DropDownControl | null = null;
  m_variationNameDropDown: DropDownControl | null = null;
  /** The heading below which the first row begins. */
  private m_headingsRowFirstCol: TextView | null = null;
  m_parametersContainer: VerticalScrollView | null = null;
  /** The row that last had the focus. */
  m_currentParameterIndex = 0;
  /** False while no parameter set is loaded, so edits are ignored. */
  private m_haveParameters = false;
  private m_components: ComponentDef[] | null = null;
  m_component: ComponentDef | null = null;
  m_variationNames: string[] | null = null;
  m_variationName: string | null = null;
  private m_parameters: ParameterSet | null = null;
  /** An optional handler for the message that shows the editor. */
  private m_messageHandler: MessageHandlerFunction | null = null;
  private readonly m_question = new LatestRequest(this.Lifetime);

  override OnLoad(): void {
    const container = this.GetContainerView();
    this.m_componentDropDown = this._AddDropDown('Component...', container.LeftTopCorner(), {
      getText: (position) => this.m_components?.[position]?.name,
      choose: (position) => this._ChooseComponent(position),
    });
    this.m_variationNameDropDown = this._AddDropDown('Type...', this.m_componentDropDown.LeftBottomCorner(), {
      getText: (position) => this.m_variationNames?.[position],
      choose: (position) => this._ChooseVariationName(position),
    });
    this.m_headingsRowFirstCol = this.AddColHeadings(this.m_variationNameDropDown);
    this.m_parametersContainer = new VerticalScrollView();
    this.m_parametersContainer.SetBackgroundColor(Properties.BackgroundColor);
    this.m_parametersContainer.LeftTopCorner().Align(this.m_headingsRowFirstCol.LeftBottomCorner());
    this.m_parametersContainer.RightBottomCorner().Align(container.RightBottomCorner());
    this.m_parametersContainer.OnLayoutChanged = () => this._FitNames();
    this.m_parametersContainer.RequestLayoutChangedCallback();
    container.AddView(this.m_parametersContainer);
    this.PopulateComponentsDropDown();
  }

  /** The views remain in the container, and must no longer send to the host through this pane. */
  override OnDestroy(): void {
    this.m_haveParameters = false;
    if (this.m_messageHandler) {
      PyxClientFx.Messages.RemoveHandlerFunction(
        messages.MESSAGE_ComponentMgr_ParametersEditor_Show,
        this.m_messageHandler,
      );
    }
    super.OnDestroy();
  }

  private _AddDropDown(placeholder: string, corner: View, options: DropDownOptions): DropDownControl {
    const dropDown = new DropDownControl();
    dropDown.LeftTopCorner().Align(corner);
    dropDown.SetBackgroundColor(Properties.BackgroundColor);
    dropDown.SetOptionHeight(ROW_HEIGHT);
    dropDown.SetPlaceholderText(placeholder);
    dropDown.SetVisibleOptionRowsCount(VISIBLE_OPTIONS);
    dropDown.OnCreateOptionView = () => {
      const option = new TextView();
      option.SetTextPadding(TEXT_INSET, 0, TEXT_INSET, 0);
      return option;
    };
    dropDown.OnConfigureOptionView = (view, position) => (view as TextView).SetText(options.getText(position));
    dropDown.OnOptionSelected = (position) => {
      if (!this.__destroyed) options.choose(position);
    };
    this.GetContainerView().AddView(dropDown);
    return dropDown;
  }

  private _ChooseComponent(position: number): void {
    const component = this.m_components?.[position];
    if (!component) return;
    this.m_component = component;
    this.OnComponentChange();
  }

  private _ChooseVariationName(position: number): void {
    const name = this.m_variationNames?.[position];
    if (name === undefined) return;
    this.m_variationName = name;
    this.OnVariationNameChange();
  }

  // Choices

  /** The new component has no variations or parameters until the host replies. */
  private OnComponentChange(): void {
    sendWithoutReply(messages.MESSAGE_ComponentMgr_ParametersEditor_OnComponentChosen, this.m_component);
    this._ShowVariationNames([]);
    this.AddParametersToDialog({});
    if (this.m_component) this.PopulateVariationNamesDropDown();
  }

  private OnVariationNameChange(): void {
    const choice = { component: this.m_component, variationName: this.m_variationName };
    sendWithoutReply(messages.MESSAGE_ComponentMgr_ParametersEditor_OnVariationNameChoosen, choice);
    this.AddParametersToDialog({});
    this.PopulateParameterGrid();
  }

  /** Sends the whole parameter set as the grid shows it. */
  OnParameterChange(): void {
    if (!this.m_haveParameters) return;
    this.m_parameters = this.GetParametersFromDialog();
    sendWithoutReply(messages.MESSAGE_ComponentMgr_ParametersEditor_OnChange, {
      component: this.m_component,
      variationName: this.m_variationName,
      parameters: this.m_parameters,
    });
  }

  // Requests to the host

  private PopulateComponentsDropDown(): void {
    this._Ask(messages.MESSAGE_ComponentMgr_QueryComponents, null, (components) => {
      this.m_components = components;
      showOptions(this.m_componentDropDown, components.length);
      if (components.length > 0) {
        // Selecting the option also runs the change handler.
        this.m_componentDropDown?.SelectOption(Math.max(components.indexOf(this.m_component!), 0));
        return;
      }
      this.m_component = null;
      this.m_componentDropDown?.ClearCurrentOptionView();
      this.OnComponentChange();
    });
  }

  /** Keeps the chosen name when the component has a variation of that name. */
  private PopulateVariationNamesDropDown(): void {
    const question = { component: this.m_component?.name };
    this._Ask(messages.MESSAGE_ComponentMgr_QueryVariationNames, question, (names) => {
      this._ShowVariationNames(names);
      if (names.length > 0) {
        this.m_variationNameDropDown?.SelectOption(Math.max(names.indexOf(this.m_variationName!), 0));
        return;
      }
      this.m_variationName = '';
      this.OnVariationNameChange();
    });
  }

  private _ShowVariationNames(names: string[]): void {
    this.m_variationNames = names;
    this.m_variationNameDropDown?.ClearCurrentOptionView();
    showOptions(this.m_variationNameDropDown, names.length);
  }

  private PopulateParameterGrid(): void {
    const question = { component: this.m_component, variationName: this.m_variationName };
    this._Ask(messages.MESSAGE_ComponentMgr_QueryParameters, question, (parameters) => {
      this.m_parameters = parameters;
      this.AddParametersToDialog(parameters);
      this.OnParameterChange();
    });
  }

  /** A reply that arrives after the next question, or after the pane is destroyed, is dropped. */
  private _Ask<Type extends RequestType>(
    type: Type,
    data: RequestData<Type>,
    onReply: (reply: ReplyData<Type>) => void,
  ): void {
    this.m_question
      .Track(sendRequest(type, ...([data] as DataArgument<RequestData<Type>>)))
      .Then(onReply, () => LOGW(LOG_NAMESPACE, `The host did not answer ${type}`));
  }

  // The grid

  /** Reads four cells per row, in column order. */
  private GetParametersFromDialog(): ParameterSet {
    const texts = (this.m_parametersContainer?.GetViews() ?? []).map((cell) => (cell as MyTextInputView).GetText());
    const entries: [string, TsComponentParameter][] = [];
    for (let i = 0; i < texts.length; i += COLUMNS.length) {
      const [name, value, type, variesPer] = texts.slice(i);
      const variation = TsComponentParameter.VariesPerFromString(variesPer);
      entries.push([name, new TsComponentParameter(new QxPrimitiveValue(value, type), variation, true)]);
    }
    return Object.fromEntries(entries);
  }

  /** Replaces the rows. Cells report a change when their text is set, which must not count as a user's edit. */
  private AddParametersToDialog(parameters: ParameterSet): void {
    this.m_haveParameters = false;
    this.m_parametersContainer?.RemoveAllViews();
    let anchor: View = this.m_headingsRowFirstCol!;
    const entries = Object.entries(parameters);
    for (const [index, [name, parameter]] of entries.entries()) {
      anchor = this.AddParameterToDialog(name, parameter, index, anchor);
    }
    this._FitNames();
    this.m_currentParameterIndex = 0;
    this.m_haveParameters = entries.length > 0;
  }

  /** Gives the names the width that the other columns leave. */
  private _FitNames(): void {
    const [{ width: least }, ...others] = COLUMNS;
    const free = others.reduce((room, { width }) => room - width, this.m_parametersContainer!.GetWidth());
    const cells = this.m_parametersContainer!.GetViews().filter((_, index) => index % COLUMNS.length === 0);
    for (const cell of [this.m_headingsRowFirstCol!, ...cells]) {
      cell.SetWidth(Math.max(least, Math.min(free, WIDEST_NAME)));
    }
  }

  /** Adds a row below a cell and returns its first cell. Only per-instance values can be edited. */
  private AddParameterToDialog(name: string, parameter: TsComponentParameter, index: number, anchor: View): View {
    const { Value, VariesPer } = parameter;
    const texts = [name, Value.Value, Value.Type, TsComponentParameter.VariesPerToString(VariesPer)];
    const cells = texts.map((text, column) => {
      const isEditable = column === 1 && VariesPer === ParameterVariesPer.Instance;
      return this._CreateCell(text, index, isEditable, column === 1 ? name : COLUMNS[column].heading);
    });
    this._AddRow(cells, anchor, this.m_parametersContainer!);
    return cells[0];
  }

  private _CreateCell(text: string, index: number, isEditable: boolean, label: string): MyTextInputView {
    const cell = new MyTextInputView(index, this);
    setAccessibleName(cell, label);
    cell.SetTextStyle(isEditable ? FontStyle.Normal : FontStyle.Italic);
    cell.SetEditable(isEditable);
    cell.SetText(text);
    return cell;
  }

  /** Returns the first heading, below which the grid begins. */
  private AddColHeadings(anchor: View): TextView {
    const headings = COLUMNS.map(({ heading }) => {
      const view = new TextView();
      view.SetText(heading);
      view.SetBackgroundColor(Properties.BackgroundColor);
      view.SetTextColor(Properties.HeadingsForegroundColor);
      return view;
    });
    this._AddRow(headings, anchor, this.GetContainerView());
    return headings[0];
  }

  /** Places one text per column, side by side, with the first below the anchor. */
  private _AddRow(texts: TextView[], anchor: View, container: { AddView(view: View): unknown }): void {
    let corner = anchor.LeftBottomCorner();
    for (const [column, text] of texts.entries()) {
      text.SetTextSize(Properties.TextSize);
      text.SetTextPadding(TEXT_INSET, 0, TEXT_INSET, 0);
      text.SetDimensions(COLUMNS[column].width, ROW_HEIGHT);
      text.LeftTopCorner().Align(corner);
      container.AddView(text);
      corner = text.RightTopCorner();
    }
  }

  override GetName(): string {
    return ParametersPane.Name;
  }
}

interface DropDownOptions {
  getText(position: number): string | undefined;
  choose(position: number): void;
}

/** Refreshes the options even when their count is unchanged. */
function showOptions(dropDown: DropDownControl | null, count: number): void {
  dropDown?.SetOptionCount(count);
  dropDown?.ReloadOptions(true);
}
