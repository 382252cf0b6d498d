import { Button } from '../../pyxclientfx/controls/buttons/Button';
import { ImageView } from '../../pyxclientfx/images/ImageView';
import type { Path } from '../../pyxclientfx/images/paths/Path';
import { ColorScheme } from '../../pyxclientfx/theming/ColorScheme';
import { ContainerView } from '../../pyxclientfx/views/ContainerView';
import { noteClosableView } from '../../pyxclientfx/views/helpers/closableViews';
import { describeAs } from '../../pyxclientfx/views/helpers/describeAs';
import { View } from '../../pyxclientfx/views/View';
import { l10n } from '../core/l10n';
import { screenContainer } from '../core/uiContext';
import { GetDeviceScreenHeight } from '../helpers/device';
import { ColorPickerView } from './ColorPickerView';
import { type ColorRecord, fromColorRecord } from './colorRecords';

const PRESETS = [0xffffffff, 0xd3d3d3ff, 0xa9a9a9ff, 0x030303ff, 0xfff2ccff, 0xe2f0d9ff, 0xbdd7eeff, 0x1f4e79ff];
const BORDER = { width: 2, color: 0x000000ff };
const BACKGROUND = 0xdce0e3ff;
const STRIP_WIDTH = 21;
/** The right part of the arrow's image is empty, and lies outside the swatch. */
const ARROW = { width: 26, height: 10, overhang: 10 };

/** A swatch of the current colour that opens a panel of preset colours. The panel lies in the screen's container. */
export class PresetDropDown extends ContainerView {
  readonly colorPreview = new View();
  readonly colorPickerView = new ColorPickerView(PRESETS);
  readonly dropDownContainer = this.Lifetime.Own(new ContainerView());
  /** Covers the screen under the open panel, and closes it. */
  readonly dropDownCancelButton = this.Lifetime.Own(new Button());

  constructor(arrowPath: Path) {
    super();
    this._BuildSwatch(arrowPath);
    this._BuildPanel();
    this.Close();
  }

  /** Shows a colour in the swatch, and frames the preset that equals it. */
  ShowColor(color: ColorRecord): void {
    this.colorPreview.SetBackgroundColor(fromColorRecord(color));
    this.colorPickerView.SetSelectedColor(color);
  }

  /** Opens the panel below the swatch, or above it when the screen has no room below. */
  Open(): void {
    this.OnOpening();
    const panel = this.dropDownContainer;
    // Layout positions ignore scrolling, and the panel does not scroll with the swatch.
    const scrolled = this._SumScrollOffsets();
    const overlap = BORDER.width;
    panel.AlignRightToRight(this, scrolled.x);
    if (this.GetBottomPosition() - scrolled.y - overlap + panel.GetHeight() > GetDeviceScreenHeight()) {
      panel._UnsetTopDependency();
      panel.AlignBottomToTop(this, scrolled.y - overlap);
    } else {
      panel._UnsetBottomDependency();
      panel.AlignTopToBottom(this, -scrolled.y - overlap);
    }
    for (const view of [this.dropDownCancelButton, panel]) {
      view.BringToFront();
      view.Show();
    }
    noteClosableView(panel, () => this.Close());
  }

  Close(): void {
    this.dropDownContainer.Hide();
    this.dropDownCancelButton.Hide();
  }

  OnOpening(): void {}

  private _SumScrollOffsets(): { x: number; y: number } {
    const sum = { x: 0, y: 0 };
    for (let view = this.GetParent(); view; view = view.GetParent()) {
      sum.x += view.GetHorizontalScrollOffset();
      sum.y += view.GetVerticalScrollOffset();
    }
    return sum;
  }

  private _BuildSwatch(arrowPath: Path): void {
    this.colorPreview.Configure({ border: BORDER });
    this.colorPreview.FitInView(this);

    const strip = new View();
    strip.Configure({ width: STRIP_WIDTH, background: BACKGROUND, border: BORDER });
    this.FillH([strip], null, 0, 0, 0);

    const arrow = new ImageView();
    arrow.SetPath(arrowPath);
    arrow.SetDimensions(ARROW.width, ARROW.height);
    arrow.RightEdgeMidpoint().Align(this.RightEdgeMidpoint(), -ARROW.overhang);
    this.AddView(arrow);

    const openButton = new Button();
    openButton.OnPressed(() => this.Open());
    openButton._Describe = () => ({
      role: 'button',
      name: l10n.LABEL_PresetColors,
      isExpanded: this.dropDownContainer.IsVisible(),
    });
    openButton.FitInView(this);
  }

  private _BuildPanel(): void {
    const { colorPickerView: grid, dropDownContainer: panel } = this;
    describeAs(grid, { name: l10n.LABEL_PresetColors });
    grid.SetSelectionBoxColor(ColorScheme.Current.ActiveForegroundColor);
    panel.Configure({ background: BACKGROUND, border: BORDER, width: grid.GetWidth(), height: grid.GetHeight() });
    grid.FitInView(panel);

    const screen = this.GetViewContext()?.GetContainerView() ?? screenContainer();
    this.dropDownCancelButton.SetFocusable(false);
    this.dropDownCancelButton._Describe = () => ({});
    this.dropDownCancelButton.FitInView(screen);
    screen.AddView(panel);
  }
}
