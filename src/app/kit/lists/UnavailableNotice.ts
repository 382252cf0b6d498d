/*
 * Stacks a large title over a smaller message in a box of fixed size and presents that box in the
 * pane given to the constructor. Both texts get their font, colour and centring from one helper,
 * and only the phone layout differs.
 */
import { HorizontalAlignment, LineBreakMode, VerticalAlignment } from '../../../pyxclientfx/core/enums';
import { TextView } from '../../../pyxclientfx/text/TextView';
import { ContainerView } from '../../../pyxclientfx/views/ContainerView';
import { DeviceIsPhone } from '../../../yarrowui/helpers/device';
import { LayoutScheme } from '../theme/LayoutScheme';
import { Theme } from '../theme/Theme';

const WIDTH = 800;
const PHONE_WIDTH = 300;
const HEIGHT = 100;
const TOP_INSET = 100;

/** Says why a pane has no list to show. It places itself in the pane and starts hidden; the owner sets both texts. */
export class UnavailableNotice extends ContainerView {
  readonly title = createText(LayoutScheme.largeFontSize);
  readonly message = createText(LayoutScheme.defaultFontSize);

  constructor(pane: ContainerView) {
    super();
    const { title, message } = this;
    title.GetHeightFromPlatformTarget();

    message.SetTextVerticalAlignment(VerticalAlignment.Top);
    // On a phone the box is 300 wide instead of 800, so a message that fits one line elsewhere may
    // need several here.
    if (DeviceIsPhone()) {
      message.SetIsMultiline(true);
      message.Configure({ text: { lineBreakMode: LineBreakMode.WordWrap } });
    }
    this.SetDimensions(DeviceIsPhone() ? PHONE_WIDTH : WIDTH, HEIGHT);
    this.FillV([title, message]);
    this.PresentCentered(pane, TOP_INSET, false);
    // Runs last, so the notice is already placed when its owner shows it.
    this.Hide();
  }
}

function createText(size: number): TextView {
  const view = new TextView();
  view.Configure({ text: { size, color: Theme.foregroundColor, alignment: HorizontalAlignment.Center } });

  return view;
}
