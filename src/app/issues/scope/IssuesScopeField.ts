/*
 * Builds a status bar field from a label and a drop-down that opens upwards. Loading the field
 * creates both views and lays them out in a row, and each layout change of the status bar sets the
 * width again from fixed sizes and the current margin. The choice stays in the picker.
 */
import { HorizontalAlignment, VerticalAlignment } from '../../../pyxclientfx/core/enums';
import { LINE_FACTOR, StatusField, type StatusFieldParams } from '../../../pyxclientfx/statusbar/StatusField';
import { TextView } from '../../../pyxclientfx/text/TextView';
import { ColorScheme } from '../../../pyxclientfx/theming/ColorScheme';
import { LayoutScheme } from '../../../pyxclientfx/theming/LayoutScheme';
import { PlatformTextSizes } from '../../../pyxclientfx/theming/platformStyles';
import { setAccessibleName } from '../../../pyxclientfx/views/helpers/setAccessibleName';
import { PunchlistUi } from '../strings';
import { SelectionModePicker, type SelectionScopeEntry } from './SelectionModePicker';

const LABEL_WIDTH = 120;
const PICKER_WIDTH = 100;

/**
 * SetSelectedMode matches the value, not the position, and the number of visible rows follows the
 * length of this list.
 */
const SelectionModes: readonly SelectionScopeEntry[] = [
  { label: 'Element', value: 0 },
  { label: 'Assembly', value: 1 },
];

/** A status field that offers an element or its assembly as the scope of issues. Nothing reads the choice yet. */
export class IssuesScopeField extends StatusField {
  private m_SelectionScopeLabel: TextView;
  m_SelectionModePicker: SelectionModePicker;

  GetName(): string {
    return 'IssuesScope';
  }

  override OnLoad(params?: StatusFieldParams | null): void {
    super.OnLoad(params);
    const { VerySmallMargin, SmallMargin } = LayoutScheme.Current;
    this.m_SelectionScopeLabel = createLabel();
    this.m_SelectionModePicker = createPicker();
    this.FillH(
      [this.m_SelectionScopeLabel, SmallMargin, this.m_SelectionModePicker],
      VerySmallMargin,
      null,
      null,
      null,
    );
  }

  public CalculateWidth(): number {
    // With a small margin of 8, for example, the width is 120 + 100 + 4 * 8 = 252. It doesn't
    // depend on the texts or on the views, so it can be calculated before OnLoad.
    return LABEL_WIDTH + PICKER_WIDTH + 4 * LayoutScheme.Current.SmallMargin;
  }

  OnStatusBarLayoutChanged(): void {
    this.SetWidth(this.CalculateWidth());
  }

  /** No message concerns this field. */
  HandleMessages(): void {}
}

function createLabel(): TextView {
  const text = PunchlistUi.l10n.ISSUES_LABEL_SelectionScope;
  const label = new TextView();
  label.Configure({
    width: LABEL_WIDTH,
    text: {
      text,
      size: PlatformTextSizes.Current.Body,
      color: ColorScheme.Current.StatusBarButtonForegroundColor,
      alignment: HorizontalAlignment.Right,
      verticalAlignment: VerticalAlignment.Middle,
      padding: [2, 0, 2, 0],
    },
  });
  label.GetHeightFromPlatformTarget();
  label.SetTooltip(text);
  // The tooltip needs the pointer events of the label.
  label.SetForceEnablePointerEvents();
  return label;
}

function createPicker(): SelectionModePicker {
  const picker = new SelectionModePicker();
  picker.SetWidth(PICKER_WIDTH);
  picker.LoadPickListValues(SelectionModes);
  picker.SetVisibleOptionRowsCount(SelectionModes.length);
  picker.SetOptionHeight(LINE_FACTOR * PlatformTextSizes.Current.Body);
  picker.SetOpenUpwards(true);
  // The mode is looked up among the loaded entries, so this has to follow LoadPickListValues. Mode
  // 0 selects "Element".
  picker.SetSelectedMode(0);
  // The picker gets the same name as the visible label, which is a separate view.
  setAccessibleName(picker, PunchlistUi.l10n.ISSUES_LABEL_SelectionScope);
  return picker;
}
