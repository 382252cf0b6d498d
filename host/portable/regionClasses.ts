/*
 * Builds the two tables of factories through which the scripts get regions and their delegates.
 * Each factory makes a new object at every call, so callers never share a region. The region comes
 * first, because a delegate's factory takes it as its argument and then works on the native view
 * inside it. Several names can lead to the same kind of region, which then differs only by the
 * delegate it is given. The owner passed to either function goes on to each region made there.
 */
import { PortableUiEditTextView } from '../views/text/PortableUiEditTextView';
import { PortableUiTextView } from '../views/text/PortableUiTextView';
import { DatePickerDelegate } from './delegates/DatePickerDelegate';
import { InputDelegate } from './delegates/InputDelegate';
import { LabelDelegate } from './delegates/LabelDelegate';
import { PasswordDelegate } from './delegates/PasswordDelegate';
import { SliderDelegate } from './delegates/SliderDelegate';
import { ViewDelegate } from './delegates/ViewDelegate';
import { WebBrowserDelegate } from './delegates/WebBrowserDelegate';
import type { RegionHost } from './RegionHost';
import { DatePickerRegion } from './regions/controls/DatePickerRegion';
import { ProgressBarRegion } from './regions/controls/ProgressBarRegion';
import { SliderRegion } from './regions/controls/SliderRegion';
import { SwitchRegion } from './regions/controls/SwitchRegion';
import { DialogRegion } from './regions/DialogRegion';
import { DrawerLayoutRegion } from './regions/DrawerLayoutRegion';
import { IconRegion } from './regions/IconRegion';
import { ImageRegion } from './regions/ImageRegion';
import { GridRegion } from './regions/lists/GridRegion';
import { ListRegion } from './regions/lists/ListRegion';
import { SectionListRegion } from './regions/lists/SectionListRegion';
import { NativeRegion } from './regions/NativeRegion';
import { PlainView } from './regions/PlainView';
import { PyxRegion } from './regions/PyxRegion';
import { ScrollViewerRegion } from './regions/ScrollViewerRegion';
import { TextRegion } from './regions/TextRegion';
import { WebBrowserRegion } from './regions/WebBrowserRegion';

/** The classes of `VantrelApi.VaPortableUi`, from which the scripts create most regions. */
export function regionClasses(owner: RegionHost) {
  const createLabel = () => new TextRegion(owner, PortableUiTextView);
  // Serves three names alike: at this stage nothing marks a password field, which is an ordinary
  // input until its delegate is made.
  const createInput = () => new NativeRegion(owner, PortableUiEditTextView);
  return {
    Region: { Create: () => new NativeRegion(owner, PlainView) },
    TextBlock: { Create: createLabel },
    FormattedTextBlock: { CreateFormattedTextBlock: createLabel },
    TextInput: { Create: createInput },
    TextField: { Create: createInput },
    PasswordField: { Create: createInput },
    ScrollViewer: { Create: () => new ScrollViewerRegion(owner) },
    Slider: { Create: () => new SliderRegion(owner) },
    Switch: { Create: () => new SwitchRegion(owner) },
    ProgressBar: { Create: () => new ProgressBarRegion(owner) },
    DatePicker: { Create: () => new DatePickerRegion(owner) },
    WebBrowser: { Create: () => new WebBrowserRegion(owner) },
    Dialog: { Create: () => new DialogRegion(owner) },
  };
}

/** The region classes and the delegates that the binding expects in its own namespace. */
export function compatClasses(owner: RegionHost) {
  // Enough for controls whose special features sit on the region itself, such as a dialog's title
  // and buttons or the progress of a progress bar. Their delegate only has to do what it does for
  // any view.
  const plain = { Create: (region: NativeRegion) => new ViewDelegate(region) };
  const label = { Create: (region: TextRegion) => new LabelDelegate(region) };
  const input = { Create: (region: NativeRegion<PortableUiEditTextView>) => new InputDelegate(region) };
  // The keys are what the binding looks up, so each must keep its spelling, even where several
  // share one factory.
  return {
    CompatListView: { Create: () => new ListRegion(owner) },
    CompatGridView: { Create: () => new GridRegion(owner) },
    CompatSectionListView: { Create: () => new SectionListRegion(owner) },
    CompatImageView: { Create: () => new ImageRegion(owner) },
    CompatIconView: { Create: () => new IconRegion(owner) },
    CompatPyxView: { Create: () => new PyxRegion(owner) },
    CompatConfigurableUiLayoutView: { Create: () => new DrawerLayoutRegion(owner) },

    CompatViewRegionDelegate: plain,
    CompatDialogRegionDelegate: plain,
    CompatProgressBarViewRegionDelegate: plain,
    CompatSwitchRegionDelegate: plain,
    CompatVerticalScrollViewRegionDelegate: plain,
    CompatHorizontalScrollViewRegionDelegate: {
      Create(region: ScrollViewerRegion) {
        // A scroll region starts out vertical, and this call destroys its native view and puts a
        // sideways one in `region.native`. It has to come before the delegate is made, and before
        // children or settings are given to the region, since whatever the old view had received
        // is not carried over.
        region.scrollSideways();
        return new ViewDelegate(region);
      },
    },
    CompatTextViewRegionDelegate: label,
    CompatFormattedTextViewRegionDelegate: label,
    CompatTextInputViewRegionDelegate: input,
    CompatTextFieldRegionDelegate: input,
    CompatPasswordFieldRegionDelegate: {
      // The constructor of this delegate makes the native input single-line, so creating it
      // already changes the region.
      Create: (region: NativeRegion<PortableUiEditTextView>) => new PasswordDelegate(region),
    },
    CompatSliderViewRegionDelegate: { Create: (region: SliderRegion) => new SliderDelegate(region) },
    CompatDatePickerViewRegionDelegate: { Create: (region: DatePickerRegion) => new DatePickerDelegate(region) },
    CompatWebViewRegionDelegate: { Create: (region: WebBrowserRegion) => new WebBrowserDelegate(region) },
  };
}
