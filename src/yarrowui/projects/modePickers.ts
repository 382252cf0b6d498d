/*
 * Builds the control that switches between the project lists, either as a row of buttons or as a
 * drop-down. Both creators take their titles from modeTitles and hand the picked position to
 * onPicked unchanged, so the position has to equal the Modes value. Neither creator consults
 * needsDropDown, which leaves the choice of form to the caller.
 */
import { DropDownControl } from '../../pyxclientfx/controls/dropdown/DropDownControl';
import { HorizontalAlignment, VerticalAlignment } from '../../pyxclientfx/core/enums';
import { TextView } from '../../pyxclientfx/text/TextView';
import { ContainerView } from '../../pyxclientfx/views/ContainerView';
import { setAccessibleName } from '../../pyxclientfx/views/helpers/setAccessibleName';
import { ColorScheme } from '../core/ColorScheme';
import { LayoutScheme } from '../core/LayoutScheme';
import { DeviceIsPhone, GetDeviceScreenWidth } from '../helpers/device';
import { PyxClientFxUiHorizontalPicker } from '../pickers/PyxClientFxUiHorizontalPicker';
import { modeTitles } from './modes';
import { projectStrings } from './strings';

const PICKER = { height: 32, width: 255, compactWidth: 210, minScreenWidth: 480, maxCompactScreenWidth: 667 };
const DROP_DOWN = { width: 120, cornerRadius: 4, labelHeight: 24, labelPadding: [8, 0, 0, 0] } as const;

export type ModePicker = PyxClientFxUiHorizontalPicker | DropDownControl;

/** A narrow screen gets the drop-down, any other the row of buttons. */
export function needsDropDown(): boolean {
  // The limit itself still gets the buttons: a width of 479 gives the drop-down, 480 the row.
  return GetDeviceScreenWidth() < PICKER.minScreenWidth;
}

export function createHorizontalPicker(onPicked: (mode: number) => void): PyxClientFxUiHorizontalPicker {
  const picker = new PyxClientFxUiHorizontalPicker();
  // Both conditions must hold: a phone 667 wide gets the 210 picker, while a phone 668 wide or
  // another device 600 wide gets 255.
  const isCompact = DeviceIsPhone() && GetDeviceScreenWidth() <= PICKER.maxCompactScreenWidth;
  picker.SetDimensions(isCompact ? PICKER.compactWidth : PICKER.width, PICKER.height);
  picker.ConfigureFromTheme(ColorScheme.Light);
  picker.SetTitles(...modeTitles());
  picker.OnChoicePicked = onPicked;
  return picker;
}

export function createDropDown(onPicked: (mode: number) => void): DropDownControl {
  // One array supplies both the option count and the labels, so each position that the drop-down
  // asks for has a title.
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

/**
 * The label starts without a text. It is a public field because OnConfigureOptionView writes the
 * title of the option's position into it.
 */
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
