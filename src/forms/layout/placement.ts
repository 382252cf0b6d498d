import { uiContext } from '../../yarrowui/core/uiContext';
import type { ElementDefinition } from '../definitions';
import { isSet, readNumber } from '../values';
import type { FormParent, PlacedView } from './layoutTypes';

const GEOMETRY_KEYS = ['LeftPosition', 'TopPosition', 'Width', 'Height'] as const;
const WHOLE = 100;
/** What the native controls of a host need beyond the height in the definition. */
const ALLOWANCE = { androidLabeledControl: 5, desktop: 6 };

export type Geometry = Record<(typeof GEOMETRY_KEYS)[number], number>;

/** Makes the positions and sizes of a definition numbers. A text that is no number stays as it is. */
export function correctPositioning(definition: ElementDefinition): void {
  for (const key of GEOMETRY_KEYS) definition[key] = readNumber(definition[key] ?? 0) ?? definition[key];
}

/** Throws if a value is no number: in a flow panel it would misplace every element that follows. */
export function geometryOf(definition: ElementDefinition): Geometry {
  correctPositioning(definition);
  const wrongKey = GEOMETRY_KEYS.find((key) => typeof definition[key] !== 'number');
  if (wrongKey) throw new Error(`${wrongKey} is not a number`);
  return definition as Geometry;
}

/** Sizes a control. Outside a flow panel it also places it. */
export function placeControl(
  control: PlacedView,
  definition: ElementDefinition,
  parent: FormParent,
  isLabeled: boolean,
) {
  const { LeftPosition: left, TopPosition: top, Width: width, Height: height } = geometryOf(definition);
  control.IsPercent = isSet(definition.IsPercent);
  if (control.IsPercent) {
    const leftShare = left < WHOLE ? left : 0;
    control.Width = width;
    control.absoluteWidth = shareOf(parent, width) - (parent.ContentSpacing ?? 0);
    control.AlignRightToRight(parent, WHOLE - width - leftShare, true);
    control.AlignLeftToLeft(parent, leftShare, true);
  } else {
    setFixedWidth(control, parent, left, width);
  }
  control.SetHeight(height + heightAllowance(isLabeled));
  if (!parent.IsFlow) control.AlignTopToTop(parent, top);
}

/** Like `placeControl`, but a width or a height of 0 stretches the panel across its parent. */
export function placePanel(panel: PlacedView, definition: ElementDefinition, parent: FormParent): void {
  const { LeftPosition: left, TopPosition: top, Width: width, Height: height } = geometryOf(definition);
  if (width === 0) {
    panel.absoluteWidth = (parent.absoluteWidth ?? 0) - 2 * left;
    panel.AlignRightToRight(parent, left);
    panel.AlignLeftToLeft(parent, left);
  } else if (isSet(definition.IsPercent)) {
    panel.absoluteWidth = shareOf(parent, width);
    panel.AlignRightToRight(parent, WHOLE - width - left, true);
    panel.AlignLeftToLeft(parent, left > WHOLE ? 0 : left, true);
  } else {
    setFixedWidth(panel, parent, left, width);
  }
  if (height === 0) panel.AlignBottomToBottom(parent, top);
  else panel.SetHeight(height);
  if (height === 0 || !parent.IsFlow) panel.AlignTopToTop(parent, top);
}

export function shareOf(parent: FormParent, percentage: number): number {
  return ((parent.absoluteWidth ?? 0) * percentage) / WHOLE;
}

/** The edge is aligned, because a fixed position would count from the corner of the screen and not of the parent. */
function setFixedWidth(view: PlacedView, parent: FormParent, left: number, width: number): void {
  view.absoluteWidth = width;
  view.SetWidth(width);
  if (!parent.IsFlow) view.AlignLeftToLeft(parent, left);
}

function heightAllowance(isLabeledControl: boolean): number {
  if (uiContext().IsWpfPlatform()) return ALLOWANCE.desktop;
  return isLabeledControl && uiContext().IsAndroidPlatform() ? ALLOWANCE.androidLabeledControl : 0;
}
