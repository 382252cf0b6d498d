/*
 * Draws an elevation scale whose labels are worked out anew at each paint. The paint derives the
 * scale's length from the view's height, placeLabels turns values into distances from the top and
 * keeps the labels apart, and toElement makes a span of each. Nothing is kept between paints but
 * the outer element.
 */
import { withDecimalSign } from '../../../language/formats';
import { YarrowUiElevationIndicatorView } from '../../../views/controls/gauges';
import { pageTexts } from '../../strings';
import { painter } from '../painter';
import './gauges.css';

const LABEL_HEIGHT = 22;
const LONGEST_SCALE = 260;

interface Label {
  kind: 'limit' | 'current' | 'alternate';
  value: number;
  /** From the top of the scale to the label's middle. */
  top: number;
}

/** The markers, and those labels of the range for which they leave room. */
function placeLabels({ values }: YarrowUiElevationIndicatorView, length: number): Label[] {
  const { min, max } = values;
  const place = (kind: Label['kind'], value: number): Label => {
    // The maximum lies at the top: in a range from 0 to 10, 7.5 has share 0.25, which is 65px down
    // a scale of 260px. An empty range would divide by zero, so its values go to the bottom.
    const share = max > min ? (max - value) / (max - min) : 1;
    // A value outside the range stays at the nearer end.
    return { kind, value, top: length * Math.min(Math.max(share, 0), 1) };
  };
  const labels = [place('current', values.current)];
  if (values.showsAlternate) labels.push(place('alternate', values.alternate));
  // Sorts a copy, but the labels in it are the same objects, so moving them below moves them in
  // the result. Without an alternate, lower is undefined.
  const [upper, lower] = [...labels].sort((a, b) => b.value - a.value);
  if (lower) {
    // The lower label first makes room above itself, then the upper one gives way: tops of 100 and
    // 110 become 88 and 110.
    lower.top = Math.max(lower.top, LABEL_HEIGHT);
    upper.top = Math.min(upper.top, lower.top - LABEL_HEIGHT);
  }
  // The order sets the priority: each limit that finds room counts as an obstacle for the next, so
  // the middle value is the first to go.
  for (const limit of [max, min, (min + max) / 2].map((value) => place('limit', value))) {
    if (labels.every(({ top }) => Math.abs(top - limit.top) >= LABEL_HEIGHT)) labels.push(limit);
  }
  return labels;
}

function format(value: number, unit: string): string {
  // Rounding first avoids "-0.0".
  return `${withDecimalSign(Number(value.toFixed(1)).toFixed(1))} ${unit}`.trim();
}

function toElement({ kind, value, top }: Label, unit: string): HTMLElement {
  const element = document.createElement('span');
  element.className = kind;
  element.textContent = format(value, unit);
  element.style.top = `${top}px`;
  return element;
}

/** A scale along the view's right edge, which ends at the view's bottom. */
export default painter(YarrowUiElevationIndicatorView, {
  create() {
    const element = document.createElement('div');
    element.className = 'elevation-gauge';
    element.role = 'meter';
    element.ariaLabel = pageTexts.elevation;
    return element;
  },
  paint(view, element) {
    const { min, max, current, unit } = view.values;
    // A view 200px high gets a scale of 178px, one of 400px the longest of 260px, and one lower
    // than a label gets 0.
    const length = Math.min(Math.max(0, view.frame.height - LABEL_HEIGHT), LONGEST_SCALE);
    element.ariaValueMin = String(min);
    element.ariaValueMax = String(max);
    element.ariaValueNow = String(current);
    element.ariaValueText = format(current, unit);
    element.style.height = `${length}px`;
    element.replaceChildren(...placeLabels(view, length).map((label) => toElement(label, unit)));
  },
});
