/*
 * Forwards input to the parent: a long press is answered with false whatever the parent returns,
 * while button events return the parent's answer, or false without a parent.
 */
import { ContainerView } from './ContainerView';

/** A container that passes long presses and secondary mouse buttons on to its parent. */
export class BubblingContainerView extends ContainerView {
  override OnLongPressGesture(): boolean {
    this.GetParent()?.OnLongPressGesture();
    return false;
  }

  override OnSecondaryMouseButtonDownWpf(x: number, y: number, button: number): boolean {
    return this.GetParent()?.OnSecondaryMouseButtonDownWpf(...this._InParent(x, y), button) ?? false;
  }

  override OnSecondaryMouseButtonUpWpf(x: number, y: number, button: number): boolean {
    return this.GetParent()?.OnSecondaryMouseButtonUpWpf(...this._InParent(x, y), button) ?? false;
  }

  /**
   * At an offset of 50, 60 the point 5, 6 becomes 55, 66.
   */
  private _InParent(x: number, y: number): [x: number, y: number] {
    return [x + this.GetXOffsetFromParent(), y + this.GetYOffsetFromParent()];
  }
}
