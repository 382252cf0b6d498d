/*
 * Draws an eye once as an SVG and tilts it through a custom property that each paint sets from the
 * pitch. The label tells the direction in words and the angle without its sign.
 */
import { sprintf } from 'sprintf-js';
import { YarrowUiEyeView } from '../../../views/controls/gauges';
import { pageTexts } from '../../strings';
import { painter } from '../painter';
import './gauges.css';

/** An eye seen from the side, which tilts against the line of the horizon. */
export default painter(YarrowUiEyeView, {
  create() {
    const element = document.createElement('div');
    element.className = 'eye';
    element.role = 'img';
    element.innerHTML = `<svg viewBox="-80 -32 160 64">
      <path class="horizon" d="M-38 0h18M20 0h18"/>
      <g class="gaze"><path d="M12-10L-13 0l25 10M7-8q5 8 0 16"/><ellipse cx="6.5" rx="2" ry="3.5"/></g>
    </svg>`;
    return element;
  },
  paint({ values: { pitch } }, element) {
    // Only the label uses the rounded angle. A pitch of -0.4 rounds to -0, which equals 0 and so
    // counts as level.
    const degrees = Math.round(pitch);
    const { lookingLevel, lookingUp, lookingDown } = pageTexts;
    element.ariaLabel =
      degrees === 0 ? lookingLevel : sprintf(degrees > 0 ? lookingUp : lookingDown, Math.abs(degrees));
    element.style.setProperty('--pitch', `${pitch}deg`);
  },
});
