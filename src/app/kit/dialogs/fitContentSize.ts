import { screenContainer, uiContext } from '../../../yarrowui/core/uiContext';

/** The title bar and the button row of a dialog. */
const DIALOG_FRAME_HEIGHT = 112;

/** Returns the wanted size of a dialog's content, reduced so that the whole dialog fits on the screen. */
export function fitContentSize(width: number, height: number, frameHeight = DIALOG_FRAME_HEIGHT): [number, number] {
  const screen = screenContainer();
  const takenHeight = frameHeight + uiContext().GetApplicationStatusBarHeightIos();
  return [
    Math.min(width, screen.GetWidth() || width),
    Math.min(height, (screen.GetHeight() || Infinity) - takenHeight),
  ];
}
