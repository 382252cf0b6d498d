import type { PackedColor } from '../../core/colors';
import type { ViewContext } from '../../core/contexts/ViewContext';
import { Borders, Corners, Cursor } from '../../core/enums';
import type { HostObject } from '../../core/hostFunctions';
import { LifetimeOwner } from '../../core/lifetime/LifetimeOwner';
import { PortableUiState } from '../../core/portableUi';
import type { Theme } from '../../theming/themes/Theme';
import type { View } from '../View';
import type { ViewGroup } from '../ViewGroup';
import { hasBits, IsSetFlag, LayoutFlag, withBits } from './flags';

/** A view's handler for a pointer event. Returning true stops the event from reaching the view group and the parent. */
export type PointerHook = (x: number, y: number, pointerId: number, isTouch: boolean) => boolean;

/** All fields of a view, and the methods that test its flags. */
export class ViewFields extends LifetimeOwner {
  m_id: number;
  m_isView: boolean;
  /** The view type code: -1 has no native view of its own, 3 is a container, 9 a virtual view. */
  m_platformTargetType: number;
  m_platformViewClass: string;
  m_platformTarget: HostObject | null;
  m_viewProxy: HostObject | null;
  /** Whether the native view belongs to another view, which created it and will destroy it. */
  m_sharesPlatformTarget: boolean;
  /** True if this view neither creates nor attaches its native view. */
  m_suppressPlatformTargetLayoutUpdates: boolean;
  m_platformTargetId: string;
  /** The host's identifier, if this view wraps a container that the host registered. */
  m_platformIdentifier: string | number | null;
  m_applicationData: Record<string, unknown>[];
  PortableUiState: PortableUiState;

  m_viewContext: ViewContext | null;
  m_parent: View | null;
  m_views: View[];
  m_viewGroup: ViewGroup | null;
  /** The nearest ancestor with a native view, cached on first use. */
  m_physicalParent: View | null;
  m_themes: Theme[];
  override __destroyed: boolean;

  m_leftInset: number;
  m_rightInset: number;
  m_topInset: number;
  m_bottomInset: number;
  m_leftOffset: number;
  m_topOffset: number;
  /** The frame as last set or last reported by the host, whichever came last. */
  m_leftPosition: number;
  m_topPosition: number;
  m_width: number;
  m_height: number;
  m_xTranslation: number;
  m_yTranslation: number;
  m_layoutFlags: number;
  /** The point or line that `LeftEdge()`, `Midpoint()` and the like have selected for the next `Align`. */
  m_activeHandle: number;
  /** The left, top, right and bottom margins that a container's `FillV` and `FillH` keep free. */
  m_margin: number[];
  /** A flow grid adds this to the child's top position. */
  public m_layoutVerticalAdjustment: number;

  m_backgroundColor: PackedColor;
  m_opacity: number;
  m_cornerRadius: number;
  m_cornerRadiusMask: number;
  m_borderWidth: number;
  m_borderWidthMask: number;
  m_borderColor: PackedColor;
  m_tooltip?: string | null;
  m_cursor: number;
  m_visible: boolean;
  protected m_hasRoom: boolean;
  m_isEnabled: boolean;

  /** The position in an adapter-driven parent. */
  m_index: number | null;
  /** 0 for a view that a native list shows as the content of a cell, otherwise -1. */
  m_type: number;

  m_pointerDown: boolean;
  m_lastPointerDownId: number;
  m_lastPointerDownWasTouch: boolean;
  m_pointerMovedOutOfBounds: boolean;
  m_pointerDownXPosition: number;
  m_pointerDownYPosition: number;
  m_pointerDownXInset: number;
  m_pointerDownYInset: number;
  m_pointerDownBackgroundColor: PackedColor;
  /** The background to restore after a press; null while the pressed colour is not shown. */
  m_inactiveBackgroundColor: PackedColor | null;
  m_behaviorFlags: number;
  /** The handler with which a constrained or capturing drag replaced the view's `OnPointerMove`. */
  m_dragHandler: PointerHook | null;
  /** The `OnPointerMove` that was set on this instance before the drag, if any. */
  m_ownPointerMove: PointerHook | null;
  /** Whether the native background has been removed so that pointer events pass through. */
  m_letsPointersThrough: boolean;
  m_isSetFlags: number;

