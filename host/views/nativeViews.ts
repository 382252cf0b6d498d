import { YarrowUiCompassView, YarrowUiElevationIndicatorView, YarrowUiEyeView } from './gauges';
import { PortableUiGridView } from './lists/PortableUiGridView';
import { PortableUiListView } from './lists/PortableUiListView';
import { PortableUiSpinnerView } from './lists/PortableUiSpinnerView';
import { AudioPlaybackView, VideoPlaybackView } from './mediaPlayers';
import type { NativeView } from './NativeView';
import { PortableUiButtonView, PortableUiImageButtonView } from './nativeButtons';
import { PortableUiDatePickerView } from './PortableUiDatePickerView';
import { PortableUiDrawerLayoutView } from './PortableUiDrawerLayoutView';
import { PortableUiEditTextView } from './PortableUiEditTextView';
import { PortableUiFile } from './PortableUiFile';
import { PortableUiIconView } from './PortableUiIconView';
import { PortableUiImageView } from './PortableUiImageView';
import { PortableUiPagedHorizontalScrollView } from './PortableUiPagedHorizontalScrollView';
import { PortableUiPyxView } from './PortableUiPyxView';
import { PortableUiSeekBarView } from './PortableUiSeekBarView';
import { PortableUiSwitchView } from './PortableUiSwitchView';
import { PortableUiTextView } from './PortableUiTextView';
import { PortableUiView } from './PortableUiView';
import { PortableUiViewGroup } from './PortableUiViewGroup';
import { PyxClientFxUiRichTextBoxView } from './PyxClientFxUiRichTextBoxView';
import { PortableUiActivityIndicatorView, PortableUiProgressBarView } from './progress';
import { PortableUiHorizontalScrollView, PortableUiScrollView } from './scroll';
import { PortableUiClickableTextView, PortableUiHyperlink } from './textLinks';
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
