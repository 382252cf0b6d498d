import { PlatformViewProxy } from '../../core/platform/PlatformViewProxy';
import { s_viewProxyClass } from '../../core/platform/viewHandles';
import { ViewLayoutFeature as Feature, hasBits, IsSetFlag, LayoutFlag } from './flags';
import { ViewFields } from './ViewFields';

type Field = 'm_leftInset' | 'm_rightInset' | 'm_topInset' | 'm_bottomInset' | 'm_leftOffset' | 'm_topOffset';

type ShiftName = `${'Left' | 'Right' | 'Top' | 'Bottom'}Inset` | `${'Left' | 'Top'}Offset`;

/** One inset or offset: the field that holds it, its flags, its lock features and the host's name for it. */
interface Shift {
  field: Field;
  isSet: number;
  isPercent: number;
  setFeature: number;
  unsetFeature: number;
  hostName: ShiftName;
}

function shift(field: Field, name: ShiftName): Shift {
  return {
    field,
    isSet: IsSetFlag[name],
    isPercent: LayoutFlag[`${name}Percent`],
    setFeature: Feature[`Set${name}`],
    unsetFeature: Feature[`Unset${name}`],
    hostName: name,
  };
}

const LEFT_INSET = shift('m_leftInset', 'LeftInset');
const RIGHT_INSET = shift('m_rightInset', 'RightInset');
const TOP_INSET = shift('m_topInset', 'TopInset');
const BOTTOM_INSET = shift('m_bottomInset', 'BottomInset');
const LEFT_OFFSET = shift('m_leftOffset', 'LeftOffset');
const TOP_OFFSET = shift('m_topOffset', 'TopOffset');

type FrameField = 'm_leftPosition' | 'm_topPosition' | 'm_width' | 'm_height';

type MeasureName = 'LeftPosition' | 'TopPosition' | 'Width' | 'Height';

/** One part of the frame that can be fixed. */
interface FixedMeasure {
  field: FrameField;
  isFixed: number;
  setFeature: number;
  unsetFeature: number;
  hostName: `Fixed${MeasureName}`;
}

function fixedMeasure(field: FrameField, name: MeasureName): FixedMeasure {
  return {
    field,
    isFixed: LayoutFlag[`${name}Fixed`],
    setFeature: Feature[`SetFixed${name}`],
    unsetFeature: Feature[`UnsetFixed${name}`],
    hostName: `Fixed${name}`,
  };
}

const LEFT_POSITION = fixedMeasure('m_leftPosition', 'LeftPosition');
const TOP_POSITION = fixedMeasure('m_topPosition', 'TopPosition');
const WIDTH = fixedMeasure('m_width', 'Width');
const HEIGHT = fixedMeasure('m_height', 'Height');

/** Wraps a getter of the native view's proxy. It returns 0 for a destroyed view. */
function hostMeasure(name: string) {
  const method = s_viewProxyClass.GetFunction(name, '', 'double');
  return (view: ViewGeometry): number => {
    if (view.__destroyed || !view.m_viewProxy) return 0;
    return method.Call(view.m_viewProxy);
  };
}

const hostLeftPosition = hostMeasure('getLeftPositionNoLayout');
const hostTopPosition = hostMeasure('getTopPositionNoLayout');
const hostWidth = hostMeasure('getWidthNoLayout');
const hostHeight = hostMeasure('getHeightNoLayout');
const hostLeftInWindow = hostMeasure('getLeftPositionRelativeToWindow');
const hostTopInWindow = hostMeasure('getTopPositionRelativeToWindow');

/**
 * A view's position and size. The host solves the layout, and each setter sends it one constraint immediately. Every
 * change first checks the layout lock, with which a widget protects its geometry from outside changes.
 */
export class ViewGeometry extends ViewFields {
  /** The set of layout features that the view refuses. */
  GetLayoutLock(): number {
    return Feature.None;
  }

