/*
 * Collects the placed points in order and turns them into sections of a list and labels in the
 * picture. Both get their numbers from the place in that one array, so label 2 and section 2 mean
 * the same point.
 */
import { sprintf } from 'sprintf-js';
import type { Point } from '../model/types';
import type { Decoration } from '../view/ModelView';
import { AXIS_NAMES, MEASURE_COLOR, MeasureTool, marker } from './MeasureTool';
import { measureTexts } from './strings';

/** Tells the coordinates of each point that the user places. */
export class LocationTool extends MeasureTool {
  readonly prompt = measureTexts.pickPoint;
  readonly settingsViewGroup = 'MeasureLocationToolSettings';
  #points: Point[] = [];

  protected place(point: Point): void {
    this.#points.push(point);
    // Replaces the prompt that a tap without a point leaves behind.
    this.host.viewing.tools.prompt = this.prompt;
    this.reportAll();
  }

  reportAll(): void {
    if (this.#points.length === 0) return;
    // Numbered before the reversal, so three points are listed as 3, 2, 1.
    const newestFirst = [...this.#points.entries()].reverse();
    this.report({
      updateAllSegements: true,
      sections: newestFirst.map(([, one]) => this.coordinatesOf(one).map((at, axis) => this.row(AXIS_NAMES[axis], at))),
      sectionLabels: newestFirst.map(([index]) => sprintf(measureTexts.numberedLocation, index + 1)),
    });
  }

  protected forget(): void {
    this.#points = [];
  }

  protected decorations(): Decoration[] {
    return this.#points.flatMap((point, index): Decoration[] => {
      // Only the text includes the model's origin; the marker needs the point as it is.
      const coordinates = this.coordinatesOf(point).map((at) => this.format(at));
      const text = `${index + 1}: ${coordinates.join(', ')}`;
      return [marker(point), { kind: 'label', point, text, color: MEASURE_COLOR }];
    });
  }
}
