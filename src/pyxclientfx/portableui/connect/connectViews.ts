/*
 * Fills the adapter registry and ties the base view class to the view adapter. Calls take two
 * paths: functions of the view proxy are routed to adapter operations, and methods on the
 * prototype are wrapped or replaced. Both paths find the region through `m_viewProxy`, which
 * binding sets to the view itself, so a view without a region is passed over. Functions that
 * involve a second view receive its proxy, which is resolved to its owner before the adapter is
 * called.
 */
import { packColor } from '../../core/colors';
import type { HostObject } from '../../core/hostFunctions';
import { getClass } from '../../core/platform/PlatformInterface';
import { portableUiAdapters } from '../../core/portableUi';
import { LinearGradient } from '../../theming/LinearGradient';
import { View } from '../../views/View';
import { VirtualView } from '../../views/VirtualView';
import { hasBits, LayoutFlag } from '../../views/view/flags';
import { GetViewDelegate } from '../compat/accessors';
import type { Compat } from '../compat/Compat';
import type { Operation } from '../compat/forwards';
import { alsoCallAdapter, extend, leaveToAdapter, ownerOf, replace, routeProxyCalls } from './connections';

type ViewAdapter = Compat['View'];

/** Binds each view when it is created, releases it when it is destroyed, and connects what all views can do. */
export function connectViews(compat: Compat): void {
  // Adapter operations are looked up by name in this registry when a call is made, so it must be
  // filled before the first view is used.
  registerAdapters(compat);
  connectLifecycle();
  connectLayout(compat.View);
  connectAppearance(compat);
  connectInput(compat.View);
}

/** Each widget's adapter also gets the operations of the view adapter that it doesn't define itself. */
function registerAdapters({ ViewContext: _, ...compat }: Compat): void {
  // The view context's adapter is taken out beforehand because it has an `Initialize` too and
  // would otherwise be registered as a widget.
  for (const [name, adapter] of Object.entries(compat)) {
    // The order of the spreads matters: the widget's own operations come last and so win over
    // those of the view adapter.
    if ('Initialize' in adapter) portableUiAdapters.set(name, { ...compat.View, ...adapter });
  }
}

function connectLifecycle(): void {
  // Both methods are saved before they are replaced, since the replacements still call them.
  const { _CreatePlatformTarget: shareTarget, InitializePortableUi: bind } = View.prototype;
  replace(View, {
    InitializePortableUi(region, delegate) {
      // Binding a second time would give the view another region, and a destroyed view must not
      // get one, so both cases end here.
      if (this.m_platformTarget || this.__destroyed) return;
      bind.call(this, region, delegate);
      // Makes the view its own proxy. Given a region, `ownerOf` now finds the view, and routed or
      // wrapped calls reach its adapter.
      this.m_viewProxy = this;
    },
    _CreatePlatformTarget(existingTarget) {
      // A target that has a proxy is another view's, and its region is shared. Otherwise the view
      // gets a binding of its own: to the target's bare region if it has one, else to a native
      // view from the host, or to null if the host has none.
      if (existingTarget?.m_viewProxy) shareTarget.call(this, existingTarget);
      else this.InitializePortableUi(existingTarget?.m_platformTarget ?? createOwnRegion(this.m_platformViewClass));
    },
    _ReleasePlatformTarget() {
      this.TerminatePortableUi();
    },
  });
  replace(VirtualView, {
    // The region never gets a parent. It exists so that other views can align to this one.
    _CreateProxy() {
      this.InitializePortableUi();
    },
  });
}

/** Returns null unless the host has a native view of its own for the class. */
function createOwnRegion(viewClass: string): unknown {
  // A function that the host lacks returns undefined, which becomes null here.
  return getClass(viewClass).GetStaticFunction('createPortableUiView').Call() ?? null;
}

/** For a proxy function that gets another view's proxy. */
function withOtherView(call: (view: View, other: View) => unknown) {
  return (view: View, proxy: HostObject) => {
    // Wraps the bare proxy so that `ownerOf` can apply its usual test. If the other view has no
    // region, the call is skipped.
    const other = ownerOf({ m_viewProxy: proxy });
    if (other) call(view, other);
  };
}