  /** Called when a caller requests a layout feature that the view refuses. */
  OnDisabledLayoutFeatureRequested(_feature: number): void {}

  /** Only tests the lock, and calls no hook. */
  IsLayoutFeatureDisabled(feature: number): boolean {
    return hasBits(this.GetLayoutLock(), feature);
  }

  /** Returns whether the view refuses a layout change, and if so calls `OnDisabledLayoutFeatureRequested`. */
  IsLayoutLocked(feature: number): boolean {
    if (!this.IsLayoutFeatureDisabled(feature)) return false;
    this.OnDisabledLayoutFeatureRequested(feature);
    return true;
  }

  // Insets and offsets

  /** Measured inwards from the aligned edge. With `calculate`, it is a percentage of the other view's size. */
  SetLeftInset(inset?: number | null, calculate?: boolean): void {
    this._SetShift(LEFT_INSET, inset, calculate);
  }
  /** Measured inwards from the aligned edge. With `calculate`, it is a percentage of the other view's size. */
  SetRightInset(inset?: number | null, calculate?: boolean): void {
    this._SetShift(RIGHT_INSET, inset, calculate);
  }
  /** Measured inwards from the aligned edge. With `calculate`, it is a percentage of the other view's size. */
  SetTopInset(inset?: number | null, calculate?: boolean): void {
    this._SetShift(TOP_INSET, inset, calculate);
  }
  /** Measured inwards from the aligned edge. With `calculate`, it is a percentage of the other view's size. */
  SetBottomInset(inset?: number | null, calculate?: boolean): void {
    this._SetShift(BOTTOM_INSET, inset, calculate);
  }
  /** Moves the placed view to the right. With `calculate`, it is a percentage of the view's own width. */
  SetLeftOffset(offset?: number | null, calculate?: boolean): void {
    this._SetShift(LEFT_OFFSET, offset, calculate);
  }
  /** Moves the placed view down. With `calculate`, it is a percentage of the view's own height. */
  SetTopOffset(offset?: number | null, calculate?: boolean): void {
    this._SetShift(TOP_OFFSET, offset, calculate);
  }

  UnsetLeftInset(): void {
    this._UnsetShift(LEFT_INSET);
  }
  UnsetRightInset(): void {
    this._UnsetShift(RIGHT_INSET);
  }
  UnsetTopInset(): void {
    this._UnsetShift(TOP_INSET);
  }
  UnsetBottomInset(): void {
    this._UnsetShift(BOTTOM_INSET);
  }
  UnsetLeftOffset(): void {
    this._UnsetShift(LEFT_OFFSET);
  }
  UnsetTopOffset(): void {
    this._UnsetShift(TOP_OFFSET);
  }

  /** Sets all four insets. */
  SetInset(inset?: number | null, calculate?: boolean, _suppressLayout?: boolean): void {
    this.SetLeftInset(inset, calculate ?? false);
    this.SetRightInset(inset, calculate ?? false);
    this.SetTopInset(inset, calculate ?? false);
    this.SetBottomInset(inset, calculate ?? false);
  }

  private _SetShift(shift: Shift, value?: number | null, calculate?: boolean): void {
    // For the layout lock only, a zero without `calculate` counts as unsetting the value.
    const isUnsetting = calculate === undefined && !value;
    if (this.IsLayoutLocked(isUnsetting ? shift.unsetFeature : shift.setFeature)) return;
    const length = value ?? 0;
    PlatformViewProxy[`LayoutSet${shift.hostName}`](this, length, calculate ?? false);
    this._MarkSet(shift.isSet);
    this._MarkLayout(shift.isPercent, calculate ?? false);
    this[shift.field] = length;
  }

  private _UnsetShift(shift: Shift): void {
    if (this.IsLayoutLocked(shift.unsetFeature)) return;
    PlatformViewProxy[`LayoutUnset${shift.hostName}`](this);
    this._MarkSet(shift.isSet, false);
    this._MarkLayout(shift.isPercent, false);
    this[shift.field] = 0;
  }

