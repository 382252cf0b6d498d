/*
 * Stacks a spinner over a label and shrinks itself to fit the two. It starts with a provisional
 * size, and each child's layout callback leads to `FixLayout`, which sets the final size as soon
 * as both are measured. Animation is separate: the owner starts and stops it.
 */
import type { PackedColor } from '../../../pyxclientfx/core/colors';
import { TextView } from '../../../pyxclientfx/text/TextView';
import { ColorScheme } from '../../../pyxclientfx/theming/ColorScheme';
import { ContainerView } from '../../../pyxclientfx/views/ContainerView';
import { PyxClientFxUiSpinnerView } from '../../../yarrowui/native/PyxClientFxUiSpinnerView';

const INITIAL_SIZE = { width: 200, height: 74 };
const TEXT_SIZE = 24;
const BLACK = 0x000000ff;
const WHITE = 0xffffffff;

/** A spinner above the text "Loading...". It takes their size once the host has measured them. */
export class TessivaneLoadingView extends ContainerView {
  readonly spinner = new PyxClientFxUiSpinnerView();
  readonly label = new TextView();
  private readonly textColor: PackedColor;
  /**
   * Once true, later layout changes no longer resize the view.
   */
  private sizeFixed = false;

  constructor(lightBackground?: boolean) {
    super();
    const { spinner, label } = this;
    const background = ColorScheme.Transparent;
    this.Configure({ background, ...INITIAL_SIZE });
    this.textColor = lightBackground ? BLACK : WHITE;

    spinner.SetPlatformTargetId('Spinner_Loading');
    spinner.TopEdgeMidpoint().Align(this.TopEdgeMidpoint());
    if (lightBackground) spinner.SetDark(true);

    const text = { text: 'Loading...', size: TEXT_SIZE, color: this.textColor };
    label.Configure({ id: 'Text_Loading', background, text });
    label.GetWidthFromPlatformTarget();
    label.GetHeightFromPlatformTarget();
    label.LeftBottomCorner().Align(this.LeftBottomCorner());

    for (const view of [spinner, label]) {
      // The handler is set before the callback is requested, so that the first report can't be
      // missed. Either child may be measured first.
      view.OnLayoutChanged = () => this.FixLayout();
      view.RequestLayoutChangedCallback();
      this.AddView(view);
    }
  }

  public FixLayout(): void {
    const { spinner, label } = this;
    // A spinner size of 0 counts as measured and a negative one doesn't, whereas the label needs a
    // size above 0.
    const isSpinnerMeasured = spinner.GetWidth() >= 0 && spinner.GetHeight() >= 0;
    const isLabelMeasured = label.GetWidth() > 0 && label.GetHeight() > 0;
    if (this.sizeFixed || !isSpinnerMeasured || !isLabelMeasured) return;
    // A spinner of 40 by 40 and a label of 110 by 30 give 110 by 70. The label, aligned to the
    // bottom, then begins right where the spinner ends.
    this.SetDimensions(Math.max(spinner.GetWidth(), label.GetWidth()), spinner.GetHeight() + label.GetHeight());
    this.sizeFixed = true;
  }

  StartAnimating(): void {
    this.spinner.StartAnimating();
  }

  StopAnimating(): void {
    this.spinner.StopAnimating();
  }
}