/** The view sets the edge's new inset in a call of its own, which its layout lock may refuse. */
function keepingInset(edge: 'Left' | 'Right' | 'Top' | 'Bottom', align: Operation) {
  // Alignment passes the current inset along, with a flag that tells whether it is a percentage.
  // For example, if a view has a left inset of 8 that is not a percentage,
  // `LayoutAlignLeftToRight` calls `AlignLeftToRight(view, other, 8, false)`. The inset thus
  // survives even if the later call is refused.
  return withOtherView((view, other) =>
    align(view, other, view[`Get${edge}Inset`](), hasBits(view.m_layoutFlags, LayoutFlag[`${edge}InsetPercent`])),
  );
}

function connectLayout(adapter: ViewAdapter): void {
  // Removing a virtual view stops at the `_IsVirtual` test, because its region has no parent to be
  // taken from.
  routeProxyCalls({
    LayoutAlignLeftToLeft: keepingInset('Left', adapter.AlignLeftToLeft),
    LayoutAlignLeftToRight: keepingInset('Left', adapter.AlignLeftToRight),
    LayoutAlignRightToRight: keepingInset('Right', adapter.AlignRightToRight),
    LayoutAlignRightToLeft: keepingInset('Right', adapter.AlignRightToLeft),
    LayoutAlignTopToTop: keepingInset('Top', adapter.AlignTopToTop),
    LayoutAlignTopToBottom: keepingInset('Top', adapter.AlignTopToBottom),
    LayoutAlignBottomToBottom: keepingInset('Bottom', adapter.AlignBottomToBottom),
    LayoutAlignBottomToTop: keepingInset('Bottom', adapter.AlignBottomToTop),
    SwapLayoutDependencies: withOtherView(adapter.SwapLayoutDependencies),
    AddToParent: withOtherView(adapter.AppendPlatformTarget),
    RemoveFromParent: withOtherView((view, parent) => view._IsVirtual() || adapter.RemovePlatformTarget(view, parent)),
    // The proxy has one function with a flag, the adapter a pair of operations, so the flag picks
    // one. The height works alike.
    SetUpdateWidth: (view, isOn) =>
      isOn ? adapter.GetWidthFromPlatformTarget(view) : adapter.UnsetGetWidthFromPlatformTarget(view),
    SetUpdateHeight: (view, isOn) =>
      isOn ? adapter.GetHeightFromPlatformTarget(view) : adapter.UnsetGetHeightFromPlatformTarget(view),
    LayoutRequestLayoutChangedCallback: adapter.RequestLayoutChangedCallback,
    LayoutRequestUpdate: adapter.RequestSystemViewLayout,
    SetXTranslation: adapter.SetXTranslation,
    SetYTranslation: adapter.SetYTranslation,
  });
  for (const edge of ['Left', 'Right', 'Top', 'Bottom'] as const) {
    routeProxyCalls({ [`LayoutUnset${edge}Dependency`]: adapter[`_Unset${edge}Dependency`] });
  }
  // Builds both names from the same part: `TopInset` ties `LayoutSetTopInset` to `SetTopInset`,
  // and `LayoutUnsetTopInset` to `UnsetTopInset`.
  for (const shift of ['LeftInset', 'RightInset', 'TopInset', 'BottomInset', 'LeftOffset', 'TopOffset'] as const) {
    routeProxyCalls({ [`LayoutSet${shift}`]: adapter[`Set${shift}`] });
    routeProxyCalls({ [`LayoutUnset${shift}`]: adapter[`Unset${shift}`] });
  }
  // The proxy's names contain `Fixed`, but the adapter's do not: `Width` ties
  // `LayoutSetFixedWidth` to `SetWidth`.
  for (const measure of ['LeftPosition', 'TopPosition', 'Width', 'Height'] as const) {
    routeProxyCalls({ [`LayoutSetFixed${measure}`]: adapter[`Set${measure}`] });
    routeProxyCalls({ [`LayoutUnsetFixed${measure}`]: adapter[`Unset${measure}`] });
    // Reads are left to the adapter as well, so `GetWidth` reports what the region measures if the
    // adapter has that operation.
    leaveToAdapter(View, `Get${measure}`);
  }
  leaveToAdapter(View, 'GetLeftPositionRelativeToScreen', 'GetTopPositionRelativeToScreen');
}