  // Fixed positions and sizes

  /** In the coordinates that all views share. The earlier left alignment has no effect until `UnsetLeftPosition`. */
  SetLeftPosition(position: number): void {
    this._Fix(LEFT_POSITION, position);
  }
  /** In the coordinates that all views share. The earlier top alignment has no effect until `UnsetTopPosition`. */
  SetTopPosition(position: number): void {
    this._Fix(TOP_POSITION, position);
  }
  /** Has no effect while both the left and the right edge are aligned. */
  SetWidth(width: number): void {
    this._Fix(WIDTH, width, this.IsWidthFixed() && this.m_width === width);
  }
  /** Has no effect while both the top and the bottom edge are aligned. */
  SetHeight(height: number): void {
    this._Fix(HEIGHT, height, this.IsHeightFixed() && this.m_height === height);
  }
  /** Has no effect on an axis on which both edges are aligned. */
  SetDimensions(width: number, height: number): void {
    this.SetWidth(width);
    this.SetHeight(height);
  }

  UnsetLeftPosition(): void {
    this._Unfix(LEFT_POSITION);
  }
  public UnsetTopPosition(): void {
    this._Unfix(TOP_POSITION);
  }
  UnsetWidth(): void {
    this._Unfix(WIDTH);
  }
  UnsetHeight(): void {
    this._Unfix(HEIGHT);
  }

  /** Fixes one measure of the frame. An unchanged size is not sent to the host again. */
  private _Fix(measure: FixedMeasure, value: number, isUnchanged = false): void {
    if (this.IsLayoutLocked(measure.setFeature) || isUnchanged) return;
    PlatformViewProxy[`LayoutSet${measure.hostName}`](this, value);
    this._MarkLayout(measure.isFixed);
    this[measure.field] = value;
  }

  private _Unfix(measure: FixedMeasure): void {
    if (this.IsLayoutLocked(measure.unsetFeature)) return;
    PlatformViewProxy[`LayoutUnset${measure.hostName}`](this);
    this._MarkLayout(measure.isFixed, false);
    this[measure.field] = 0;
  }

  /** Lets the native view take both its width and its height from its content. */
  UseSystemViewDimensions(): void {
    if (this.IsLayoutLocked(Feature.SystemViewWidth | Feature.SystemViewHeight)) return;
    PlatformViewProxy.SetUpdateWidth(this, true);
    PlatformViewProxy.SetUpdateHeight(this, true);
  }

  /** Not a getter: from now on, the native view takes its height from its content. */
  GetHeightFromPlatformTarget(): void {
    this._MeasureHeight(true);
  }
  /** The native view no longer takes its height from its content. */
  UnsetGetHeightFromPlatformTarget(): void {
    this._MeasureHeight(false);
  }
  /** Not a getter: from now on, the native view takes its width from its content. */
  GetWidthFromPlatformTarget(): void {
    this._MeasureWidth(true);
  }
  /** The native view no longer takes its width from its content. */
  UnsetGetWidthFromPlatformTarget(): void {
    this._MeasureWidth(false);
  }

  private _MeasureHeight(on: boolean): void {
    if (this.IsLayoutLocked(Feature.SystemViewHeight)) return;
    this._MarkLayout(LayoutFlag.HeightFromPlatformTarget, on);
    PlatformViewProxy.SetUpdateHeight(this, on);
  }

  private _MeasureWidth(on: boolean): void {
    if (this.IsLayoutLocked(Feature.SystemViewWidth)) return;
    this._MarkLayout(LayoutFlag.WidthFromPlatformTarget, on);
    PlatformViewProxy.SetUpdateWidth(this, on);
  }

  /** Moves the drawn view without changing the layout. */
  SetXTranslation(translation: number): void {
    if (this.IsLayoutLocked(Feature.XTranslation)) return;
    this.m_xTranslation = translation;
    this._MarkSet(IsSetFlag.XTranslation);
    if (this.m_platformTarget) PlatformViewProxy.SetXTranslation(this, translation);
  }

