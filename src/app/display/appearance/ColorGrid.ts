/*
 * Lays out a fixed palette as a grid of buttons and keeps one of them marked. The constructor
 * measures the grid for the platform, places the buttons, marks the starting colour and adds the
 * frame last. A press on another button moves the mark first and then reports the button's index,
 * which the receiver looks up in the palette.
 */
import { Button } from '../../../pyxclientfx/controls/buttons/Button';
import { PlatformColors } from '../../../pyxclientfx/theming/PlatformColors';
import { ContainerView } from '../../../pyxclientfx/views/ContainerView';
import { View } from '../../../pyxclientfx/views/View';
import { LayoutScheme } from '../../../yarrowui/core/LayoutScheme';
import { uiContext } from '../../../yarrowui/core/uiContext';
import { appearanceStrings } from '../strings';

/**
 * Colours are written as red, green, blue and opacity, so 0xed1c24ff is an opaque red. Other code
 * stores positions in this list, so a new order changes what a stored index means. The length must
 * divide evenly by the rows of the grid: ten colours in two rows give five columns.
 */
export const PALETTE = [
  { color: 0xffffffff, name: 'COLOR_White' },
  { color: 0x7f7f7fff, name: 'COLOR_Gray' },
  { color: 0x880015ff, name: 'COLOR_DarkRed' },
  { color: 0xed1c24ff, name: 'COLOR_Red' },
  { color: 0xff7f27ff, name: 'COLOR_Orange' },
  { color: 0xfff200ff, name: 'COLOR_Yellow' },
  { color: 0x22b14cff, name: 'COLOR_Green' },
  { color: 0x00a2e8ff, name: 'COLOR_LightBlue' },
  { color: 0x3f48ccff, name: 'COLOR_Indigo' },
  { color: 0xa349a4ff, name: 'COLOR_Purple' },
] as const;

const FRAME_WIDTH = 4;
const BUTTON_BORDER = { width: 1, color: 0x000000ff };

function measureGrid() {
  const { SmallMargin } = LayoutScheme.current;
  return uiContext().IsAndroidPlatform()
    ? { rows: 1, size: 24, spacing: (SmallMargin * 2) / 3, indent: 0 }
    : { rows: 2, size: 48, spacing: SmallMargin, indent: 6 };
}

/** The palette as buttons, with a frame around the chosen one. */
export class ColorGrid extends ContainerView {
  /** The height that shows all buttons. */
  readonly FullHeight: number;
  private readonly m_grid = measureGrid();
  private readonly m_buttons: Button[];
  private readonly m_frame = new View();
  /**
   * No button has the index -1, so the first `_Mark` finds no earlier button to deactivate.
   */
  private m_chosen = -1;

  /** `m_onChosen` is called only when the user chooses another colour. */
  constructor(
    index: number,
    private readonly m_onChosen: (index: number) => void,
  ) {
    super();
    const { rows, size, spacing } = this.m_grid;
    // The last row ends at rows * (size + spacing), which leaves one small margin below it. With a
    // margin of 12 on Android, the spacing is 8 and the height 12 + 1 * (24 + 8) = 44.
    this.FullHeight = LayoutScheme.current.SmallMargin + rows * (size + spacing);
    this.m_buttons = PALETTE.map((_, i) => this._AddButton(i));
    // The frame reaches past the button by its own width on each side, so a button of 48 gets a
    // frame of 56.
    const frameSize = size + 2 * FRAME_WIDTH;
    const border = { width: FRAME_WIDTH, color: PlatformColors.Primary.Base };
    this.m_frame.Configure({ width: frameSize, height: frameSize, border });
    // The frame lies over the chosen button and would otherwise take the presses meant for it.
    this.m_frame.SetDisablePointerEvents();
    this._Mark(index);
    this.AddView(this.m_frame);
  }

  private _AddButton(index: number): Button {
    const { rows, size, spacing, indent } = this.m_grid;
    const columns = PALETTE.length / rows;
    const { color, name } = PALETTE[index];
    const button = new Button();
    button.Configure({ width: size, height: size, background: color, border: BUTTON_BORDER });
    button.SetTooltip(appearanceStrings.Texts[name]);
    // In two rows of five, index 7 falls in column 2 of row 1, both counted from zero. Only the
    // left edge gets the indent.
    button.AlignLeftToLeft(this, (index % columns) * (size + spacing) + spacing + indent);
    button.AlignTopToTop(this, Math.floor(index / columns) * (size + spacing) + spacing);
    button.OnPressed(() => {
      if (index === this.m_chosen) return;
      this._Mark(index);
      this.m_onChosen(index);
    });
    this.AddView(button);
    return button;
  }

  private _Mark(index: number): void {
    this.m_buttons[this.m_chosen]?.SetActive(false);
    this.m_chosen = index;
    this.m_buttons[index].SetActive(true);
    this.m_frame.Midpoint().Align(this.m_buttons[index].Midpoint());
  }
}
