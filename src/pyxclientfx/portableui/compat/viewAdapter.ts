/*
 * Binds a view to a region and its delegate, and turns the view's layout, appearance and input
 * operations into calls on that delegate. `Initialize` has to run first, because the operations
 * look the delegate up from the view on each call. Events travel back through the `viewEvents`
 * handlers, which find the view by the delegate's `_legacyView`. `Terminate` undoes these links
 * and disposes of both objects. Operations that relate two views pass the other view's delegate in
 * its place, so that view must be bound as well.
 */
import { PortableUiState } from '../../core/portableUi';
import type { LinearGradient } from '../../theming/LinearGradient';
import type { View } from '../../views/View';
import { createDelegate, createRegion, invoke, type Region, type RegionDelegate } from '../objectModel';
import { GetRegion, GetViewDelegate } from './accessors';
import { forwardsTo, toDelegate, toDelegateIfOffered } from './forwards';
import { viewEvents } from './viewEvents';

/** For operations whose first value is another view: the host takes that view's delegate. */
const toDelegateWithView = forwardsTo(GetViewDelegate, (other: View, ...rest: unknown[]) => [
  GetViewDelegate(other),
  ...rest,
]);

// biome-ignore format: related names share a row
const layout = toDelegate(
  [
    'GetLeftPosition', 'GetTopPosition', 'GetWidth', 'GetHeight',
    'SetLeftInset', 'SetRightInset', 'SetTopInset', 'SetBottomInset',
    'UnsetLeftInset', 'UnsetRightInset', 'UnsetTopInset', 'UnsetBottomInset',
    'SetLeftOffset', 'SetTopOffset', 'UnsetLeftOffset', 'UnsetTopOffset',
    'SetXTranslation', 'SetYTranslation', 'RequestSystemViewLayout', 'RequestLayoutChangedCallback',
  ],
  {
    SetLeftPosition: 'SetFixedLeftPosition',
    SetTopPosition: 'SetFixedTopPosition',
    SetWidth: 'SetFixedWidth',
    SetHeight: 'SetFixedHeight',
    UnsetLeftPosition: 'UnsetFixedLeftPosition',
    UnsetTopPosition: 'UnsetFixedTopPosition',
    UnsetWidth: 'UnsetFixedWidth',
    UnsetHeight: 'UnsetFixedHeight',
    GetWidthFromPlatformTarget: 'EnableWidthMeasurement',
    GetHeightFromPlatformTarget: 'EnableHeightMeasurement',
    UnsetGetWidthFromPlatformTarget: 'DisableWidthMeasurement',
    UnsetGetHeightFromPlatformTarget: 'DisableHeightMeasurement',
    _UnsetLeftDependency: 'UnsetLeftDependency',
    _UnsetRightDependency: 'UnsetRightDependency',
    _UnsetTopDependency: 'UnsetTopDependency',
    _UnsetBottomDependency: 'UnsetBottomDependency',
    GetLeftPositionRelativeToScreen: 'GetLeftPositionScreen',
    GetTopPositionRelativeToScreen: 'GetTopPositionScreen',
  },
);

// biome-ignore format: related names share a row
const relations = toDelegateWithView(
  [
    'AlignLeftToLeft', 'AlignLeftToRight', 'AlignRightToRight', 'AlignRightToLeft',
    'AlignTopToTop', 'AlignTopToBottom', 'AlignBottomToBottom', 'AlignBottomToTop',
    'SwapLayoutDependencies',
  ],
  {
    AppendPlatformTarget: 'AppendToParent',
    RemovePlatformTarget: 'RemoveFromParent',
    _AddViewPlatformTargetToParent: 'AppendToParent',
    _RemoveViewPlatformTargetFromParent: 'RemoveFromParent',
  },
);

// biome-ignore format: related names share a row
const appearance = toDelegate(
  [
    'Hide', 'Show', 'BringToFront', 'SendToBack',
    'SetBackgroundColor', 'SetOpacity', 'SetCornerRadius', 'SetGlowEffect', 'SetRotationAnchorPoint',
    'SetClipToBounds', 'SetRegionShape', 'SetStyleFromWindowResourcesWpf', 'SetStyleFromApplicationResourcesWpf',
    'SetPlatformTargetId', 'IsAndroidPlatform', 'IsIosPlatform', 'IsWpfPlatform',
  ],
  {
    _SetPlatformBorderWidth: 'SetBorderThickness',
    _SetPlatformBorderColor: 'SetBorderColor',
    SetRotation: 'SetRotationAngle',
  },
);

