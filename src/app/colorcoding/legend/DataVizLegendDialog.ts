/*
 * Shows one row for each rule of a visualization below a toolbar that switches many rules, or the
 * uncoloured background, at once. The presses change the record and then go through `_Apply`,
 * which redraws the list and asks the widget to update the model. Before asking, it keeps the
 * switches that were last applied, so that a refusal can put them back. The record belongs to the
 * status bar field and outlives the popup, so `SetData` must run before the rows mean anything.
 */
import { Button } from '../../../pyxclientfx/controls/buttons/Button';
import { sendToUiThread } from '../../../pyxclientfx/core/bridge/send';
import { ButtonState } from '../../../pyxclientfx/core/enums';
import { LOGI } from '../../../pyxclientfx/core/log';
import { ResourcePath } from '../../../pyxclientfx/images/paths/ResourcePath';
import { ListView } from '../../../pyxclientfx/lists/ListView';
import { StatusFieldDialog } from '../../../pyxclientfx/statusbar/StatusFieldDialog';
import { ContainerView } from '../../../pyxclientfx/views/ContainerView';
import { DataVizData } from '../data/DataVizData';
import { type DataVizLegend, DataVizUi } from '../data/DataVizUi';
import { rulesOf } from '../data/rules';
import { LegendIcons } from '../icons';
import { IconToolButton } from '../kit/IconToolButton';
import { LayoutScheme, Theme } from '../kit/theme';
import { DataVizLegendUi } from '../strings';
import { LegendItemView } from './LegendItemView';

const SIZE = 300;
const ROW_HEIGHT = 44;

/** Whether the model shows the elements of each rule, and those that no rule colours. */
interface Switches {
  displayed: readonly (boolean | undefined)[];
  background: boolean;
}

/** The popup that lists the rules of the active visualization, and hides and shows their elements. */
export class DataVizLegendDialog extends StatusFieldDialog implements DataVizLegend {
  readonly listView = new ListView();
  toggleBackgroundButton: Button;
  /** The field's record, which the popup changes in place. */
  private m_dataViz = new DataVizData();
  private m_displaysBackground = true;
  /**
   * What the model was last asked to show, and the state to which a refused change returns.
   */
  private m_appliedSwitches: Switches = { displayed: [], background: true };
  /**
   * The widget at the time the popup was built. `_Apply` calls whichever widget exists by then and
   * passes this one along, so that the callee can compare them.
   */
  private readonly m_widget = DataVizUi.DataViz;

  constructor() {
    // Without a title, the dialog would have no label for the visualization's name.
    super(' ');
    const list = this.listView;
    list.Configure({ background: Theme.bottomDrawerPaneBackgroundColor, rowHeight: ROW_HEIGHT });
    list.CreateItemView = () => this.CreateItemView();
    list.ConfigureItemView = (view: LegendItemView, position) => this.ConfigureItemView(view, position);
    const content = new ContainerView();
    content.Configure({ width: SIZE, height: SIZE, background: Theme.listItemBackgroundColor });
    content.FillV([this.CreateToolbar(), list], 0, 0, 0, 0);
    this._SetScrollingContent(content);
  }

  SetData(data: DataVizData, displayBackgroundElements: boolean): void {
    this.m_dataViz = data;
    this.RefreshValueList();
    this._SetDisplaysBackground(displayBackgroundElements);
    // The snapshot comes last because it reads the background switch that the line above sets.
    this.m_appliedSwitches = this._GetSwitches();
  }

  SetupStatusDialog(dataViz: DataVizData): void {
    this.SetTitle(dataViz.Header.Name);
  }

  /** Counts that arrive just after the popup has closed still reach the record, for the next popup. */
  SetDataVizCount(counts: readonly number[]): void {
    // Counts belong to rules by position. With three rules and the counts [4, 0], the rows end in
    // "(4)" and "(0)", and the third shows its name alone.
    for (const [index, rule] of rulesOf(this.m_dataViz).entries()) rule.Count = counts[index];
    this.RefreshValueList();
  }

  private RefreshValueList(): void {
    // It also runs when only the contents of rows have changed and their number has not. Once the
    // popup's lifetime has ended, the list is left alone.
    if (!this.Lifetime.IsEnded) this.listView.SetItemCount(rulesOf(this.m_dataViz).length);
  }

  ShouldDisplayBackgroundElements(): boolean {
    return this.m_displaysBackground;
  }

  // The rows

  CreateItemView(): LegendItemView {
    LOGI('DataVizLegendDialog.CreateItemView');
    return new LegendItemView();
  }

  ConfigureItemView(view: LegendItemView, position: number): void {
    const rules = rulesOf(this.m_dataViz);
    const rule = rules[position];
    if (!rule) {
      LOGI(`Request(${position}) beyond bounds(${rules.length})!`);
      // Otherwise a view that had shown a rule before would go on toggling that rule.
      view.OnToggle = () => {};
      return;
    }
    view.SetRule(rule);
    view.OnToggle = () => {
      // A rule whose switch was never set counts as hidden here, so its first press shows it.
      rule.IsDisplayed = !rule.IsDisplayed;
      this._Apply();
    };
  }

  // The toolbar

