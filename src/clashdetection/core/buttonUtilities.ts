/*
 * Builds the buttons, the picker and the separator of the clash screens, and paints button
 * backgrounds and icons by state. The two style functions fill in the colours that a caller omits
 * from `UiTheme`, then leave the choice for the state to `paintState`. Several builders register a
 * handler with `OnApplyStyle`, so their look follows the button's state after creation. Functions
 * that use `UiTheme` or `l10n` read them when called, so both must be filled by then.
 */
import { TessivaneIconToolButton } from '../../app/kit/buttons/TessivaneIconToolButton';
import { LayoutScheme } from '../../app/kit/theme/LayoutScheme';
import { Theme } from '../../app/kit/theme/Theme';
import { Button, type PressedHandler } from '../../pyxclientfx/controls/buttons/Button';
import type { PackedColor } from '../../pyxclientfx/core/colors';
import { ButtonState } from '../../pyxclientfx/core/enums';
import { AssetPath } from '../../pyxclientfx/images/paths/AssetPath';
import { ResourcePath } from '../../pyxclientfx/images/paths/ResourcePath';
import type { View } from '../../pyxclientfx/views/View';
import { paintState } from '../../yarrowui/buttons/stateColors';
import { ApplyTaskIconButtonStyle } from '../../yarrowui/buttons/toolButtonStyle';
import { ColorScheme } from '../../yarrowui/core/ColorScheme';
import { VerticalLineView } from '../../yarrowui/helpers/views';
import { PyxClientFxUiHorizontalPicker } from '../../yarrowui/pickers/PyxClientFxUiHorizontalPicker';
import { l10n } from './l10n';
import { UiTheme } from './UiTheme';

const ICON_SIZE = 24;
const CORNER = { radius: 8 };

type OptionalColor = PackedColor | null;

/**
 * Prefixes the clash icon folder, so "sync.png" becomes "icons/ClashDetection/sync.png". Pass the
 * name with its extension and without a folder.
 */
export function GetIconPathObject(fileName: string): AssetPath {
  return new AssetPath(`icons/ClashDetection/${fileName}`);
}

/** For a button's apply-style handler. A disabled or focused button keeps its background. */
export function ApplyButtonBackgroundStyle(
  button: Button,
  state: ButtonState,
  normalColor?: OptionalColor,
  activeColor?: OptionalColor,
  mouseOverColor?: OptionalColor,
): undefined {
  // Serves for the pressed state too, so a caller's `activeColor` also changes the look of a
  // press. Only null and undefined fall back to the theme; a colour of 0 is kept.
  const active = activeColor ?? UiTheme.buttonActiveBackgroundColor;
  const colors = {
    normal: normalColor ?? UiTheme.buttonNormalBackgroundColor,
    active,
    pressed: active,
    mouseOver: mouseOverColor ?? UiTheme.buttonMouseOverBackgroundColor,
  };
  paintState(colors, state, (color) => button.SetBackgroundColor(color));
}

/** For a button's apply-style handler. An active button takes the normal colour while it is pressed. */
export function ApplyButtonIconStyle(
  button: Button,
  state: ButtonState,
  activeColor?: OptionalColor,
  normalColor?: OptionalColor,
  mouseOverColor?: OptionalColor,
  pressedColor?: OptionalColor,
): undefined {
  // The active colour comes before the normal one in this parameter list, the reverse of
  // `ApplyButtonBackgroundStyle`. Both have the same type, so the compiler does not notice a swap.
  const normal = normalColor ?? UiTheme.buttonNormalColor;
  // For an active button the normal colour wins even over a `pressedColor` that the caller passes.
  const colors = {
    normal,
    active: activeColor ?? UiTheme.buttonActiveColor,
    pressed: button.IsActive() ? normal : (pressedColor ?? UiTheme.buttonPressedColor),
    mouseOver: mouseOverColor ?? UiTheme.buttonMouseOverColor,
  };
  // A button without an icon view is left as it is.
  paintState(colors, state, (color) => button.GetIconView()?.SetIconColor(color));
}

/** A secondary tool button. The caller sets its press handler. */
export function CreateIconToolButton(iconName: string, tooltip?: string): TessivaneIconToolButton {
  return new TessivaneIconToolButton(null, iconName, tooltip, true);
}

export function CreateIconButton(iconName: string, tooltip?: string): Button {
  const button = new Button();
  button.Configure({ width: 32, height: 32, corner: CORNER });
  button.SetIcon(new ResourcePath(iconName), UiTheme.buttonActiveColor, ICON_SIZE);
  button.SetTooltip(tooltip);
  button.OnApplyStyle((state) => ApplyButtonIconStyle(button, state));
  // Being active, the button rests in the active colour, the one given to `SetIcon` above, and
  // turns to the normal colour during a press.
  button.SetActive(true);
  return button;
}

/** Shows one icon while it is active and the other while it is not. A press previews the icon that it leads to. */
export function CreateIconToggleButton(
  activeIconName: string,
  inactiveIconName: string,
  onPressed?: PressedHandler | null,
  tooltip?: string,
): Button {
  const button = new Button();
  button.Configure({ id: 'toggleBackgroundButton', width: 44, height: 44, background: Theme.toolbarBackgroundColor });
  // Sets the whole icon instead of just its colour, because the file changes with the state.
  const show = (isActive: boolean, color: PackedColor) =>
    button.SetIcon(new ResourcePath(isActive ? activeIconName : inactiveIconName), color, ICON_SIZE);
  button.SetTooltip(tooltip);
  button.OnPressed(onPressed);
  // No icon is set before this handler first runs. On an active button, a press shows the inactive
  // icon, while hovering keeps the active one and changes only the colour. States not listed here
  // leave the last icon in place.
  button.OnApplyStyle((state): undefined => {
    if (state === ButtonState.Normal) show(false, Theme.foregroundColor);
    else if (state === ButtonState.Active) show(true, Theme.foregroundColor);
    else if (state === ButtonState.Pressed) show(!button.IsActive(), Theme.activeForegroundColor);
    else if (state === ButtonState.MouseOver) show(button.IsActive(), Theme.activeForegroundColor);
  });
  return button;
}

export function CreateFrontStageButton(iconFileName: string, tooltip?: string): Button {
  const button = new Button();
  const border = { width: 1, color: 0xc0c0c0ff };
  // The icon's file name doubles as the id, so two buttons with the same icon share an id.
  button.Configure({ id: iconFileName, width: 48, height: 48, border, background: 0x00000000, corner: CORNER });
  button.SetIcon(GetIconPathObject(iconFileName), UiTheme.buttonNormalColor, ICON_SIZE);
  button.SetTooltip(tooltip);
  button.OnApplyStyle((state) => ApplyTaskIconButtonStyle(button, state));
  return button;
}

/** The switch between the punch list (choice 0) and the clashes (choice 1). */
export function CreatePunchlistOrClashesPicker(): PyxClientFxUiHorizontalPicker {
  const picker = new PyxClientFxUiHorizontalPicker();
  const { smallMargin } = LayoutScheme;
  picker.Configure({ width: 190, height: 32, margin: [smallMargin, 0, smallMargin, 0] });
  picker.ConfigureFromTheme(ColorScheme.Light);
  // The order of the titles fixes the choice numbers, so swapping them would swap what 0 and 1
  // mean.
  picker.SetTitles(l10n.TEXT_Punchlist, l10n.TEXT_Clashes);
  return picker;
}

export function CreateButtonSeparator(): View {
  const separator = VerticalLineView(UiTheme.separatorForegroundColor, 2);
  separator.SetHeight(22);
  return separator;
}