// biome-ignore format: related names share a row
const input = toDelegate(
  [
    'SetCursor', 'SetToolTip', 'CaptureMouseWpf', 'ReleaseMouseWpf',
    'SetFocusable', 'IsFocusable', 'SetFocus', 'SetTabIndex',
  ],
  {
    SetDisablePointerEvents: 'DisablePointerEvents',
    UnsetDisablePointerEvents: 'EnablePointerEvents',
    SetForcePointerEventsPassThrough: 'EnablePointerEventPassThrough',
    IsTabStop: 'SetIsTabStop',
    SetTabNavigation: 'SetTabKeyNavigationMode',
    SetDirectionalNavigation: 'SetDirectionalKeyNavigationMode',
  },
);

/** Binds any view to a region and a delegate, which the view then owns. All other adapters build on it. */
export const viewAdapter = {
  State: PortableUiState,

  /** Creates a plain region and a plain delegate unless they are given. */
  Initialize(view: View, givenRegion?: Region | null, givenDelegate?: RegionDelegate | null): void {
    // `widgetAdapter` passes in the special region and delegate of a widget. Null counts as not
    // given, just like undefined.
    const region = givenRegion ?? createRegion();
    const delegate = givenDelegate ?? createDelegate(region);
    // Puts the event handlers on the delegate itself, also on one that was given, where they
    // replace slots of the same names.
    Object.assign(delegate, viewEvents);
    // The handlers ignore events while this link is empty, so it is what switches them on.
    delegate._legacyView = view;
    view.m_platformTarget = region;
    // Comes last, so the region gets a delegate whose handlers and view are already in place.
    region.SetDelegate(delegate);
  },

  /** Does nothing for a view that is not bound. */
  Terminate(view: View): void {
    const region = GetRegion(view);
    if (!region) return;
    // Has to be read while the region still exists, since the region is disposed of below.
    const delegate = region.GetDelegate();
    view.m_platformTarget = null;
    if (delegate) {
      // Cleared before disposal, so an event that the host still reports for this delegate finds
      // no view and is dropped by `viewEvents`.
      delegate._legacyView = null;
      delegate.Dispose();
    }
    // Runs even if the region had no delegate. Where there is one, it goes first.
    region.Dispose();
  },

  ...layout,
  ...relations,
  ...appearance,
  ...input,
  ...toDelegateIfOffered(['DispatchPointerEvents']),

  // Turns on measurement by the host for both axes, through `EnableWidthMeasurement` and
  // `EnableHeightMeasurement`. It calls the `layout` table rather than `this`, so it also works
  // when detached from the adapter.
  UseSystemViewDimensions(view: View): void {
    layout.GetWidthFromPlatformTarget(view);
    layout.GetHeightFromPlatformTarget(view);
  },

  // Makes no call to the host, which reports presses anyway. The flag only steers
  // `OnRegionPressGesture`: a view with it keeps its presses to itself, and a view without it also
  // hands them to the nearest ancestor that has it.
  RegisterPlatformTargetPressGestureListener(view: View): void {
    view.PortableUiState.pressCallbackRequested = true;
  },

  // Steers `OnRegionLongPressGesture` in a different way from presses: a long press doesn't stop
  // at the first view with the flag, but reaches each flagged ancestor up to the root.
  RegisterPlatformTargetLongPressGestureListener(view: View): void {
    view.PortableUiState.longPressCallbackRequested = true;
  },
};

/**
 * Takes the gradient first and the view second. The tables of `forwards.ts` expect the widget
 * first, so this operation is written out.
 */
export const linearGradientAdapter = {
  _ApplyBackground(gradient: LinearGradient, view: View): void {
    // Orientation and colors are read at this moment. A later change to the gradient's fields
    // needs another call to be passed on.
    invoke(GetViewDelegate(view), 'SetBackgroundLinearGradient', gradient.m_orientation, gradient.m_colors);
  },
};
