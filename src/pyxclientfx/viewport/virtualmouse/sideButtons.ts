import { Button } from '../../controls/buttons/Button';
import { ButtonState, Cursor } from '../../core/enums';
import { ImageView } from '../../images/ImageView';
import { ColorScheme } from '../../theming/ColorScheme';
import { Icons, Images, nameButton, resourcePath } from './resources';

const WIDTH = 82;
const HEIGHT = 86;
const ICON_SIZE = 24;
const ICON_LIFT = 16;
const DISABLED_OPACITY = 0.4;

/** The button to the left of the handle, which confirms the point. */
export function createAcceptButton(): Button {
  return createSideButton('Accept', Icons.Confirm, (state) =>
    state === ButtonState.Pressed ? Images.AcceptButton_Pressed : Images.AcceptButton,
  );
}

/** The button to the right of the handle, which opens and closes the compass panel. */
export function createPlumbsetButton(): Button {
  return createSideButton('Plumbset', Icons.Plumbset, (state) => {
    if (state === ButtonState.Pressed) return Images.PlumbsetButton_Pressed;
    return state === ButtonState.Active ? Images.PlumbsetButton_Active : Images.PlumbsetButton;
  });
}

function createSideButton(name: string, icon: string, imageFor: (state: ButtonState) => string): Button {
  const button = new Button();
  button.SetDimensions(WIDTH, HEIGHT);
  button.SetCursor(Cursor.None);
  nameButton(button, name);

  const background = new ImageView();
  background.SetDimensions(WIDTH, HEIGHT);
  background.LeftTopCorner().Align(button.LeftTopCorner());
  background.SetDisablePointerEvents();
  button.AddView(background);

  button.SetIcon(resourcePath(icon), ColorScheme.Current.VirtualMouseForeground, ICON_SIZE);
  // An offset would replace the one that centres the icon.
  button.GetIconView()?.SetYTranslation(-ICON_LIFT);
  button.OnApplyStyle((state) => {
    background.SetPath(resourcePath(imageFor(state)));
    button.SetOpacity(state === ButtonState.Disabled ? DISABLED_OPACITY : 1);
    return false;
  });
  return button;
}
