/*
 * Holds the wording of the measure tools' prompts, result labels and one refusal under a single
 * key, with %s where a value goes in.
 */
import { hostTexts } from '../../language/texts';

export const measureTexts = hostTexts('Host.Measure', {
  pickEndPoint: 'Pick the end point',
  pickStartPoint: 'Pick the start point',
  totalDistance: 'Total distance',
  distance: 'Distance',
  cumulative: 'Cumulative',
  numberedSegment: 'Segment %s',
  alongAxis: 'Along %s',
  pickPoint: 'Pick a point',
  numberedLocation: 'Location %s',
  nothingToMeasure: 'There is nothing to measure there. Pick a point on the model',
});
