import { YarrowUiCompassView } from '../../views/controls/gauges';

const LARGEST_SIZE = 440;

/** On the Windows desktop, the scripts size the compass by the room that there is, up to the size of its drawing. */
export class DesktopCompassView extends YarrowUiCompassView {
  View_CompassGetCompassSize(): number {
    return LARGEST_SIZE;
  }
}
