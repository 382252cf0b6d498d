/*
 * Connects the concrete widgets to their adapters, one group of controls at a time. Commands run
 * the widget's code and then the adapter's operation, while values that the region knows better,
 * such as scroll offsets, are read from the adapter. Lists, paged scrolling and message boxes need
 * more than forwarding, so some of their methods or factories are replaced by script. The
 * functions change shared prototypes and must run once: a second run would stack another wrapper,
 * and the adapter would be called twice.
 */
import { Button } from '../../controls/buttons/Button';
import { ButtonControl } from '../../controls/buttons/ButtonControl';
import { ActivityIndicatorView } from '../../controls/native/ActivityIndicatorView';
import { DatePickerControl } from '../../controls/native/DatePickerControl';
import { ProgressBarView } from '../../controls/native/ProgressBarView';
import { SwitchControl } from '../../controls/native/SwitchControl';
import { packColor } from '../../core/colors';
import { Promise } from '../../core/Promise';
import { shared, uiContext } from '../../core/shared';
import { FileView } from '../../images/FileView';
import { IconView } from '../../images/IconView';
import { ImageView } from '../../images/ImageView';
import { ResourcePath } from '../../images/paths/ResourcePath';
import { CellListView } from '../../lists/CellListView';
import { GridView } from '../../lists/GridView';
import { ListView } from '../../lists/ListView';
import { PickerControl } from '../../lists/PickerControl';
import { PagedHorizontalScrollView } from '../../lists/paging/PagedHorizontalScrollView';
import { PagedHorizontalScrollViewImplIos } from '../../lists/paging/PagedHorizontalScrollViewImplIos';
import { PagedHorizontalScrollViewImplWpf } from '../../lists/paging/PagedHorizontalScrollViewImplWpf';
import { RowListView } from '../../lists/RowListView';
import { SectionListView } from '../../lists/SectionListView';
import { Dialog } from '../../popups/native/Dialog';
import { VaPortableUiDialog } from '../../popups/native/VaPortableUiDialog';
import { WebView } from '../../viewport/content/WebView';
import { PyxView } from '../../viewport/PyxView';
import { VIEW_COMMANDS } from '../../viewport/viewportMethods';
import { HorizontalScrollView } from '../../views/scrolling/HorizontalScrollView';
import { VerticalScrollView } from '../../views/scrolling/VerticalScrollView';
import type { View } from '../../views/View';
import {
  alsoCallAdapter,
  callAdapter,
  extend,
  leaveToAdapter,
  replace,
  routeProxyCalls,
  toAdapter,
} from './connections';
import { connectText } from './connectText';

export function connectWidgets(): void {
  connectText();
  connectScrolling();
  connectLists();
  connectFiles();
  connectControls();
  connectMessageBoxes();
  connectContent();
}

function connectScrolling(): void {
  for (const type of [VerticalScrollView, RowListView, GridView]) {
    alsoCallAdapter<VerticalScrollView | RowListView | GridView>(
      type,
      'ScrollToTop',
      'ScrollToBottom',
      'ScrollToVerticalOffset',
      'FlashScrollIndicators',
    );
  }
  const withOffset = [VerticalScrollView, HorizontalScrollView, ListView, SectionListView, GridView];
  // The offset is read from the adapter, with the class's own method as the fallback if there is
  // no region or no such operation.
  for (const type of withOffset) leaveToAdapter<View & { GetScrollOffset(): number }>(type, 'GetScrollOffset');
  alsoCallAdapter(VerticalScrollView, 'SetScrollingEnabled', 'SetVerticalScrollBarVisible');
  alsoCallAdapter(HorizontalScrollView, 'ScrollToLeft', 'ScrollToRight', 'ScrollToHorizontalOffset');
  alsoCallAdapter(HorizontalScrollView, 'FlashScrollIndicators', 'SetHorizontalScrollBarVisibile');
  routeProxyCalls({
    ScrollViewEnablePaging: toAdapter('ScrollViewEnablePaging'),
    ScrollViewSetPageCount: toAdapter('ScrollViewSetPageCount'),
  });
  // The platform is asked when a view is created, not when this connection is made. Whatever is
  // not iOS gets the WPF variant.
  PagedHorizontalScrollView.CreateVariant = () =>
    uiContext().IsIosPlatform() ? new PagedHorizontalScrollViewImplIos() : new PagedHorizontalScrollViewImplWpf();
}

