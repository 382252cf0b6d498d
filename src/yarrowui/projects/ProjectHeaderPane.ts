import { QM_Project_Label, QM_Project_Number } from '../../larkspur/vocabulary/projects';
import { DropDownControl } from '../../pyxclientfx/controls/dropdown/DropDownControl';
import { HorizontalAlignment, VerticalAlignment } from '../../pyxclientfx/core/enums';
import { TextView } from '../../pyxclientfx/text/TextView';
import { ColorScheme as FrameworkColors } from '../../pyxclientfx/theming/ColorScheme';
import { ContainerView } from '../../pyxclientfx/views/ContainerView';
import { freeEdges } from '../../pyxclientfx/views/helpers/edges';
import { setAccessibleName } from '../../pyxclientfx/views/helpers/setAccessibleName';
import { ColorScheme } from '../core/ColorScheme';
import { LayoutScheme } from '../core/LayoutScheme';
import { DeviceIsPhone, GetDeviceScreenWidth } from '../helpers/device';
import { YarrowUiSearchBox } from '../inputs/YarrowUiSearchBox';
import { PyxClientFxUiHorizontalPicker } from '../pickers/PyxClientFxUiHorizontalPicker';
import { SortButton } from '../sorting/SortButton';
import type { SortableList } from '../sorting/SortOptionsView';
import { modeTitles } from './modes';
import { onHover } from './onHover';
import { projectStrings } from './strings';

export const PANE_BACKGROUND = 0xdce0e3ff;
const HEIGHT = 48;
const SEARCH_BOX_WIDTH = 260;
const SORT_HOVER_COLOR = 0xbcc4c8ff;
const SORT_FIELDS = [QM_Project_Number, QM_Project_Label];
const PICKER = { height: 32, width: 255, compactWidth: 210, minScreenWidth: 480, maxCompactScreenWidth: 667 };
const DROP_DOWN = { width: 120, cornerRadius: 4, labelHeight: 24, labelPadding: [8, 0, 0, 0] } as const;

export type ModePicker = PyxClientFxUiHorizontalPicker | DropDownControl;

/** The row above the chooser's list: the mode picker, the sort button and the search box. */
export class ProjectHeaderPane extends ContainerView {
  readonly searchBox = new YarrowUiSearchBox();
  readonly sortButton: SortButton;
  modePicker: ModePicker;
  private m_isShowingMode = false;

  /** `m_onModeSelected` is called when the user presses a mode, even the one that is shown. */
  constructor(
    list: SortableList,
    hasHoverStyle: boolean,
    private readonly m_onModeSelected: (mode: number) => void,
  ) {
    super();
    this.Configure({ height: HEIGHT, background: PANE_BACKGROUND });
    this.sortButton = createSortButton(list, hasHoverStyle);
    this.modePicker = this._AddPicker(DeviceIsPhone() && isScreenNarrow());
    this.AddView(this.sortButton);
    this.AddView(this.searchBox);
    this.searchBox.RightEdgeMidpoint().Align(this.RightEdgeMidpoint(), LayoutScheme.current.SmallMargin);
    if (DeviceIsPhone()) {
      this.PackFromLeft();
    } else {
      this.searchBox.SetWidth(SEARCH_BOX_WIDTH);
      this.sortButton.RightEdgeMidpoint().Align(this.searchBox.LeftEdgeMidpoint());
    }
  }

  /** A narrow screen gets the drop-down, any other the row of buttons. */
  IsPickerOutdated(): boolean {
    return isScreenNarrow() !== this.modePicker instanceof DropDownControl;
  }

  /** Replaces the picker with one of the kind that fits the screen. */
  ReplacePicker(): ModePicker {
    this.RemoveView(this.modePicker);
    this.modePicker = this._AddPicker(isScreenNarrow());
    this.PackFromLeft();
    return this.modePicker;
  }

