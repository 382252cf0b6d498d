/*
 * Builds and places the two dialogs of the creator: one asks for a colour, the other for a
 * property. Each sizes its content first, is then presented, and follows the screen by sizing the
 * content again before the dialog fits itself to it. The choice goes back through callbacks: the
 * colour dialog dismisses itself afterwards, while the property dialog leaves that to its caller,
 * who may find the choice incomplete.
 */
import { LOGI } from '../../../pyxclientfx/core/log';
import { keepInsideParent } from '../../../pyxclientfx/views/helpers/keepInsideParent';
import { ColorPickerView } from '../../../yarrowui/colors/ColorPickerView';
import { LayoutScheme as LibraryLayout } from '../../../yarrowui/core/LayoutScheme';
import { uiContext } from '../../../yarrowui/core/uiContext';
import { DeviceIsPhone, GetDeviceScreenHeight, GetDeviceScreenWidth } from '../../../yarrowui/helpers/device';
import { fitContentSize } from '../../kit/dialogs/fitContentSize';
import { followScreenSize } from '../../kit/followScreenSize';
import { BasicTextButton } from '../kit/buttons';
import { Dialog } from '../kit/Dialog';
import type { PropertyPicker } from '../kit/PropertyPicker';
import { Theme } from '../kit/theme';
import type { PropertyEntry } from '../messages';
import { DataVizL10n } from '../strings';

/**
 * The usual distance from the top of the screen, used where the dialog fits below it.
 */
const TOP_INSET = 140;
const CASCADE_INSET = 40;

const PROPERTY_PICKER = { width: 500, height: 300 };
/**
 * Upper bounds: on a narrow screen both the width and the buttons get smaller.
 */
const COLOR_PICKER = { width: 550, height: 115, buttonSize: 46, columns: 10 };
/** The palette without white and black. */
const COLOR_COUNT = 20;

interface ColorDialogActions {
  selectProperty(): void;
  /** `color` is 0xRRGGBB. */
  visualize(color: number): void;
}

/** Asks for the colour of the search results. */
export function showColorDialog({ selectProperty, visualize }: ColorDialogActions): Dialog {
  const picker = new ColorPickerView(Theme.kellys22ColorsOfMaximumContrast.slice(0, COLOR_COUNT), false);
  sizeColorPicker(picker);
  const onVisualize = () => {
    // Without a selected colour the result is 0, which is black.
    const color = picker.GetSelectedColor(false) ?? 0;
    LOGI(`selectedColor = ${color}`);
    visualize(color);
    dialog.Dismiss();
  };
  // `onVisualize` refers to this constant before it is declared. That works because it runs on a
  // press, after the assignment.
  const dialog = new Dialog(DataVizL10n.LABEL_VisualizeSearchResultsTitle, picker, DataVizL10n.TEXT_Cancel, [
    new BasicTextButton(selectProperty, null, DataVizL10n.LABEL_SelectProperty),
    new BasicTextButton(onVisualize, null, DataVizL10n.LABEL_Visualize),
  ]);
  present(dialog);
  // The picker must have its new size first, because the dialog takes its own from the content.
  followScreenSize(dialog, () => {
    sizeColorPicker(picker);
    dialog.FitToContent();
  });
  return dialog;
}

/** Asks for the property by which to colour the model. The caller fills the picker and dismisses the dialog. */
export function showPropertyDialog(
  picker: PropertyPicker<PropertyEntry>,
  onCreate: () => void,
  parent?: Dialog,
): Dialog {
  // Has to happen before `present`, which reads the height of the dialog to choose its place.
  sizePropertyPicker(picker);
  // Activating a property in the picker does the same as pressing the button.
  picker.OnPropertyActivated = onCreate;
  const createButton = new BasicTextButton(onCreate, null, DataVizL10n.LABEL_CreateVisualization);
  const dialog = new Dialog(DataVizL10n.LABEL_SelectProperty, picker, DataVizL10n.TEXT_Cancel, [createButton]);
  present(dialog, parent);
  followScreenSize(dialog, () => {
    sizePropertyPicker(picker);
    dialog.FitToContent();
  });
  // After presenting, the focus goes to the list on WPF and to the search box elsewhere.
  (uiContext().IsWpfPlatform() ? picker.listView : picker.searchBox).SetFocus();
  return dialog;
}

/** The buttons shrink until the ten columns fit the screen. */
function sizeColorPicker(picker: ColorPickerView): void {
  const width = Math.min(COLOR_PICKER.width, GetDeviceScreenWidth());
  const gap = LibraryLayout.current.SmallMargin;
  // Each column needs a button and a gap, plus one more gap at the edge. With a margin of 5, a
  // screen 320 wide leaves floor(315 / 10) - 5 = 26 for a button, while the full 550 would leave
  // 49 and is capped at 46.
  const room = Math.floor((width - gap) / COLOR_PICKER.columns) - gap;
  picker.SetButtonSize(Math.min(COLOR_PICKER.buttonSize, room));
  picker.SetDimensions(width, COLOR_PICKER.height);
}

/** On a phone, the dialog fills the screen. */
function sizePropertyPicker(picker: PropertyPicker<PropertyEntry>): void {
  const screen = { width: GetDeviceScreenWidth(), height: GetDeviceScreenHeight() };
  const { width, height } = DeviceIsPhone() ? screen : PROPERTY_PICKER;
  // The wanted size still passes through `fitContentSize`, so the numbers above are a request and
  // not the final measure.
  picker.SetDimensions(...fitContentSize(width, height));
}

function present(dialog: Dialog, parent?: Dialog): void {
  // On a phone a second dialog is placed like a first one, because there is no room to show it
  // offset from its parent.
  if (parent && !DeviceIsPhone()) {
    keepInsideParent(dialog);
    dialog.PresentCascaded(parent, CASCADE_INSET, true);
    return;
  }
  // A dialog that would reach beyond the screen at its usual place is centred, or fills the room below the status bar.
  const statusBarHeight = uiContext().GetApplicationStatusBarHeightIos();
  // On a screen 900 high, a dialog of up to 760 keeps the usual inset.
  const fits = !DeviceIsPhone() && TOP_INSET + dialog.GetHeight() <= GetDeviceScreenHeight();
  // Applies where a status bar height is reported: with 20 on a screen 568 high, a dialog higher
  // than 528 could not be centred without touching the bar.
  const isFull = statusBarHeight > 0 && dialog.GetHeight() > GetDeviceScreenHeight() - 2 * statusBarHeight;
  // The usual place wins if the dialog fits there, then the place below the status bar, and null
  // leaves it centred vertically.
  dialog.PresentCentered(null, fits ? TOP_INSET : isFull ? statusBarHeight : null, true);
}
