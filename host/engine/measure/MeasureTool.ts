import type { MeasureInfo, MeasureRow } from '../../../src/app/measure/messages';
import type { Bridge } from '../../bridge/Bridge';
import type { Point } from '../model/types';
import { findPoint } from '../plumbset/findPoint';
import { chosenLengthUnit, readAppSettings } from '../settings/appSettings';
import type { LocalState } from '../tools/DrawingAids';
import type { InteractiveTool, ToolPointer } from '../tools/Tool';
import { formatLength } from '../units/formatLength';
import type { Viewing } from '../Viewing';
import type { Decoration } from '../view/ModelView';
import { measureTexts } from './strings';

export interface MeasureHost {
  bridge: Bridge;
  viewing: Viewing;
  stores: LocalState;
}

export const MEASURE_COLOR = '#6d28d9';
export const AXIS_NAMES = ['X', 'Y', 'Z'];

const OWNER = 'measure';
/** In a lower view, as on a phone that lies on its side, open settings would cover half the model. */
const LEAST_HEIGHT_FOR_SETTINGS = 480;
const NO_POINT_PROMPT = measureTexts.nothingToMeasure;

/**
 * What the measure tools share: they place points on the model, and list and draw their results. The list closes with
 * the tool; the picture keeps them until they are erased.
 */
export abstract class MeasureTool implements InteractiveTool {
  abstract readonly prompt: string;
  abstract readonly settingsViewGroup: string;
  readonly opensSettings: boolean;
  /** The point that a click would place now. */
  protected preview: Point | null = null;

  constructor(protected readonly host: MeasureHost) {
    this.opensSettings = host.viewing.viewports.requireView().size.height >= LEAST_HEIGHT_FOR_SETTINGS;
  }

  onHover(pointer: ToolPointer): void {
    this.preview = this.#pointOf(pointer);
    this.redraw();
  }

  onLeave(): void {
    this.preview = null;
    this.redraw();
  }

  onTap(pointer: ToolPointer): void {
    const point = this.#pointOf(pointer);
    this.preview = null;
    if (point) {
      this.place(point);
      this.host.viewing.aids.pointPlaced();
    } else this.host.viewing.tools.prompt = NO_POINT_PROMPT;
    this.redraw();
  }

  onEnd(): void {
    this.preview = null;
    this.abandon();
    this.redraw();
    this.host.bridge.send('Yarrow.Tool.Measure.Cleanup', {});
  }

  /** Removes the results from the picture. */
  erase(): void {
    this.forget();
    this.redraw();
  }

  /** Forgets the results. The tool stays active. */
  clear(): void {
    this.erase();
    this.host.viewing.tools.prompt = this.prompt;
    this.host.bridge.send('Yarrow.Tool.Measure.ClearCumulative', {});
  }

  /** Sends all results, if there are any. */
  abstract reportAll(): void;

  protected abstract place(point: Point): void;
  protected abstract forget(): void;
  /** Drops a measurement that the user has begun and will not finish. */
  protected abandon(): void {}
  protected abstract decorations(): Decoration[];

  /** Lets a tool move a point that the user picked, to obey a lock. */
  protected constrain(point: Point): Point {
    return point;
  }

  redraw(): void {
    this.#draw([...this.decorations(), ...(this.preview ? [marker(this.preview)] : [])]);
  }

  protected report(info: MeasureInfo): void {
    this.host.bridge.send('Yarrow.Tool.Measure.Info', info);
  }

  protected format(metres: number): string {
    const { viewing, stores } = this.host;
    return formatLength(metres, chosenLengthUnit(readAppSettings(stores), viewing.requireScene().model));
  }

  protected row(displayLabel: string, metres: number): MeasureRow {
    return { displayLabel, value: this.format(metres) };
  }

  /** The point as the model's author knows it. */
  protected coordinatesOf(point: Point): number[] {
    const { origin } = this.host.viewing.requireScene().model.facts;
    return point.map((value, axis) => value + origin[axis]);
  }

  #pointOf(pointer: ToolPointer): Point | null {
    if (pointer.dataPoint) return pointer.dataPoint.point;
    const found = findPoint(pointer.view, pointer, this.host.viewing.aids);
    return found && this.constrain(found.point);
  }

  #draw(decorations: Decoration[]): void {
    for (const { view } of this.host.viewing.viewports.all) view?.decorate(OWNER, decorations);
  }
}

export function marker(point: Point): Decoration {
  return { kind: 'marker', point, color: MEASURE_COLOR };
}