  public CreateToolbar(): ContainerView {
    const { toolbarSize } = LayoutScheme;
    this.toggleBackgroundButton = this.CreateToolbarToggleButton(
      toolbarSize,
      'toggleBackgroundButton',
      LegendIcons.IsolateIconName,
      LegendIcons.IsolateRemoveIconName,
      () => this.OnToggleBackgroundElements(),
    );
    // The button must exist by now, because this sets its state and tooltip.
    this._SetDisplaysBackground(this.m_displaysBackground);
    const { TOOLTIP_ShowAll, TOOLTIP_HideAll, TOOLTIP_InvertSelection } = DataVizLegendUi;
    const buttons = [
      this.toggleBackgroundButton,
      new IconToolButton(() => this.OnShowAllValues(), LegendIcons.EyeVisibleIconName, TOOLTIP_ShowAll, true),
      new IconToolButton(() => this.OnHideAllValues(), LegendIcons.EyeNotVisibleIconName, TOOLTIP_HideAll, true),
      new IconToolButton(
        () => this.OnToggleAllValues(),
        LegendIcons.EyeHalfAndHalfIconName,
        TOOLTIP_InvertSelection,
        true,
      ),
    ];
    const toolbar = new ContainerView();
    toolbar.Configure({ height: toolbarSize, background: Theme.toolbarBackgroundColor });
    toolbar.FillH(buttons, 0, 0, null, 0);
    return toolbar;
  }

  private CreateToolbarToggleButton(
    size: number,
    id: string,
    inactiveIconPath: string,
    activeIconPath: string,
    pressGestureHandler: () => void,
  ): Button {
    const button = new Button();
    button.Configure({ id, width: size, height: size, background: Theme.toolbarBackgroundColor });
    button.OnPressed(pressGestureHandler);
    // The icon depends on whether the button is active at the moment of drawing, so a change of
    // state appears with the next call.
    const showIcon = (isUnderMouse: boolean) => {
      const icon = new ResourcePath(button.IsActive() ? activeIconPath : inactiveIconPath);
      const color = isUnderMouse ? Theme.activeForegroundColor : Theme.foregroundColor;
      button.SetIcon(icon, color, LayoutScheme.buttonIconSize);
    };
    showIcon(false);
    button.OnApplyStyle((state) => {
      // While the button is pressed, it keeps the icon it had.
      if (state !== ButtonState.Pressed) showIcon(state === ButtonState.MouseOver);
      return true;
    });
    return button;
  }

  private OnToggleBackgroundElements(): void {
    this._SetDisplaysBackground(!this.m_displaysBackground);
    this._Apply();
    // The field is read again after `_Apply`. If the change is refused during that call,
    // `_Restore` has already reset the field, and the shared flag then agrees with it.
    DataVizUi.DisplayBackgroundElements = this.m_displaysBackground;
  }

  private OnShowAllValues(): void {
    DataVizUi.DataViz?.SetAllDataVizRulesDisplay(this.m_dataViz, true);
    this._Apply();
  }

  private OnHideAllValues(): void {
    DataVizUi.DataViz?.SetAllDataVizRulesDisplay(this.m_dataViz, false);
    this._Apply();
  }

  private OnToggleAllValues(): void {
    // Each rule is inverted by itself, so shown, hidden, shown becomes hidden, shown, hidden.
    for (const rule of rulesOf(this.m_dataViz)) rule.IsDisplayed = !rule.IsDisplayed;
    this._Apply();
  }

  override OnDestroy(): void {
    // With `hide` false, the field forgets this popup but keeps its button and the visualization,
    // so that the legend can be opened again.
    sendToUiThread('DataViz.Messages.CloseLegend', { hide: false });
    super.OnDestroy();
  }

  /** The tooltip tells what the next press does. */
  private _SetDisplaysBackground(displaysBackground: boolean): void {
    const { TOOLTIP_Isolate, TOOLTIP_UndoIsolate } = DataVizLegendUi;
    this.m_displaysBackground = displaysBackground;
    // Active means isolated: the button lights up when the background is hidden.
    this.toggleBackgroundButton.SetActive(!displaysBackground);
    this.toggleBackgroundButton.SetTooltip(displaysBackground ? TOOLTIP_Isolate : TOOLTIP_UndoIsolate);
  }

  private _Apply(): void {
    // The rules have already changed when this runs, so the earlier state can come only from the
    // snapshot. If the second of two shown rules is hidden, `former` holds [true, true] and the
    // new snapshot [true, false]. A refusal sets the second rule back to true.
    const former = this.m_appliedSwitches;
    this.m_appliedSwitches = this._GetSwitches();
    this.RefreshValueList();
    DataVizUi.DataViz?.UpdateDataViz(this.m_widget, this.m_dataViz, this.m_displaysBackground, () =>
      this._Restore(former),
    );
  }

  private _GetSwitches(): Switches {
    // The flags are copied out because the rules change in place. A kept reference to the rules
    // would change along with them.
    const displayed = rulesOf(this.m_dataViz).map(({ IsDisplayed }) => IsDisplayed);
    return { displayed, background: this.m_displaysBackground };
  }

  /** The model still shows what the former switches say. */
  private _Restore(switches: Switches): void {
    this.m_appliedSwitches = switches;
    // This sets the switches directly and does not call `_Apply`, so going back sends no further
    // request.
    for (const [index, rule] of rulesOf(this.m_dataViz).entries()) rule.IsDisplayed = switches.displayed[index];
    DataVizUi.DisplayBackgroundElements = switches.background;
    this._SetDisplaysBackground(switches.background);
    this.RefreshValueList();
  }
}
