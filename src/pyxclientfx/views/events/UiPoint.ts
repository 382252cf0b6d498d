/** A point on the screen. */
export class UiPoint {
  X: number;
  Y: number;

  constructor(x: number, y: number) {
    this.X = x;
    this.Y = y;
  }

  /**
   * The copy is independent, so changing one point leaves the other as it was.
   */
  Clone(): UiPoint {
    return new UiPoint(this.X, this.Y);
  }

  /**
   * Compares exactly, without tolerance, so a point with a NaN coordinate equals nothing.
   */
  IsEqual(point: UiPoint): boolean {
    return this.X === point.X && this.Y === point.Y;
  }

  public CalculateDistance(point: UiPoint): number {
    return Math.hypot(point.X - this.X, point.Y - this.Y);
  }
}
