import { type Orientation, orientationOf, RADIANS_PER_DEGREE, turnTo } from './camera';
import type { Viewport } from './Viewport';

/** How the device is held, in degrees, as the browser's "deviceorientation" event tells it. */
interface DeviceAngles {
  alpha: number;
  beta: number;
  gamma: number;
}

const OrientationMode = { CompassHeading: 0, RelativeHeading: 1, IgnoreHeading: 2 };

/** Makes a viewport's camera look where the back of the device points. */
export class Gyroscope {
  /** What is added to the device's heading; null before the first reading. */
  #headingOffset: number | null = null;

  /** Without `persists`, only the first reading counts. */
  constructor(
    readonly viewport: Viewport,
    readonly mode: number,
    private readonly persists: boolean,
  ) {}

  read(angles: DeviceAngles): void {
    const { view } = this.viewport;
    if (!view || (this.#headingOffset !== null && !this.persists)) return;
    const device = backDirection(angles);
    const current = orientationOf(view.camera).heading;
    this.#headingOffset ??= this.mode === OrientationMode.RelativeHeading ? current - device.heading : view.north;
    const heading = this.mode === OrientationMode.IgnoreHeading ? current : device.heading + this.#headingOffset;
    view.moveCamera(turnTo(view.camera, { heading, pitch: device.pitch }, view.camera.eye));
  }
}

function backDirection({ alpha, beta, gamma }: DeviceAngles): Orientation {
  const [a, b, g] = [alpha, beta, gamma].map((degrees) => degrees * RADIANS_PER_DEGREE);
  const east = -Math.cos(a) * Math.sin(g) - Math.sin(a) * Math.sin(b) * Math.cos(g);
  const north = -Math.sin(a) * Math.sin(g) + Math.cos(a) * Math.sin(b) * Math.cos(g);
  return { heading: Math.atan2(east, north), pitch: Math.asin(-Math.cos(b) * Math.cos(g)) };
}