  /** Moves the drawn view without changing the layout. */
  SetYTranslation(translation: number): void {
    if (this.IsLayoutLocked(Feature.YTranslation)) return;
    this.m_yTranslation = translation;
    this._MarkSet(IsSetFlag.YTranslation);
    if (this.m_platformTarget) PlatformViewProxy.SetYTranslation(this, translation);
  }

  // The current frame, read from the host

  /** In the coordinates that all views share, whatever their parents are. 0 for a destroyed view. */
  GetLeftPosition(): number {
    return hostLeftPosition(this);
  }
  /** In the coordinates that all views share, whatever their parents are. 0 for a destroyed view. */
  GetTopPosition(): number {
    return hostTopPosition(this);
  }
  /** 0 for a destroyed view. */
  GetWidth(): number {
    return hostWidth(this);
  }
  /** 0 for a destroyed view. */
  GetHeight(): number {
    return hostHeight(this);
  }
  /** In the coordinates that all views share, whatever their parents are. 0 for a destroyed view. */
  GetRightPosition(): number {
    return this.GetLeftPosition() + this.GetWidth();
  }
  /** In the coordinates that all views share, whatever their parents are. 0 for a destroyed view. */
  GetBottomPosition(): number {
    return this.GetTopPosition() + this.GetHeight();
  }
  /** The position on the screen, including the translation and scrolling of all ancestors. */
  GetLeftPositionRelativeToScreen(): number {
    return hostLeftInWindow(this);
  }
  /** The position on the screen, including the translation and scrolling of all ancestors. */
  GetTopPositionRelativeToScreen(): number {
    return hostTopInWindow(this);
  }
  /** The left position where the view is drawn, including its own translation. */
  GetXPosition(): number {
    return this.GetLeftPosition() + this.m_xTranslation;
  }
  /** The top position where the view is drawn, including its own translation. */
  GetYPosition(): number {
    return this.GetTopPosition() + this.m_yTranslation;
  }

  // Values as they were last set

  /** As last set; a percentage if that was with `calculate`. */
  GetLeftInset(): number {
    return this.m_leftInset;
  }
  /** As last set; a percentage if that was with `calculate`. */
  GetRightInset(): number {
    return this.m_rightInset;
  }
  /** As last set; a percentage if that was with `calculate`. */
  GetTopInset(): number {
    return this.m_topInset;
  }
  /** As last set; a percentage if that was with `calculate`. */
  GetBottomInset(): number {
    return this.m_bottomInset;
  }
  /** As last set; a percentage if that was with `calculate`. */
  GetLeftOffset(): number {
    return this.m_leftOffset;
  }
  /** As last set; a percentage if that was with `calculate`. */
  GetTopOffset(): number {
    return this.m_topOffset;
  }
  GetXTranslation(): number {
    return this.m_xTranslation;
  }
  GetYTranslation(): number {
    return this.m_yTranslation;
  }

  /** From now on the host reports the view's frame whenever it changes. */
  RequestLayoutChangedCallback(): void {
    PlatformViewProxy.LayoutRequestLayoutChangedCallback(this);
  }

  /** Asks the host to lay the view out again. */
  RequestSystemViewLayout(): void {
    PlatformViewProxy.LayoutRequestUpdate(this);
  }

  _OnLayoutChanged(leftPosition: number, topPosition: number, width: number, height: number): void {
    this.m_leftPosition = leftPosition;
    this.m_topPosition = topPosition;
    this.m_width = width;
    this.m_height = height;
    this.OnLayoutChanged(leftPosition, topPosition, width, height);
    this.BroadcastMessage('VLC', [leftPosition, topPosition, width, height]);
  }

  /** Called after the host reported a new frame. It belongs to the view's class; others listen to "VLC". */
  OnLayoutChanged(_leftPosition: number, _topPosition: number, _width: number, _height: number): void {}
}
