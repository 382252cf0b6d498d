import { PortableUiDrawerLayoutView } from './containers/PortableUiDrawerLayoutView';
import { PortableUiPagedHorizontalScrollView } from './containers/PortableUiPagedHorizontalScrollView';
import { PortableUiHorizontalScrollView, PortableUiScrollView } from './containers/scroll';
import { YarrowUiCompassView, YarrowUiElevationIndicatorView, YarrowUiEyeView } from './controls/gauges';
import { PortableUiButtonView, PortableUiImageButtonView } from './controls/nativeButtons';
import { PortableUiDatePickerView } from './controls/PortableUiDatePickerView';
import { PortableUiSeekBarView } from './controls/PortableUiSeekBarView';
import { PortableUiSwitchView } from './controls/PortableUiSwitchView';
import { PortableUiActivityIndicatorView, PortableUiProgressBarView } from './controls/progress';
import { PortableUiGridView } from './lists/PortableUiGridView';
import { PortableUiListView } from './lists/PortableUiListView';
import { PortableUiSpinnerView } from './lists/PortableUiSpinnerView';
import { AudioPlaybackView, VideoPlaybackView } from './media/mediaPlayers';
import { PortableUiFile } from './media/PortableUiFile';
import { PortableUiIconView } from './media/PortableUiIconView';
import { PortableUiImageView } from './media/PortableUiImageView';
import type { NativeView } from './NativeView';
import { PortableUiPyxView } from './PortableUiPyxView';
import { PortableUiView } from './PortableUiView';
import { PortableUiViewGroup } from './PortableUiViewGroup';
import { PortableUiEditTextView } from './text/PortableUiEditTextView';
import { PortableUiTextView } from './text/PortableUiTextView';
import { PyxClientFxUiRichTextBoxView } from './text/PyxClientFxUiRichTextBoxView';
import { PortableUiClickableTextView, PortableUiHyperlink } from './text/textLinks';
import type { ViewHost } from './ViewHost';
import { PortableUiWebView } from './web/PortableUiWebView';
import { YarrowUiOlvikSignInWebView } from './web/YarrowUiOlvikSignInWebView';

/** The native view classes by the name that the scripts give, without its package. */
export const nativeViews: Record<string, new (host: ViewHost, id: number) => NativeView> = {
  AudioPlaybackView,
  PortableUiActivityIndicatorView,
  PortableUiButtonView,
  PortableUiDatePickerView,
  PortableUiFile,
  PortableUiIconView,
  PortableUiImageButtonView,
  PortableUiImageView,
  PortableUiClickableTextView,
  PortableUiDrawerLayoutView,
  PortableUiEditTextView,
  PortableUiGridView,
  PortableUiHorizontalScrollView,
  PortableUiHyperlink,
  PortableUiListView,
  PortableUiPagedHorizontalScrollView,
  PortableUiProgressBarView,
  PortableUiPyxView,
  PortableUiScrollView,
  PortableUiSeekBarView,
  PortableUiSpinnerView,
  PortableUiSwitchView,
  PortableUiTextView,
  PortableUiView,
  PortableUiViewGroup,
  PortableUiWebView,
  YarrowUiCompassView,
  YarrowUiElevationIndicatorView,
  YarrowUiEyeView,
  YarrowUiOlvikSignInWebView,
  PyxClientFxUiRichTextBoxView,
  VideoPlaybackView,
};
