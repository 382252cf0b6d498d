/*
 * Builds a bordered text button, places it in a picker's container and gives it the press that
 * swaps the picker for a frontstage. The button starts with an empty label, and its text is filled
 * in once it has been looked up.
 */
import { getManager } from '../../configurableui/getManager';
import { Button } from '../../controls/buttons/Button';
import type { PackedColor } from '../../core/colors';
import { ButtonState, VerticalAlignment } from '../../core/enums';
import { ColorScheme } from '../../theming/ColorScheme';
import { LayoutScheme } from '../../theming/LayoutScheme';
import { PlatformTextSizes } from '../../theming/platformStyles';
import type { ContainerView } from '../../views/ContainerView';
import { dialogRowHeight, type StatusFieldDialog } from '../StatusFieldDialog';
import { lookUpText } from '../texts';

interface ManageButtonLook {
  foreground: PackedColor;
  background: PackedColor;
  /** Shows while the button is pointed at or pressed. */
  border: PackedColor;
}

/** Adds the button that leaves a picker for a frontstage, in a container's bottom right corner. */
export function addManageButton(
  picker: StatusFieldDialog,
  container: ContainerView,
  frontstageId: string,
  look: ManageButtonLook,
): void {
  const { SmallMargin } = LayoutScheme.Current;
  const button = createButton(look);
  button.RightBottomCorner().Align(container.RightBottomCorner(), SmallMargin, false, SmallMargin, false);
  button.OnPressed(() => {
    // The stage is looked up while the picker is still open, and opened only after the picker has
    // gone. If no stage has this id, the press just closes the picker.
    const stage = getManager().Frontstage(frontstageId);
    picker.Dismiss();
    stage?.Open();
  });
  // The lookup is tied to the picker's Lifetime, since the button is of no use after the picker.
  lookUpText(picker.Lifetime, 'LABEL_Manage', (text) => button.SetLabel(text));
  container.AddView(button);
}

function createButton({ foreground, background, border }: ManageButtonLook): Button {
  const button = new Button();
  // The width follows the label, which is empty at first and gets a text of unknown length later.
  button.GetWidthFromPlatformTarget();
  button.SetLabel('');
  button.GetLabelView()?.SetTextColor(foreground);
  button.GetLabelView()?.SetTextSize(PlatformTextSizes.Current.Body);
  button.GetLabelView()?.SetTextVerticalAlignment(VerticalAlignment.Middle);
  // One dialog row high; ModelPickerDialog reserves two such rows for the area around it.
  button.SetHeight(dialogRowHeight());
  // The width of the border is constant and only its colour changes, so pointing at the button
  // does not move its content.
  button.SetBorderWidth(1);
  button.SetCornerRadius(LayoutScheme.Current.TaskManager.ButtonCornerRadius);
  button.SetBackgroundColor(background);
  button.OnApplyStyle((state) => {
    const isPointedAt = state === ButtonState.MouseOver || state === ButtonState.Pressed;
    button.SetBorderColor(isPointedAt ? border : ColorScheme.Transparent);
    return false;
  });
  return button;
}