function connectLists(): void {
  leaveToAdapter(CellListView, 'PerformUpdate');
  // `PerformUpdate` is looked up on the list at call time, so this reaches the adapter's version,
  // or an override in a subclass, after the list's own `Update` has run.
  extend(CellListView, { Update: (list) => list.PerformUpdate() });
  // Saved before the replacement below, which would otherwise call itself without end.
  const { _RegisterItemView } = CellListView.prototype;
  // The host cannot say which region shows an item: it is the one that the host configured for the item last.
  replace(CellListView, {
    _RegisterItemView(index, section, view) {
      // An item may have one view at most. If view A is registered for row 3 of section 0 and the
      // host then configures view B for it, A's entry is deleted first. Otherwise the search in
      // `_GetItemView` could still stop at A, if A comes earlier in `m_views`.
      const former = this._GetItemView(index, section);
      if (former) this.m_itemRegistry.delete(former.GetId());
      _RegisterItemView.call(this, index, section, view);
    },
    _GetItemView(index, section) {
      const identifier = this._GenerateIndexIdentifier(index, section);
      // The registry leads from a view's id to its item, so finding the view of an item means
      // searching the views for a matching entry. The result is null if no view is registered for
      // the item.
      return this.m_views.find((view) => this.m_itemRegistry.get(view.GetId()) === identifier) ?? null;
    },
  });

  alsoCallAdapter(RowListView, 'SetRowHeight');
  alsoCallAdapter(ListView, 'SetVerticalScrollBarVisible');
  alsoCallAdapter(SectionListView, 'SetSectionHeaderHeight', 'SetSectionFooterHeight');
  alsoCallAdapter(SectionListView, 'SetCustomRowHeight', 'ClearCustomRowHeights');
  routeProxyCalls({ ScrollToPosition: toAdapter('ScrollToPosition') });
  alsoCallAdapter(GridView, 'SetRowHeight', 'SetColumnWidth', 'SetMinimumHorizontalSpacing', 'SetVerticalSpacing');
  alsoCallAdapter(GridView, 'SetTopPadding', 'SetBottomPadding');
  alsoCallAdapter(PickerControl, 'SetRowHeight', 'SetSelectedItem');
  // The adapter's operation has another name than the method, so `alsoCallAdapter` would not find
  // it.
  extend(PickerControl, { Update: toAdapter('_PlatformUpdate') });
}

function connectFiles(): void {
  for (const setter of ['_SetAbsolutePath', '_SetAssetPath', '_SetResourcePath', '_SetURL'] as const) {
    // The adapter gets the view's options as an additional argument, since the path alone does not
    // carry them.
    extend(FileView, { [setter]: (view: FileView, path: string) => callAdapter(view, setter, path, view.m_options) });
  }
  leaveToAdapter(FileView, '_IsModifiedAbsolutePath', '_IsModifiedAssetPath', '_IsModifiedResourcePath');
  leaveToAdapter(ImageView, 'SetImageStretchMode', '_CancelLoadingTask', '_ReleaseResources');
  leaveToAdapter(ImageView, '_ObtainSystemImageObject', '_ConsumeCachedSystemImageObject');
  // These go through the path setters instead of calling the adapter themselves, so that the path
  // reaches it together with the view's options.
  extend(ImageView, {
    _ClearFile: (view) => view._SetResourcePath(''),
    // The shared prefix is read anew at each call and put before the path. With a prefix of
    // `img/`, the path `a.png` becomes the resource path `img/a.png`. The absolute variant adds no
    // prefix.
    SetImagePath: (view, path) => new ResourcePath(shared.s_imageViewPathPrefix + path)._SetPath(view),
    SetImagePathAbsolute: (view, path) => view._SetAbsolutePath(path),
  });
  // Asks the view for its color after the own setter has run, so the argument needs no conversion
  // here.
  extend(IconView, { SetIconColor: (view) => callAdapter(view, 'SetIconColor', view.GetColor()) });
  routeProxyCalls({ SetIconCompat: (view, path) => new ResourcePath(path)._SetPath(view as IconView) });
}

