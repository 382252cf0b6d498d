import { sprintf } from 'sprintf-js';
import type { MeasureRow } from '../../../src/app/measure/messages';
import { between, distance, subtract } from '../model/geometry/vectors';
import type { Point } from '../model/types';
import { onNearestAxis, TOP_AXES } from '../plumbset/Compass';
import { AXIS_COLORS } from '../view/displayStyle';
import type { Decoration } from '../view/ModelView';
import { AXIS_NAMES, MEASURE_COLOR, MeasureTool, marker } from './MeasureTool';
import { measureTexts } from './strings';

type Segment = [start: Point, end: Point];

const END_PROMPT = measureTexts.pickEndPoint;
const SHOWS_AXES = ['Vantrel.Tessivane', 'Tools:MeasureDistanceToolshowXYZDistance'] as const;
/** In metres. A shorter segment is a double click, and a shorter part along an axis is not drawn. */
const SHORTEST_LENGTH = 0.0005;

/** Measures the distance between each two points that the user places, and adds the distances up. */
export class DistanceTool extends MeasureTool {
  readonly prompt = measureTexts.pickStartPoint;
  readonly settingsViewGroup = 'MeasureDistanceToolSettings';
  #segments: Segment[] = [];
  #start: Point | null = null;

  get measuresFrom(): Point | null {
    return this.#start;
  }

  get #showsAxes(): boolean {
    return Boolean(this.host.stores.getLocal(...SHOWS_AXES));
  }

  /** Switches the X, Y and Z parts on or off, for later runs of the tool too. */
  showAxes(isOn: boolean): void {
    if (isOn === this.#showsAxes) return;
    this.host.stores.setLocal(...SHOWS_AXES, isOn);
    this.redraw();
    this.reportAll();
  }

  reportAll(): void {
    if (this.#segments.length > 0) this.report({ updateAllSegements: true, ...this.#describe(this.#segments.length) });
  }

  protected place(point: Point): void {
    if (!this.#start) {
      this.#start = point;
    } else if (distance(this.#start, point) >= SHORTEST_LENGTH) {
      this.#segments.push([this.#start, point]);
      this.#start = null;
      this.report(this.#describe(1));
    }
    this.host.viewing.tools.prompt = this.#start ? END_PROMPT : this.prompt;
  }

  protected forget(): void {
    this.#segments = [];
    this.abandon();
  }

  protected override abandon(): void {
    this.#start = null;
  }

  /** The axis lock keeps only the longest of a segment's parts. */
  protected override constrain(point: Point): Point {
    const isLocked = this.host.viewing.aids.locks.has('axis');
    return this.#start && isLocked ? onNearestAxis(point, this.#start, TOP_AXES) : point;
  }

  protected decorations(): Decoration[] {
    const finished = this.#segments.flatMap((segment) => this.#drawSegment(segment));
    if (!this.#start) return finished;
    return [...finished, ...(this.preview ? this.#drawSegment([this.#start, this.preview]) : [marker(this.#start)])];
  }

  /** The totals, followed by some of the newest segments. */
  #describe(segmentCount: number) {
    const newest = [...this.#segments.entries()].slice(-segmentCount).reverse();
    return {
      sections: [
        this.#rows(measureTexts.totalDistance, this.#segments),
        ...newest.map(([, one]) => this.#rows(measureTexts.distance, [one])),
      ],
      sectionLabels: [
        measureTexts.cumulative,
        ...newest.map(([index]) => sprintf(measureTexts.numberedSegment, index + 1)),
      ],
    };
  }

  #rows(label: string, segments: Segment[]): MeasureRow[] {
    const sum = (lengthOf: (segment: Segment) => number) => segments.reduce((all, one) => all + lengthOf(one), 0);
    const length = this.row(
      label,
      sum((segment) => distance(...segment)),
    );
    if (!this.#showsAxes) return [length];
    const sums = AXIS_NAMES.map((_, axis) => sum((segment) => partsOf(segment)[axis]));
    return [length, ...sums.map((metres, axis) => this.row(sprintf(measureTexts.alongAxis, AXIS_NAMES[axis]), metres))];
  }

  #drawSegment(segment: Segment): Decoration[] {
    const steps = this.#showsAxes ? stepsOf(segment) : [];
    // A segment that runs along one axis is its own only part.
    const parts =
      steps.length > 1 ? steps.flatMap(({ step, axis }) => this.#drawLine(step, AXIS_COLORS[axis], true)) : [];
    return [...parts, ...segment.map(marker), ...this.#drawLine(segment, MEASURE_COLOR, false)];
  }

  #drawLine([start, end]: Segment, color: string, isDashed: boolean): Decoration[] {
    return [
      { kind: 'line', points: [start, end], color, isDashed },
      { kind: 'label', point: between(start, end, 0.5), text: this.format(distance(start, end)), color },
    ];
  }
}

function partsOf([start, end]: Segment): number[] {
  return subtract(end, start).map(Math.abs);
}

/** The way from a segment's start to its end along X, then Y, then Z. */
function stepsOf([start, end]: Segment): { step: Segment; axis: number }[] {
  const corners: Point[] = [start, [end[0], start[1], start[2]], [end[0], end[1], start[2]], end];
  return AXIS_NAMES.map((_, axis) => ({ step: [corners[axis], corners[axis + 1]] satisfies Segment, axis })).filter(
    ({ step }) => distance(...step) >= SHORTEST_LENGTH,
  );
}
