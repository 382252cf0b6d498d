/*
 * Draws an elevation scale: a bar with labels at its top, middle and bottom, and one or two
 * markers that slide along it. A changed value or unit label lays out the texts together, because
 * a marker's place depends on the range and on the other marker, and a label's text on the markers
 * near it. On the way to the screen an elevation becomes a fraction of the range, is kept apart
 * from the other marker, and then turns into a top inset. Elevations that are not set yet count as
 * 0.
 */
import { withDecimalSign } from '../../../pyxclientfx/core/locale';
import type { ImageView } from '../../../pyxclientfx/images/ImageView';
import type { ContainerView } from '../../../pyxclientfx/views/ContainerView';
import { uiContext } from '../../core/uiContext';
import { createImage } from '../controls/views';
import type { ElevationGauge, ElevationName } from './NativeElevationGauge';
import { ShadowedText } from './ShadowedText';

const GAUGE_SIZE = 300;
const BAR = { width: 14, height: 200, top: 13 };
const ELEVATION_RIGHT_OFFSET = 12;
/** A marker's arrow reaches over the bar. */
const MARKER_RIGHT_OFFSET = ELEVATION_RIGHT_OFFSET - 15;
const MAX_ELEVATION_TOP_OFFSET = 0;
const MID_ELEVATION_TOP_OFFSET = 102;
const MIN_ELEVATION_TOP_OFFSET = 197;
/** A fixed label is emptied when a marker comes nearer than this. */
const LABEL_CLEARANCE = 14;
/** The two markers stay this share of the range apart. */
const MARKER_SPACING = 0.08;

/**
 * Lets one setter and one getter serve all the elevations. The literal types are needed to index
 * the instance, and a name without a field fails to compile.
 */
const FIELDS = {
  Max: 'm_maxElevation',
  Min: 'm_minElevation',
  Current: 'm_currentElevation',
  Alternate: 'm_alternateElevation',
} as const satisfies Record<ElevationName, string>;

/** The gauge of the Windows hosts, drawn from an image and texts. Only a changed value redraws it. */
export class DrawnElevationGauge implements ElevationGauge {
  private m_elevationIndicator: ImageView;
  m_minText: ShadowedText;
  m_midText: ShadowedText;
  m_maxText: ShadowedText;
  m_currentText: ShadowedText;
  m_alternateText: ShadowedText;
  private m_maxElevation?: number;
  private m_minElevation?: number;
  private m_currentElevation?: number;
  private m_alternateElevation?: number;
  private m_elevationLabel?: string;
  private m_alternateElevationEnabled = false;
  private readonly hideShadows = uiContext().IsUniversalWindowsPlatform();

  constructor(view: ContainerView) {
    view.SetDimensions(GAUGE_SIZE, GAUGE_SIZE);
    this.AddElevationIndicatorView(view);
  }

  SetElevation(name: ElevationName, value: number): void {
    if (name === 'Alternate') this.m_alternateElevationEnabled = true;
    // The fields start out undefined, so the first value is drawn even if it is 0.
    if (value === this[FIELDS[name]]) return;
    this[FIELDS[name]] = value;
    this.SetElevationText();
  }
  GetElevation(name: ElevationName): number | undefined {
    return this[FIELDS[name]];
  }

  SetLabel(text: string): void {
    if (text === this.m_elevationLabel) return;
    this.m_elevationLabel = text;
    this.SetElevationText();
  }
  GetLabel(): string | undefined {
    return this.m_elevationLabel;
  }

  EnableAlternate(enable: boolean): void {
    this.m_alternateElevationEnabled = enable;
  }