function connectControls(): void {
  routeProxyCalls({
    SetMaximumValue: toAdapter('SetMaxValue'),
    SetEnabled: toAdapter('SetEnabled'),
    SetCurrentValue: toAdapter('SetCurrentValue'),
  });
  alsoCallAdapter(DatePickerControl, 'SetMinDate', 'SetMaxDate', 'SetCurrentDate');
  alsoCallAdapter(ProgressBarView, 'SetProgress');
  alsoCallAdapter(ActivityIndicatorView, 'StartAnimating', 'StopAnimating');
  extend(ActivityIndicatorView, { SetColor: withPackedColor('SetColor') });
  // A button follows the pointer. Asking for presses too keeps them from the row that it lies in.
  extend(Button, {
    // The handler is tested because a call that clears it must not ask for presses.
    OnPressed: (button, handler) => handler && callAdapter(button, 'RegisterPlatformTargetPressGestureListener'),
  });
  alsoCallAdapter(ButtonControl, 'RegisterPlatformTargetPressGestureListener');
  alsoCallAdapter(ButtonControl, 'RegisterPlatformTargetLongPressGestureListener');

  // Setter and getter are both left to the adapter, so the two agree on where the value is held.
  // `State` covers `SetState` and `GetState`.
  for (const setting of ['State', 'OnStateText', 'OffStateText', 'FontSize', 'FontFamily'] as const) {
    leaveToAdapter(SwitchControl, `Set${setting}`, `Get${setting}`);
  }
  // The color setters differ from the settings above: the control's own method runs too, and the
  // components are packed into one value. `Thumb` stands for `SetThumbColor` and `GetThumbColor`.
  for (const part of ['OnStateBackground', 'OffStateBackground', 'OnStateText', 'OffStateText', 'Thumb'] as const) {
    extend(SwitchControl, { [`Set${part}Color`]: withPackedColor(`Set${part}Color`) });
    leaveToAdapter(SwitchControl, `Get${part}Color`);
  }
}

function withPackedColor(operation: string) {
  // Takes the color as the widget's method does, in the arguments of `packColor`, and hands the
  // operation a single value.
  return (view: View, ...color: Parameters<typeof packColor>) => callAdapter(view, operation, packColor(...color));
}

/** The message boxes of `Dialog` become portable dialogs. */
function connectMessageBoxes(): void {
  // Prepares a dialog without showing it, so that the caller can still add buttons. The options
  // must be a JSON string.
  function open<Key>(options: string, callback?: ((key: Key) => void) | null): VaPortableUiDialog {
    const dialog = new VaPortableUiDialog();
    dialog.SetUpFromJson(options);
    // The callback is optional, so a dialog opened without one closes with no further effect. The
    // cast is not checked at run time: the key arrives as the dialog reports it.
    dialog.SetCallback((key) => callback?.(key as Key));
    return dialog;
  }
  const asking =
    (addButtons: 'AddOkButton' | 'AddOkCancelButtons'): typeof Dialog.Alert =>
    (message, callback, title) => {
      // The button list starts out empty because the standard buttons are added by the next call,
      // which has to come before `Show`. A missing title becomes an empty string, and
      // `JSON.stringify` escapes quotes and line breaks in the message.
      const dialog = open(JSON.stringify({ title: title || '', message, buttons: [] }), callback);
      dialog[addButtons]();
      dialog.Show();
    };
  Dialog.Alert = asking('AddOkButton');
  Dialog.Confirm = asking('AddOkCancelButtons');
  // The caller passes finished JSON here, so it goes to the dialog as it is and no standard
  // buttons are added.
  Dialog.CustomDialog = (options, callback) => open(options, callback).Show();
}

function connectContent(): void {
  routeProxyCalls({
    // The drawer's width is read when the drawer is added. A later change of `m_width` does not
    // reach the adapter through this call.
    AddDrawer: (layout, drawer) => callAdapter(layout, 'AddDrawer', drawer, (drawer as View).m_width),
    AddContentContainer: toAdapter('AddContentContainer'),
    OpenDrawer: toAdapter('OpenDrawer'),
    CloseDrawer: toAdapter('CloseDrawer'),
    GetViewportHandle: toAdapter('GetViewportHandle'),
    OpenView: toAdapter('Open'),
    CloseView: toAdapter('Close'),
  });
  alsoCallAdapter(WebView, 'LoadFile', 'LoadFileAbsolute', 'LoadWebPage', 'LoadHTMLString');
  alsoCallAdapter(WebView, 'ExecuteJs', 'SetEnableZoom');
  // A name added to `VIEW_COMMANDS` is connected here too. It must be a method of `PyxView`,
  // because the wrapper calls the own method first and would throw if there were none.
  alsoCallAdapter(PyxView, ...VIEW_COMMANDS, 'AlignWithGyroscope', 'CancelAlignWithGyroscope');
  leaveToAdapter(PyxView, 'Offers');
  // The host reports no drawing surface: the region can open a view at once.
  replace(PyxView, { SurfaceReady: () => new Promise<void>((resolve) => resolve()) });
}
