import { SwitchControl as FrameworkSwitch } from '../../pyxclientfx/controls/native/SwitchControl';
import { uiContext } from '../core/uiContext';

const DESKTOP_WIDTH = 65;
const DESKTOP_HEIGHT = 29;

/** The framework's switch, sized for the host. */
export class SwitchControl extends FrameworkSwitch {
  constructor() {
    super();
    sizeSwitch(this, uiContext().IsWpfPlatform() || uiContext().IsUniversalWindowsPlatform());
  }
}

/** Sizes a switch that was made elsewhere. Unlike `SwitchControl`, it lets the universal Windows host measure it. */
export function SizeSwitchControl(switchControl: FrameworkSwitch): void {
  sizeSwitch(switchControl, uiContext().IsWpfPlatform());
}

function sizeSwitch(switchControl: FrameworkSwitch, isFixed: boolean): void {
  if (isFixed) {
    switchControl.SetDimensions(DESKTOP_WIDTH, DESKTOP_HEIGHT);
    return;
  }
  switchControl.GetWidthFromPlatformTarget();
  switchControl.GetHeightFromPlatformTarget();
}
