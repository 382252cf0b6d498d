/*
 * Builds a centred title and message, places them in the given container and returns them as one
 * hidden view. The caller has to keep that view, since showing it later is up to the caller.
 * Phones get a narrower notice whose message wraps.
 */
import { HorizontalAlignment, LineBreakMode, VerticalAlignment } from '../../../pyxclientfx/core/enums';
import { TextView } from '../../../pyxclientfx/text/TextView';
import { ContainerView } from '../../../pyxclientfx/views/ContainerView';
import { DeviceIsPhone } from '../../../yarrowui/helpers/device';
import { LayoutScheme } from '../../kit/theme/LayoutScheme';
import { Theme } from '../../kit/theme/Theme';
import { PunchlistUi } from '../strings';

const WIDTH = { phone: 300, other: 800 };
const HEIGHT = 100;
const TOP_INSET = 100;

/** Adds the hidden notice that takes the table's place while the user is not signed in. */
export function addUnavailableNotice(container: ContainerView): ContainerView {
  const title = createText(PunchlistUi.l10n.ALERT_PunchListUnavailable_Title, LayoutScheme.largeFontSize);
  // Called after createText has set the text and its size, on which the height depends.
  title.GetHeightFromPlatformTarget();
  const message = createText(PunchlistUi.l10n.ALERT_PunchListUnavailable_Message, LayoutScheme.defaultFontSize);
  message.SetTextVerticalAlignment(VerticalAlignment.Top);
  if (DeviceIsPhone()) {
    // At 300 wide the message needs several lines; at 800 it is left on one.
    message.SetIsMultiline(true);
    message.SetTextLineBreakMode(LineBreakMode.WordWrap);
  }
  const notice = new ContainerView();
  notice.SetDimensions(DeviceIsPhone() ? WIDTH.phone : WIDTH.other, HEIGHT);
  notice.FillV([title, message]);
  notice.PresentCentered(container, TOP_INSET, false);
  notice.Hide();
  return notice;
}

function createText(text: string, size: number): TextView {
  const view = new TextView();
  view.Configure({ text: { text, size, color: Theme.foregroundColor, alignment: HorizontalAlignment.Center } });
  return view;
}