  /** Assigns all fields here, because script engines preallocate only the fields that a constructor assigns. */
  constructor() {
    super();
    this.m_isView = true;
    this.m_platformTarget = null;
    this.m_viewProxy = null;
    this.m_sharesPlatformTarget = false;
    this.m_suppressPlatformTargetLayoutUpdates = false;
    this.m_platformTargetId = '-1';
    this.m_platformIdentifier = null;
    this.m_applicationData = [];
    this.PortableUiState = new PortableUiState();

    this.m_viewContext = null;
    this.m_parent = null;
    this.m_views = [];
    this.m_viewGroup = null;
    this.m_physicalParent = null;
    this.m_themes = [];
    this.__destroyed = false;

    this.m_leftInset = 0;
    this.m_rightInset = 0;
    this.m_topInset = 0;
    this.m_bottomInset = 0;
    this.m_leftOffset = 0;
    this.m_topOffset = 0;
    this.m_leftPosition = 0;
    this.m_topPosition = 0;
    this.m_width = 0;
    this.m_height = 0;
    this.m_xTranslation = 0;
    this.m_yTranslation = 0;
    this.m_layoutFlags = 0;
    this.m_activeHandle = -1;
    this.m_margin = [0, 0, 0, 0];
    this.m_layoutVerticalAdjustment = 0;

    this.m_backgroundColor = 0;
    this.m_opacity = 1;
    this.m_cornerRadius = 0;
    this.m_cornerRadiusMask = Corners.None;
    this.m_borderWidth = 0;
    this.m_borderWidthMask = Borders.None;
    this.m_borderColor = 0;
    this.m_cursor = Cursor.Default;
    this.m_visible = true;
    this.m_hasRoom = true;
    this.m_isEnabled = true;

    this.m_index = null;
    this.m_type = -1;

    this.m_pointerDown = false;
    this.m_lastPointerDownId = -1;
    this.m_lastPointerDownWasTouch = false;
    this.m_pointerMovedOutOfBounds = false;
    this.m_pointerDownXPosition = 0;
    this.m_pointerDownYPosition = 0;
    this.m_pointerDownXInset = 0;
    this.m_pointerDownYInset = 0;
    this.m_pointerDownBackgroundColor = 0;
    this.m_inactiveBackgroundColor = null;
    this.m_behaviorFlags = 0;
    this.m_dragHandler = null;
    this.m_ownPointerMove = null;
    this.m_letsPointersThrough = false;
    this.m_isSetFlags = 0;
  }

  /** Subclasses initialise their fields here, after calling `super`. It runs first in the `View` constructor. */
  _InitFields(): void {}

  _MarkSet(bits: number, on = true): void {
    this.m_isSetFlags = withBits(this.m_isSetFlags, bits, on);
  }

  _MarkLayout(bits: number, on = true): void {
    this.m_layoutFlags = withBits(this.m_layoutFlags, bits, on);
  }

  public IsLeftPositionFixed(): boolean {
    return hasBits(this.m_layoutFlags, LayoutFlag.LeftPositionFixed);
  }
  public IsTopPositionFixed(): boolean {
    return hasBits(this.m_layoutFlags, LayoutFlag.TopPositionFixed);
  }
  IsWidthFixed(): boolean {
    return hasBits(this.m_layoutFlags, LayoutFlag.WidthFixed);
  }
  IsHeightFixed(): boolean {
    return hasBits(this.m_layoutFlags, LayoutFlag.HeightFixed);
  }
  IsGetHeightFromPlatformTargetSet(): boolean {
    return hasBits(this.m_layoutFlags, LayoutFlag.HeightFromPlatformTarget);
  }
  IsGetWidthFromPlatformTargetSet(): boolean {
    return hasBits(this.m_layoutFlags, LayoutFlag.WidthFromPlatformTarget);
  }
  public _IsGetHeightFromPlatformTargetSet(): boolean {
    return this.IsGetHeightFromPlatformTargetSet();
  }
  public _IsGetWidthFromPlatformTargetSet(): boolean {
    return this.IsGetWidthFromPlatformTargetSet();
  }

  public IsLeftInsetSet(): boolean {
    return hasBits(this.m_isSetFlags, IsSetFlag.LeftInset);
  }
  public IsRightInsetSet(): boolean {
    return hasBits(this.m_isSetFlags, IsSetFlag.RightInset);
  }
  public IsTopInsetSet(): boolean {
    return hasBits(this.m_isSetFlags, IsSetFlag.TopInset);
  }
  public IsBottomInsetSet(): boolean {
    return hasBits(this.m_isSetFlags, IsSetFlag.BottomInset);
  }
  public IsLeftOffsetSet(): boolean {
    return hasBits(this.m_isSetFlags, IsSetFlag.LeftOffset);
  }
  public IsTopOffsetSet(): boolean {
    return hasBits(this.m_isSetFlags, IsSetFlag.TopOffset);
  }
  IsBackgroundColorSet(): boolean {
    return hasBits(this.m_isSetFlags, IsSetFlag.BackgroundColor);
  }
  public IsXTranslationSet(): boolean {
    return hasBits(this.m_isSetFlags, IsSetFlag.XTranslation);
  }
  public IsYTranslationSet(): boolean {
    return hasBits(this.m_isSetFlags, IsSetFlag.YTranslation);
  }
  _IsInScrollView(): boolean {
    return hasBits(this.m_isSetFlags, IsSetFlag.InScrollView);
  }
}
