/*
 * Builds a notice from a title above a message and places it in the pane that is passed in. The
 * constructor does all of the work, so an owner has only to show or hide the result.
 */
import { HorizontalAlignment, LineBreakMode, VerticalAlignment } from '../../../pyxclientfx/core/enums';
import { TextView } from '../../../pyxclientfx/text/TextView';
import { ContainerView } from '../../../pyxclientfx/views/ContainerView';
import { DeviceIsPhone } from '../../../yarrowui/helpers/device';
import { LayoutScheme } from '../../kit/LayoutScheme';
import { Theme } from '../../kit/Theme';

const WIDTH = 800;
const PHONE_WIDTH = 300;
const HEIGHT = 100;
const TOP_INSET = 100;

/** Says that the open model has no clash results. It places itself in a pane, and starts hidden. */
export class UnavailableNotice extends ContainerView {
  constructor(pane: ContainerView) {
    super();
    const title = createText('ALERT_ClashIssuesUnavailable_Title', LayoutScheme.largeFontSize);
    title.GetHeightFromPlatformTarget();
    const message = createText('ALERT_ClashIssuesUnavailable_Message', LayoutScheme.defaultFontSize);
    // Keeps a short message close to the title instead of in the middle of its own area.
    message.SetTextVerticalAlignment(VerticalAlignment.Top);
    // With a width of 300 instead of 800, the message needs several lines, so it wraps between
    // words.
    if (DeviceIsPhone()) {
      message.SetIsMultiline(true);
      message.Configure({ text: { lineBreakMode: LineBreakMode.WordWrap } });
    }
    this.SetDimensions(DeviceIsPhone() ? PHONE_WIDTH : WIDTH, HEIGHT);
    this.FillV([title, message]);
    this.PresentCentered(pane, TOP_INSET, false);
    this.Hide();
  }
}

/**
 * Title and message differ only in key and size.
 */
function createText(key: string, size: number): TextView {
  const view = new TextView();
  view.Configure({ text: { size, color: Theme.foregroundColor, alignment: HorizontalAlignment.Center } });
  view.SetLocalizedText(key, 'ClashIssue');
  return view;
}