function connectAppearance({ View: adapter, LinearGradient: gradients }: Compat): void {
  routeProxyCalls({
    Hide: adapter.Hide,
    Show: adapter.Show,
    BringToFront: adapter.BringToFront,
    SendToBack: adapter.SendToBack,
    SetBackgroundColor: (view, signedColor) => adapter.SetBackgroundColor(view, packColor(signedColor)),
    // One proxy call becomes two operations. The sides go with the width alone, since the color
    // operation takes none.
    SetBorder(view, width, signedColor, sides) {
      adapter._SetPlatformBorderWidth(view, width, sides);
      adapter._SetPlatformBorderColor(view, packColor(signedColor));
    },
    SetCornerRadius: adapter.SetCornerRadius,
    SetOpacity: adapter.SetOpacity,
    SetRotation: adapter.SetRotation,
    SetAnchorPoint: adapter.SetRotationAnchorPoint,
    SetClipChildren: (view, clips) => clips && adapter.SetClipToBounds(view),
    SetId: adapter.SetPlatformTargetId,
  });
  extend(View, {
    // The default is needed here because `extend` passes on the arguments as the caller gave them,
    // without defaults that the method itself may have filled in.
    SetClipToBounds: (view, clips = true) => clips && adapter.SetClipToBounds(view),
    SetGlowEffect: (view, radius, ...[red, green, blue, alpha]) =>
      adapter.SetGlowEffect(view, radius, packColor(red, green, blue, alpha)),
  });
  alsoCallAdapter(View, 'SetStyleFromWindowResourcesWpf', 'SetStyleFromApplicationResourcesWpf');
  leaveToAdapter(View, 'IsAndroidPlatform', 'IsIosPlatform', 'IsWpfPlatform');
  // A gradient is not a view, so the region test is made on the view that it is applied to.
  replace(LinearGradient, {
    _ApplyBackground(view) {
      if (ownerOf(view)) gradients._ApplyBackground(this, view);
    },
  });
}

function connectInput(adapter: ViewAdapter): void {
  routeProxyCalls({
    SetDisableTouches: (view, isDisabled) =>
      isDisabled ? adapter.SetDisablePointerEvents(view) : adapter.UnsetDisablePointerEvents(view),
    UnsetBackground: adapter.SetForcePointerEventsPassThrough,
    DispatchPointerEvents: withOtherView((view, other) => adapter.DispatchPointerEvents(view, GetViewDelegate(other))),
    SetFocusable: adapter.SetFocusable,
    IsFocusable: adapter.IsFocusable,
    SetFocus: adapter.SetFocus,
  });
  // Reads the stored tooltip, not the argument. This works because the extension runs after the
  // view's own method.
  extend(View, { SetTooltip: (view) => adapter.SetToolTip(view, view.m_tooltip ?? '') });
  alsoCallAdapter(View, 'RegisterPlatformTargetPressGestureListener', 'RegisterPlatformTargetLongPressGestureListener');
  // The four directions share this one flag, so the state records that swipes are wanted, but not
  // which ones.
  const requestSwipes = (view: View) => {
    view.PortableUiState.swipeCallbackRequested = true;
  };
  extend(View, {
    RegisterSystemViewLeftToRightSwipeGestureListener: requestSwipes,
    RegisterSystemViewRightToLeftSwipeGestureListener: requestSwipes,
    RegisterSystemViewTopToBottomSwipeGestureListener: requestSwipes,
    RegisterSystemViewBottomToTopSwipeGestureListener: requestSwipes,
  });
  alsoCallAdapter(View, 'SetCursor', 'CaptureMouseWpf', 'ReleaseMouseWpf');
  alsoCallAdapter(View, 'IsTabStop', 'SetTabIndex', 'SetTabNavigation', 'SetDirectionalNavigation');
}
