/*
 * Builds three widgets of a stage: one sets how the drawings look, one opens and closes other
 * widgets, and one leads to other screens. Each fills itself in AddContent with rows or link
 * buttons. Drawing settings are kept in the shared `review` object, while layouts, panels and
 * widget states are changed through the framework's manager or the current stage. The layout
 * listener is registered while the content is built and removed in OnDestroy, so the two must stay
 * paired.
 */
import { ConfigurableUiEvent, WidgetState } from '../../src/pyxclientfx/configurableui/enums';
import { ConfigurableUiManager } from '../../src/pyxclientfx/configurableui/manager/ConfigurableUiManager';
import { CheckBoxControl } from '../../src/pyxclientfx/controls/CheckBoxControl';
import { DropDownControl } from '../../src/pyxclientfx/controls/dropdown/DropDownControl';
import { SliderControl } from '../../src/pyxclientfx/controls/native/SliderControl';
import { SwitchControl } from '../../src/pyxclientfx/controls/native/SwitchControl';
import { CheckBoxState } from '../../src/pyxclientfx/core/enums';
import { TextView } from '../../src/pyxclientfx/text/TextView';
import { PlatformTextSizes } from '../../src/pyxclientfx/theming/platformStyles';
import type { ContainerView } from '../../src/pyxclientfx/views/ContainerView';
import { GAP, linkButton, MARGIN, row } from './looks';
import { openStage } from './openStage';
import { PlantWidget } from './PlantWidget';
import { review } from './review';

/** Leaves room for the name beside it, also in the narrow widgets of a phone. */
const CONTROL_WIDTH = 96;
/** Of the drawings, in per cent: paler ones couldn't be read. */
const LEAST_STRENGTH = 20;

/** How the drawings look, and what stands around them. */
export class ViewWidget extends PlantWidget {
  /**
   * Kept in a field because OnDestroy has to unregister the very function that was registered.
   */
  private m_onLayoutChanged: () => boolean;

  override AddContent(): void {
    const strength = new SliderControl();
    strength.SetWidth(CONTROL_WIDTH);
    // The slider holds only the part above the minimum, so it ends at 100 - 20 = 80. A stored
    // strength of 70 is shown as 50, and a slider value of 50 is stored as 70 again.
    strength.SetMaxValue(100 - LEAST_STRENGTH);
    strength.SetCurrentValue(review.strength - LEAST_STRENGTH);
    strength.OnValueChanged = (value) => review.Change(() => (review.strength = LEAST_STRENGTH + value));
    const tags = toggle(review.showsTags, (isOn) => review.Change(() => (review.showsTags = isOn)));
    const progress = toggle(review.showsProgress, (isOn) => {
      review.showsProgress = isOn;
      // Without a current stage the choice is still stored, and no panel is touched.
      const panel = this.CurrentStage?.GetBottomExternalPanel();
      if (isOn) panel?.Open();
      else panel?.Close();
    });
    this.Stack([
      this._CreateLayoutPicker(),
      GAP / 2,
      row('Tags on parts', tags),
      row('Progress bar', progress),
      row('Line strength', strength),
    ]);
  }

  override OnDestroy(): void {
    ConfigurableUiManager.GetManager().UnregisterMessageListener(null, this.m_onLayoutChanged);
    super.OnDestroy();
  }

  private _CreateLayoutPicker(): DropDownControl {
    const manager = ConfigurableUiManager.GetManager();
    // Read once: the option index is the index in this array, for the labels, the selection and
    // the opening alike.
    const layouts = manager.GetAllContentLayouts();
    const picker = new DropDownControl();
    picker.OnCreateOptionView = () => {
      const option = new TextView();
      option.SetTextSize(PlatformTextSizes.Current.Body);
      option.SetTextPadding(MARGIN, 0, MARGIN, 0);
      return option;
    };
    picker.OnConfigureOptionView = (option, index) => (option as TextView).SetText(layouts[index].GetContentLayoutId());
    picker.SetOptionCount(layouts.length);
    picker.OnOptionSelected = (index) => {
      // Skips the layout that is already active, so a selection made by showActive cannot open it
      // again.
      if (layouts[index] !== manager.ContentLayout()) layouts[index].Open();
    };
    const showActive = () => picker.SelectOption(layouts.indexOf(manager.ContentLayout()!));
    this.m_onLayoutChanged = () => {
      // A stage over this one has a layout of its own.
      if (manager.Frontstage() === this.CurrentStage) showActive();
      return false;
    };
    manager.RegisterMessageListener(ConfigurableUiEvent.ActiveLayoutChanged, this.m_onLayoutChanged);
    // The listener hears only of later changes, so the first selection is made here.
    showActive();
    return picker;
  }
}

/** Opens and closes the other widgets of the stage. */
export class WidgetsWidget extends PlantWidget {
  override AddContent(): void {
    this.Stack(['Parts', 'Reviewed', 'Properties', 'Notes'].map((name) => this._CreateRow(name)));
  }

  private _CreateRow(name: string): ContainerView {
    const box = new CheckBoxControl();
    // Looks the widget up at each use instead of keeping it. The key is the label in lower case:
    // 'Parts' finds 'parts'.
    const findWidget = () => this.CurrentStage?.GetWidgets().get(name.toLowerCase());
    // Only the state Off clears the box. With another state, or no such widget, it starts ticked.
    const isClosed = findWidget()?.GetCurrentState() === WidgetState.Off;
    box.SetCheckedState(isClosed ? CheckBoxState.Off : CheckBoxState.On);
    box.OnPressed(() => {
      // Relies on the box having changed before this handler runs: a box that is now ticked opens
      // the widget.
      const isOpen = box.GetCheckedState() === CheckBoxState.On;
      findWidget()?.ChangeWidgetState(isOpen ? WidgetState.Open : WidgetState.Off);
    });
    return row(name, box);
  }
}

/** Leads to the other screens. */
export class ScreensWidget extends PlantWidget {
  override AddContent(): void {
    this.Stack(
      [
        linkButton('start', 'Start', () => openStage('Start')),
        linkButton('search', 'Find a part', () => openStage('Find')),
        linkButton('report', 'Report', () => openStage('Report')),
        linkButton('hub', 'Hub', () => this._OpenHub()),
      ],
      GAP,
    );
  }

  private _OpenHub(): void {
    const screen = this.CurrentStage?.GetViewContext()?.GetContainerView();
    // Opens the hub at the middle of the screen: 800 by 600 gives 400, 300.
    if (screen) this.CurrentStage?.GetHubControl()?.Open(screen.GetWidth() / 2, screen.GetHeight() / 2);
  }
}

/**
 * The state is set before the callbacks are attached, so the initial value isn't reported as a
 * change.
 */
function toggle(isOn: boolean, onChange: (isOn: boolean) => void): SwitchControl {
  const control = new SwitchControl();
  control.GetWidthFromPlatformTarget();
  control.SetState(isOn);
  control.OnChecked = () => onChange(true);
  control.OnUnchecked = () => onChange(false);
  return control;
}
