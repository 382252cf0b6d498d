/*
 * Builds the frame shared by the dialogs for element sets and leaves the content to subclasses.
 * The constructor stacks the toolbar, the main container and the button pane. A subclass then adds
 * its set buttons and calls `_SetSize`, which spreads them over the pane. That order matters,
 * because the sizes and positions are worked out from the buttons added so far.
 */
import type { Button } from '../../pyxclientfx/controls/buttons/Button';
import { ColorScheme } from '../../pyxclientfx/theming/ColorScheme';
import { ContainerView } from '../../pyxclientfx/views/ContainerView';
import type { ElementSet } from '../core/ElementSet';
import { l10n } from '../core/l10n';
import { Utilities } from '../core/Utilities';
import { ClashDetectionBasicTextButton } from '../kit/ClashDetectionBasicTextButton';
import { ClashDetectionTextToolButton } from '../kit/ClashDetectionTextToolButton';
import { ClashDetectionToolbar } from '../kit/ClashDetectionToolbar';
import { FittingDialog } from '../kit/dialogs/FittingDialog';
import { lookOfSet } from './lookOfSet';

export const PANE_HEIGHT = 50;
export const GAP = 8;
/**
 * `width` is an upper limit; `minimumGap` is what stays between two buttons once they have to
 * shrink.
 */
const BUTTON = { width: 290, height: 40, top: 5, minimumGap: 4 };
const SINGLE_BUTTON_BOTTOM = 10;

/** The base of the dialogs that add to a set: a title bar, the content, and a pane with a button for each set. */
export abstract class SetDialog extends FittingDialog<ClashDetectionToolbar> {
  private readonly closeButton: Button;
  readonly mainContainer = new ContainerView();
  private readonly confirmationPane = new ContainerView();
  /**
   * In the order of adding, which decides the sides: the first button goes left, the second right.
   */
  private readonly m_setButtons: Button[] = [];

  constructor(
    readonly title: string,
    isCloseButtonSecondary = false,
  ) {
    super();
    const background = ColorScheme.Current.BackgroundColor;
    this.SetBackgroundColor(background);
    const close = () => this.Dismiss();
    this.closeButton = new ClashDetectionTextToolButton(close, l10n.Text_Close, null, isCloseButtonSecondary);
    this.toolbar = new ClashDetectionToolbar(title, null, [this.closeButton]);
    this.toolbar.EnableDragHandlers();
    this.toolbar.Attach(this);
    this.confirmationPane.Configure({ height: PANE_HEIGHT, background });
    this.FillH([this.confirmationPane], 0, null, 0, 0);
    this.mainContainer.FitInView(this);
    // The toolbar and the pane must already be placed, as the content's top and bottom edges are
    // tied to them here, leaving it the space between.
    this.mainContainer.AlignTopToBottom(this.toolbar);
    this.mainContainer.AlignBottomToTop(this.confirmationPane);
  }

  /**
   * Sets only the height and the top edge. The button has no width or horizontal position until
   * `_SetSize` runs.
   */
  protected _AddSetButton(set: ElementSet, label: string, onPressed: () => void): Button {
    const button = new ClashDetectionBasicTextButton(onPressed, null, label);
    const [normal, active, mouseOver] = lookOfSet(set).buttonColors;
    button.OnApplyStyle((state) => Utilities.ApplyButtonBackgroundStyle(button, state, normal, active, mouseOver));
    button.SetHeight(BUTTON.height);
    button.AlignTopToTop(this.confirmationPane, BUTTON.top);
    this.confirmationPane.AddView(button);
    this.m_setButtons.push(button);
    return button;
  }

  /** A single button is centred. Two keep `sideInset` from the sides if there is room, and shrink if there is none. */
  protected _SetSize(width: number, height: number, sideInset = GAP): void {
    this.SetDimensions(width, height);
    const [first, second] = this.m_setButtons;
    const count = this.m_setButtons.length;
    // Two buttons in a width of 400 get (400 - 16 - 4) / 2 = 190 each; in a width of 700 they keep
    // the full 290.
    const buttonWidth = Math.min(BUTTON.width, (width - 2 * GAP - BUTTON.minimumGap) / count);
    const free = width - count * buttonWidth;
    // Half of what is left after a gap of 8 caps the inset, so a large `sideInset` cannot push two
    // buttons together. At width 700, 120 is free and the cap is 56. At width 400, 20 is free and
    // the cap of 6 gives way to the minimum of 8, leaving 4 between the buttons.
    const inset = second ? Math.max(GAP, Math.min(sideInset, (free - GAP) / 2)) : free / 2;
    for (const button of this.m_setButtons) button.SetWidth(buttonWidth);
    // Needs at least one button to have been added. A third would get a width but no horizontal
    // position.
    first.AlignLeftToLeft(this.confirmationPane, inset);
    // Replaces the top offset of 5 from `_AddSetButton`: 50 - 40 - 10 puts a single button at 0.
    if (!second) first.AlignTopToTop(this.confirmationPane, PANE_HEIGHT - BUTTON.height - SINGLE_BUTTON_BOTTOM);
    second?.AlignRightToRight(this.confirmationPane, inset);
  }
}