  /** Marks a mode in the picker. Only the user's own choices are reported. */
  ShowMode(mode: number): void {
    this.m_isShowingMode = true;
    if (this.modePicker instanceof DropDownControl) this.modePicker.SelectOption(mode);
    else this.modePicker.SelectChoice(mode);
    this.m_isShowingMode = false;
  }

  /** Gives the search box the rest of the row, in place of its fixed width. */
  PackFromLeft(): void {
    freeEdges(this.sortButton);
    this.searchBox.UnsetWidth();
    this.sortButton.LeftEdgeMidpoint().Align(this.modePicker.RightEdgeMidpoint(), LayoutScheme.current.SmallMargin);
    this.searchBox.LeftEdgeMidpoint().Align(this.sortButton.RightEdgeMidpoint());
  }

  private _AddPicker(isDropDown: boolean): ModePicker {
    const onPicked = (mode: number) => {
      if (!this.m_isShowingMode) this.m_onModeSelected(mode);
    };
    const picker = isDropDown ? createDropDown(onPicked) : createHorizontalPicker(onPicked);
    picker.LeftEdgeMidpoint().Align(this.LeftEdgeMidpoint(), LayoutScheme.current.SmallMargin);
    this.AddView(picker);
    return picker;
  }
}

function isScreenNarrow(): boolean {
  return GetDeviceScreenWidth() < PICKER.minScreenWidth;
}

function createSortButton(list: SortableList, hasHoverStyle: boolean): SortButton {
  const { LABEL_Number, LABEL_Name } = projectStrings.Texts;
  const button = new SortButton(
    list,
    null,
    [LABEL_Number, LABEL_Name],
    SORT_FIELDS,
    SORT_FIELDS.indexOf(QM_Project_Label),
  );
  if (hasHoverStyle)
    onHover(button, (isOver) => button.SetBackgroundColor(isOver ? SORT_HOVER_COLOR : FrameworkColors.Transparent));
  return button;
}

function createHorizontalPicker(onPicked: (mode: number) => void): PyxClientFxUiHorizontalPicker {
  const picker = new PyxClientFxUiHorizontalPicker();
  const isCompact = DeviceIsPhone() && GetDeviceScreenWidth() <= PICKER.maxCompactScreenWidth;
  picker.SetDimensions(isCompact ? PICKER.compactWidth : PICKER.width, PICKER.height);
  picker.ConfigureFromTheme(ColorScheme.Light);
  picker.SetTitles(...modeTitles());
  picker.OnChoicePicked = onPicked;
  return picker;
}

function createDropDown(onPicked: (mode: number) => void): DropDownControl {
  const titles = modeTitles();
  const dropDown = new DropDownControl();
  dropDown.Configure({
    width: DROP_DOWN.width,
    background: ColorScheme.current.PickerInactiveBackground,
    corner: { radius: DROP_DOWN.cornerRadius },
    border: { color: ColorScheme.current.PickerDropdownBorder },
  });
  dropDown.OnCreateOptionView = () => new ModeOption();
  dropDown.OnConfigureOptionView = (option: ModeOption, position) => option.label.SetText(titles[position]);
  dropDown.OnOptionSelected = onPicked;
  dropDown.SetOptionHeight(PICKER.height);
  dropDown.SetOptionCount(titles.length);
  setAccessibleName(dropDown, projectStrings.Texts.LABEL_SelectProject);
  return dropDown;
}

class ModeOption extends ContainerView {
  readonly label = new TextView();

  constructor() {
    super();
    this.label.Configure({
      height: DROP_DOWN.labelHeight,
      text: {
        size: LayoutScheme.TextSize.TextMedium,
        color: ColorScheme.current.PickerDropdownText,
        padding: DROP_DOWN.labelPadding,
        alignment: HorizontalAlignment.Left,
        verticalAlignment: VerticalAlignment.Middle,
      },
    });
    this.FillH([this.label], 0, null, 0, null);
  }
}
