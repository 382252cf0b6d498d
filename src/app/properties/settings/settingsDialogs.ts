/*
 * Opens the property settings dialog and the property picker that appears above it, and fits both
 * to the screen. Each opener sizes its content first, then wraps it in a dialog with OK and Cancel
 * buttons, and last chooses how to present it. A screen that is too narrow for the dialog's width
 * is filled entirely; a low Android screen only determines the height of the settings dialog.
 */
import type { View } from '../../../pyxclientfx/views/View';
import { screenContainer, uiContext } from '../../../yarrowui/core/uiContext';
import { fillsScreen, GetDeviceScreenWidth, GetFreeScreenHeight } from '../../../yarrowui/helpers/device';
import { BasicTextButton } from '../../kit/buttons/BasicTextButton';
import { closeWithFrontstage } from '../../kit/dialogs/closeWithFrontstage';
import { Dialog } from '../../kit/dialogs/Dialog';
import { type PickableProperty, PropertyPicker } from '../../kit/lists/PropertyPicker';
import { LayoutScheme } from '../../kit/theme/LayoutScheme';
import { keepInSlot } from '../../shell/keepInSlot';
import { TessivaneUi } from '../../shell/TessivaneUi';
import { PropertiesUi } from '../strings';

const WIDTH = 500;
const PICKER_HEIGHT = 300;
const BUTTON_ROW_HEIGHT = 64;
/** On a lower Android screen the dialog takes its height from the screen. */
const FULL_SCREEN_HEIGHT = 768;
const SCREEN_INSET = 20;
const BUTTON_GAP = 10;

const { l10n } = PropertiesUi;

/** On a narrow screen the content takes all that the dialog's title and buttons leave of the screen. */
export function sizeContent(content: View, height: number): void {
  // With 700 free and a toolbar of 50, for example, the content gets 700 - 50 - 64 = 586. The
  // `height` argument counts only on wider screens.
  const phoneHeight = GetFreeScreenHeight() - LayoutScheme.toolbarSize - BUTTON_ROW_HEIGHT;
  if (fillsScreen(WIDTH)) content.SetDimensions(GetDeviceScreenWidth(), phoneHeight);
  else content.SetDimensions(WIDTH, height);
}

export function openSettingsDialog(pane: View & { OnConfirm(): void }): void {
  // `dialog` is declared further down, which works because this runs only on a press. The pane is
  // confirmed before the dialog goes, so its pages are still there to be read.
  const confirm = () => {
    pane.OnConfirm();
    dialog.Dismiss();
  };
  const okButton = new BasicTextButton(confirm, null, l10n.Text_OK);
  const dialog = new Dialog(l10n.TITLE_PropertySettings, pane, l10n.Text_Cancel, [okButton]);
  // `openPropertyPicker` reads the dialog under this same name to place its own dialog relative to
  // it.
  keepInSlot('PropertySettingsDialog', dialog);
  closeWithFrontstage(dialog);
  // The width is tested first below, so an Android screen that is both narrow and low is filled
  // rather than only adjusted in height.
  const isLow = uiContext().IsAndroidPlatform() && screenContainer().GetHeight() < FULL_SCREEN_HEIGHT;
  if (fillsScreen(WIDTH)) fillScreen(dialog);
  else if (isLow) fillHeight(dialog, okButton);
  else dialog.PresentCentered(null, null, true);
}

/** Shows a dialog above the settings dialog, in which the user picks one of the properties. */
export function openPropertyPicker<Property extends PickableProperty>(
  properties: Property[],
  onPicked: (property: Property) => void,
): Dialog {
  const picker = new PropertyPicker<Property>(false);
  // Serves both the OK button and the activation of a property in the list. With nothing selected
  // it does nothing, and the dialog stays open.
  const pick = () => {
    const property = picker.SelectedProperty();
    if (!property) return;
    onPicked(property);
    dialog.Dismiss();
  };
  picker.OnPropertyActivated = pick;
  sizeContent(picker, PICKER_HEIGHT);
  const okButton = new BasicTextButton(pick, null, l10n.Text_OK);
  const dialog = new Dialog(l10n.LABEL_SelectProperty, picker, l10n.Text_Cancel, [okButton]);
  keepInSlot('FavoritePropertyDialog', dialog);
  if (fillsScreen(WIDTH)) fillScreen(dialog);
  else dialog.PresentCascaded(TessivaneUi.PropertySettingsDialog);
  picker.SetProperties(properties);
  return dialog;
}

/** The content follows the dialog when the phone is turned or a keyboard appears. */
function fillScreen(dialog: Dialog): void {
  dialog._PrepareForPresentation(screenContainer(), true);
  dialog.FitInView(screenContainer());
  dialog.AlignTopToTop(screenContainer(), uiContext().GetApplicationStatusBarHeightIos());
  dialog.BringToFront();
  dialog.contentView.AlignRightToRight(dialog);
  // Leaves 64 at the bottom for the buttons, the same amount that `sizeContent` subtracts.
  dialog.contentView.AlignBottomToBottom(dialog, BUTTON_ROW_HEIGHT);
}

/**
 * Ties the lower edges to the screen and the OK button, in place of the fixed content height. On a
 * screen 700 high the dialog ends at 680, and the content ends 10 above the button.
 */
function fillHeight(dialog: Dialog, okButton: View): void {
  dialog.PresentCentered(null, SCREEN_INSET, true);
  dialog.GetHeightFromPlatformTarget();
  dialog.AlignBottomToBottom(screenContainer(), SCREEN_INSET);
  dialog.contentView.GetHeightFromPlatformTarget();
  dialog.contentView.AlignBottomToTop(okButton, BUTTON_GAP);
}