  private AddElevationIndicatorView(view: ContainerView): void {
    const bar = createImage('ElevationIndicator.png', BAR.width, BAR.height);
    bar.AlignRightToRight(view);
    bar.AlignTopToTop(view, BAR.top);
    view.AddView(bar);
    this.m_elevationIndicator = bar;

    const addText = (rightInset: number) => new ShadowedText(view, rightInset, this.hideShadows);
    this.m_minText = addText(ELEVATION_RIGHT_OFFSET);
    this.m_midText = addText(ELEVATION_RIGHT_OFFSET);
    // The markers' right inset is 12 - 15 = -3, so they reach 3 past the view's right edge, where
    // the bar is.
    this.m_currentText = addText(MARKER_RIGHT_OFFSET);
    this.m_alternateText = addText(MARKER_RIGHT_OFFSET);
    this.m_maxText = addText(ELEVATION_RIGHT_OFFSET);
    this.m_minText.SetTopInset(MIN_ELEVATION_TOP_OFFSET);
    this.m_midText.SetTopInset(MID_ELEVATION_TOP_OFFSET);
    this.m_maxText.SetTopInset(MAX_ELEVATION_TOP_OFFSET);
    this.m_alternateText.SetShown(false);
  }

  /**
   * Lays out the markers first and then the labels, which give way to them. In a range from 0 to
   * 100, a current elevation of 50 gives the fraction 0.5 and the inset 98.5. That is 3.5 from the
   * middle label at 102, less than the clearance of 14, so this label is emptied.
   */
  private SetElevationText(): void {
    const { m_maxElevation: max = 0, m_minElevation: min = 0 } = this;
    const { m_currentElevation: current = 0, m_alternateElevation: alternate = 0 } = this;
    const hasAlternate = this.m_alternateElevationEnabled;
    const fractions = [fractionOf(current, min, max), fractionOf(alternate, min, max)];
    // The markers are kept apart only if both are shown; otherwise the hidden one, which may stand
    // at its default of 0, could push the current one away from its true place.
    const [currentInset, alternateInset] = (hasAlternate ? keepApart(fractions) : fractions).map(insetOf);
    this._PlaceMarker(this.m_currentText, current, currentInset);
    this.m_alternateText.SetShown(hasAlternate);
    if (hasAlternate) this._PlaceMarker(this.m_alternateText, alternate, alternateInset);

    const markers = hasAlternate ? [currentInset, alternateInset] : [currentInset];
    const setLabel = (label: ShadowedText, value: number, covers: (inset: number) => boolean) =>
      label.SetText(markers.some(covers) ? '' : this._Format(value));
    // With a clearance of 14, the top label is emptied for insets below 14, the middle one between
    // 88 and 116, and the bottom one above 183.
    setLabel(this.m_maxText, max, (inset) => inset < MAX_ELEVATION_TOP_OFFSET + LABEL_CLEARANCE);
    setLabel(this.m_midText, (min + max) / 2, (inset) => Math.abs(inset - MID_ELEVATION_TOP_OFFSET) < LABEL_CLEARANCE);
    setLabel(this.m_minText, min, (inset) => inset > MIN_ELEVATION_TOP_OFFSET - LABEL_CLEARANCE);
  }

  private _PlaceMarker(marker: ShadowedText, value: number, inset: number): void {
    marker.SetText(`${this._Format(value)} >`);
    marker.SetTopInset(inset);
  }

  private _Format(value: number): string {
    // The unit label follows the number directly, so any space between them must be part of the
    // label.
    return withDecimalSign(value.toFixed(1)) + (this.m_elevationLabel ?? '');
  }
}

/** Returns 0 at the bottom of the range and 1 at its top. An empty range has only a bottom. */
function fractionOf(value: number, min: number, max: number): number {
  if (value > max) return 1;
  // The test includes equality, so that a range whose ends are equal never leads to a division of
  // 0 by 0.
  return value <= min ? 0 : (value - min) / (max - min);
}

/** Raises the higher of two markers that would overlap, even beyond the top. */
function keepApart([current, alternate]: number[]): number[] {
  if (Math.abs(current - alternate) > MARKER_SPACING) return [current, alternate];
  // On a tie the current marker is the one raised. If both are at 1, they end at 1.08 and 1, which
  // gives the insets -15.76 and 0.
  return current >= alternate ? [alternate + MARKER_SPACING, alternate] : [current, current + MARKER_SPACING];
}

/**
 * Insets grow downwards while fractions grow upwards, hence the 1 - fraction: 1 gives 0, and 0
 * gives 197.
 */
function insetOf(fraction: number): number {
  return MAX_ELEVATION_TOP_OFFSET + (MIN_ELEVATION_TOP_OFFSET - MAX_ELEVATION_TOP_OFFSET) * (1 - fraction);
}
