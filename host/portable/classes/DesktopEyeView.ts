import { YarrowUiEyeView } from '../../views/controls/gauges';

const LARGEST_SIZE = 64;

/** On the Windows desktop, the scripts size the eye by the room that there is, up to the size of its drawing. */
export class DesktopEyeView extends YarrowUiEyeView {
  View_EyeGetEyeSize(): number {
    return LARGEST_SIZE;
  }
}
