/*
 * Tables of operations for views that hold or show content: two scroll views, a dialog, a layout
 * with a drawer, a web view and the host of a viewport. Each entry spreads a `widgetAdapter`,
 * which ties the widget to its region, and then adds operations that forward calls to the region,
 * its delegate or the viewport host. Reports from the host run the other way, through `callbacks`,
 * into the widget's own hooks. A later spread replaces an earlier operation of the same name, so
 * the order within an entry counts.
 */
import type { ConfigurableUiLayoutView } from '../../configurableui/manager/ConfigurableUiLayoutView';
import type { WebViewError } from '../../core/enums';
import type { VaPortableUiDialog } from '../../popups/native/VaPortableUiDialog';
import type { WebView } from '../../viewport/content/WebView';
import { type PyxViewId, VIEW_COMMANDS, type ViewCommand } from '../../viewport/viewportMethods';
import type { View } from '../../views/View';
import { invoke, type Region } from '../objectModel';
import { GetRegion } from './accessors';
import { forwardsTo, ifOffered, toDelegate, toRegion, toRegionIfOffered } from './forwards';
import { widgetAdapter } from './widgetAdapter';

/** Only these count as page loads; files and the page's JSON channel don't. */
const WEB_ADDRESS = /^https?:\/\//;

/**
 * Shared by both scroll views. Where the host has no `GetScrollOffset`, the operation returns 0,
 * so a caller can still compute with the result.
 */
const scrolling = { ...toRegionIfOffered(['FlashScrollIndicators']), ...toRegionIfOffered(['GetScrollOffset'], 0) };

/**
 * Asks the layout's region for the pane on each call and puts the view's region into it. Both
 * views must have been initialized by then, because both regions are used without a check.
 */
function appendToPane(layout: View, paneGetter: 'GetDrawer' | 'GetContent', view: View): void {
  invoke<Region>(GetRegion(layout), paneGetter).AppendChild(GetRegion(view));
}

/**
 * The target of most `PyxView` operations. It is looked up anew for each call, so no reference to
 * a host is kept here.
 */
function viewportHostOf(view: View): object {
  return invoke(GetRegion(view), 'GetViewportHost');
}

export const contentAdapters = {
  HorizontalScrollView: {
    ...widgetAdapter({ region: 'ScrollViewer', delegate: 'CompatHorizontalScrollViewRegionDelegate' }),
    ...scrolling,
    ...toRegionIfOffered(['ScrollToLeft', 'ScrollToRight', 'ScrollToHorizontalOffset']),
    ...toRegionIfOffered(['SetHorizontalScrollBarVisibile', 'ScrollViewEnablePaging', 'ScrollViewSetPageCount']),
  },

  VerticalScrollView: {
    ...widgetAdapter({ region: 'ScrollViewer', delegate: 'CompatVerticalScrollViewRegionDelegate' }),
    ...scrolling,
    ...toRegionIfOffered(['ScrollToTop', 'ScrollToBottom', 'ScrollToVerticalOffset']),
    ...toRegionIfOffered(['SetScrollingEnabled', 'SetVerticalScrollBarVisible']),
  },

  Dialog: {
    ...widgetAdapter<VaPortableUiDialog>({
      region: 'Dialog',
      delegate: 'CompatDialogRegionDelegate',
      callbacks: { OnClosed: (dialog, buttonIndex: number) => dialog._OnClosed(buttonIndex) },
    }),
    ...toRegion(['Show', 'SetTitle', 'GetTitle', 'SetMessage', 'GetMessage', 'AddButton']),
  },

  ConfigurableUiLayoutView: {
    ...widgetAdapter<ConfigurableUiLayoutView>({
      region: 'CompatConfigurableUiLayoutView',
      callbacks: {
        OnDrawerOpened: (layout) => layout._OnDrawerOpened(),
        OnDrawerClosed: (layout) => layout._OnDrawerClosed(),
      },
    }),
    ...toRegion(['OpenDrawer', 'CloseDrawer']),
    AddDrawer(layout: View, drawer: View, width: number): void {
      invoke(GetRegion(layout), 'SetDrawerWidth', width);
      appendToPane(layout, 'GetDrawer', drawer);
    },
    AddContentContainer: (layout: View, content: View) => appendToPane(layout, 'GetContent', content),
  },

  WebView: {
    ...widgetAdapter<WebView>({
      region: 'WebBrowser',
      delegate: 'CompatWebViewRegionDelegate',
      callbacks: {
        // The hook says whether to cancel, while the slot returns the opposite: when
        // `_CancelNavigation` gives true, the host gets false.
        OnNavigationStarting: (view, url: string) => !view._CancelNavigation(url),
        OnContentLoading(view, url: string) {
          if (WEB_ADDRESS.test(url)) view._OnPageLoadStarted();
        },
        // A failed web page reports the error first and then still counts as finished, so a start
        // is matched by an end. A failed file reports only the error.
        OnNavigationCompleted(view, url: string, success: boolean, error: WebViewError) {
          if (!success) view._OnError(url, error);
          if (WEB_ADDRESS.test(url)) view._OnPageLoadFinished();
        },
      },
    }),
    ...toDelegate(['SetEnableZoom'], {
      LoadFile: 'LoadFileFromAssetPath',
      LoadFileAbsolute: 'LoadFileFromAbsolutePath',
      LoadWebPage: 'LoadUrl',
      LoadHTMLString: 'LoadHtml',
      ExecuteJs: 'ExecuteJavaScript',
    }),
  },

  PyxView: {
    ...widgetAdapter({ region: 'CompatPyxView' }),
    ...forwardsTo(viewportHostOf)(['GetViewportHandle'], { Close: 'CloseView' }),
    ...ifOffered(viewportHostOf)([...VIEW_COMMANDS, 'AlignWithGyroscope', 'CancelAlignWithGyroscope']),
    // The same test as in `ifOffered`: true means that the command of that name reaches the host
    // instead of returning undefined. The `in` operator also finds inherited methods.
    Offers: (view: View, command: ViewCommand) => command in viewportHostOf(view),
    // The id crosses as text, so a numeric 7 would arrive as '7'.
    Open: (view: View, viewId: PyxViewId) => invoke(viewportHostOf(view), 'OpenView', String(viewId)),
  },
};
