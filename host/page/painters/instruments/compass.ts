/*
 * Draws a compass as one SVG built in create, with the ticks and names of the rose in a group of
 * their own and the mark outside it. Later paints leave the drawing alone: they pass the heading
 * on as a custom property and renew the spoken label.
 */
import { sprintf } from 'sprintf-js';
import { YarrowUiCompassView } from '../../../views/controls/gauges';
import { pageTexts } from '../../strings';
import { painter } from '../painter';
import './gauges.css';

/** Clockwise from north. */
const POINTS = pageTexts.compassPoints.split(' ');
/**
 * Follows from how many names the text holds: eight names would give 45 degrees.
 */
const DEGREES_PER_POINT = 360 / POINTS.length;
const DEGREES_PER_TICK = 5;

function tick(degrees: number): string {
  // With points 45 degrees apart, the tick at 90 gets length 7 and the one at 95 gets 3.
  const length = degrees % DEGREES_PER_POINT === 0 ? 7 : 3;
  return `<path d="M0-98v${length}" transform="rotate(${degrees})"/>`;
}

function point(name: string, index: number): string {
  return `<text y="-76" class="${index % 2 ? 'minor' : `major${index}`}" transform="rotate(${index * DEGREES_PER_POINT})">${name}</text>`;
}

/** A dial whose rose turns beneath a fixed mark at its top. */
export default painter(YarrowUiCompassView, {
  create() {
    const element = document.createElement('div');
    const ticks = Array.from({ length: 360 / DEGREES_PER_TICK }, (_, index) => tick(index * DEGREES_PER_TICK));
    element.className = 'compass';
    element.role = 'img';
    element.innerHTML = `<svg viewBox="-110 -110 220 220">
      <circle r="100"/>
      <g class="rose">${ticks.join('')}${POINTS.map(point).join('')}</g>
      <path class="mark" d="M-6-109h12l-6 12z"/>
    </svg>`;
    return element;
  },
  paint({ values: { heading } }, element) {
    // Rounding comes before the remainder, so that 359.6 reads as 0 and not as 360.
    element.ariaLabel = sprintf(pageTexts.headingDegrees, Math.round(heading) % 360);
    element.style.setProperty('--heading', `${heading}deg`);
  },
});
