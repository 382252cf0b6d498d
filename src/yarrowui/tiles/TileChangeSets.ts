/*
 * Builds the controls that show the state of a tile's change sets and decides which of them is
 * visible. The spinner box, the count button and two error buttons share the top right corner, and
 * every change there goes through `_ShowInCorner`, which hides the previous control and moves the
 * tile's delete button below the new one. The message box is separate: it has its own place and
 * its own timer, and is not tracked as a corner control. Presses lead back to hooks on the tile,
 * except for ordinary errors, which go to the global messenger.
 */
import type { ServiceError } from '../../larkspur/envelope';
import { Messenger } from '../../larkspur/Messenger';
import { Button } from '../../pyxclientfx/controls/buttons/Button';
import { ActivityIndicatorView } from '../../pyxclientfx/controls/native/ActivityIndicatorView';
import { ActivityIndicatorViewStyle, HorizontalAlignment } from '../../pyxclientfx/core/enums';
import { ColorScheme as FrameworkColors } from '../../pyxclientfx/theming/ColorScheme';
import { ContainerView } from '../../pyxclientfx/views/ContainerView';
import type { View } from '../../pyxclientfx/views/View';
import { ColorScheme } from '../core/ColorScheme';
import { LayoutScheme } from '../core/LayoutScheme';
import { l10n } from '../core/l10n';
import { uiContext } from '../core/uiContext';
import { PyxClientFxUiSpinnerView } from '../native/PyxClientFxUiSpinnerView';
import { CHANGE_SETS_LOOK, ChangeSetsMessageBox } from './ChangeSetsMessageBox';

const { SmallMargin: MARGIN, TitleFontSize, DefaultFontSize } = LayoutScheme.current;
const CONTROL_SIZE = 48;
const ICON_SIZE = 32;
const COUNT_BUTTON_WIDTH = 68;
/** The count button grows by this much for each digit after the first. */
const DIGIT_WIDTH = 14;
const SHOW_ERROR_WIDTH = 128;
/**
 * One margin above the corner control and one below it: with a margin of 8 this is 48 + 16 = 64.
 */
const BELOW_CORNER = CONTROL_SIZE + 2 * MARGIN;
const LIST_MESSAGE_TOP = 32;

/** What the controls need of their tile. */
interface ChangeSetsOwner extends ContainerView {
  OnChangeSetsButtonPressed(tile: this): void;
  OnChangeSetsCancelButtonPressed(): void;
  OnSignOn(): void;
  /** Moves the tile's delete button out of the way of the controls, or back. */
  _SetDeleteButtonTop(inset: number): void;
}

/** The change-set controls of a thumbnail tile. The top right corner shows at most one of them at a time. */
export class TileChangeSets {
  private readonly m_changeSetsSpinner = createSpinner();
  readonly m_changeSetsSpinnerBox = new ContainerView();
  readonly m_changeSetsButton = createCountButton();
  readonly m_changeSetsError = createErrorButton(CONTROL_SIZE, TitleFontSize);
  readonly m_changeSetsShowError = createErrorButton(SHOW_ERROR_WIDTH, DefaultFontSize);
  readonly m_changeSetsMessageBox: ChangeSetsMessageBox;
  /**
   * The control now visible in the corner, or null for none. Since `_ShowInCorner` hides just this
   * one, showing a corner control by any other way would leave two on top of each other.
   */
  private m_cornerControl: View | null = null;

  constructor(
    private readonly m_tile: ChangeSetsOwner,
    isList: boolean,
  ) {
    const box = this.m_changeSetsSpinnerBox;
    box.Configure({ ...CHANGE_SETS_LOOK, width: CONTROL_SIZE, height: CONTROL_SIZE });
    this.m_changeSetsSpinner.Midpoint().Align(box.Midpoint());
    box.AddView(this.m_changeSetsSpinner);
    // The hook is looked up at the moment of the press, so one that the owner assigns after
    // construction still takes effect.
    this.m_changeSetsButton.OnPressed(() => m_tile.OnChangeSetsButtonPressed(m_tile));
    for (const control of [box, this.m_changeSetsButton, this.m_changeSetsError, this.m_changeSetsShowError]) {
      this._AddHidden(control, MARGIN);
    }
    this.m_changeSetsMessageBox = new ChangeSetsMessageBox(() => m_tile.OnChangeSetsCancelButtonPressed());
    // With the right edge that `_AddHidden` aligns, this stretches the box across the tile; the
    // corner controls have a fixed width instead.
    this.m_changeSetsMessageBox.AlignLeftToLeft(m_tile, MARGIN);
    this._AddHidden(this.m_changeSetsMessageBox, isList ? LIST_MESSAGE_TOP : BELOW_CORNER);
  }

  ShowSpinner(): void {
    // Must come before the animation starts: if the spinner is already in the corner, this call
    // stops it.
    this._ShowInCorner(this.m_changeSetsSpinnerBox);
    this.m_changeSetsSpinner.StartAnimating();
  }

  ShowCount(count: number | string): void {
    // Converting first makes 0 and `'0'` the same case and gives the number of digits.
    const text = String(count);
    if (text === '0') {
      this._ShowInCorner(null);
      // Emptying the corner does not move the delete button by itself, so it is put back here.
      this.m_tile._SetDeleteButtonTop(MARGIN);
      return;
    }
    this.m_changeSetsButton.SetLabel(text);
    // A count of 5 gives 68, 12 gives 82 and 120 gives 96.
    this.m_changeSetsButton.SetWidth(COUNT_BUTTON_WIDTH + (text.length - 1) * DIGIT_WIDTH);
    this._ShowInCorner(this.m_changeSetsButton);
  }

  /** Without an error object there is nothing to tell, so only a mark shows. */
  ShowError(error: ServiceError | null | undefined, isSignOnError: boolean): void {
    if (!error) {
      this._ShowInCorner(this.m_changeSetsError);
      return;
    }
    const button = this.m_changeSetsShowError;
    button.SetLabel(isSignOnError ? l10n.LABEL_SignIn : l10n.LABEL_ShowError);
    // Set anew for each error, because the handler holds on to that error and its kind. Without a
    // global messenger, pressing an ordinary error does nothing.
    button.OnPressed(() => {
      if (isSignOnError) this.m_tile.OnSignOn();
      else Messenger.global?.DefaultErrorHandler(error);
    });
    this._ShowInCorner(button);
  }

  StartOperation(): void {
    // The delete button keeps its present inset, as a null control returns before the line that
    // moves it.
    this._ShowInCorner(null);
    this.m_changeSetsMessageBox.Present();
  }

  CancelOperation(): void {
    // The button still has the label and width of the last `ShowCount`, so the caller need not
    // pass the count again.
    this._ShowInCorner(this.m_changeSetsButton);
  }

  private _ShowInCorner(control: View | null): void {
    // The field still names the old control here, so the spinner stops before it is hidden.
    // Passing the control that is already showing is fine: it is hidden and then shown again.
    if (this.m_cornerControl === this.m_changeSetsSpinnerBox) this.m_changeSetsSpinner.StopAnimating();
    this.m_cornerControl?.Hide();
    this.m_cornerControl = control;
    if (!control) return;
    control.Show();
    control.BringToFront();
    this.m_tile._SetDeleteButtonTop(BELOW_CORNER);
  }

  private _AddHidden(control: View, top: number): void {
    control.AlignRightToRight(this.m_tile, MARGIN);
    control.AlignTopToTop(this.m_tile, top);
    // Hidden before it is added, so the control does not appear until something asks for it.
    control.Hide();
    this.m_tile.AddView(control);
  }
}

function createSpinner(): PyxClientFxUiSpinnerView | ActivityIndicatorView {
  if (uiContext().IsWpfPlatform()) {
    const spinner = new PyxClientFxUiSpinnerView();
    spinner.SetDimensions(ICON_SIZE, ICON_SIZE);
    spinner.SetDark(false);
    spinner.SetDelay(0);
    return spinner;
  }
  // The style can only be set for the whole class.
  ActivityIndicatorView.SetStyle(ActivityIndicatorViewStyle.Normal);
  // Created between the two style calls, so that it gets the normal style while the class is left
  // at the large one for indicators made later.
  const indicator = new ActivityIndicatorView();
  ActivityIndicatorView.SetStyle(ActivityIndicatorViewStyle.Large);
  // At its own size it would touch the edges of its box.
  indicator.UnsetGetWidthFromPlatformTarget();
  indicator.UnsetGetHeightFromPlatformTarget();
  indicator.SetDimensions(ICON_SIZE, ICON_SIZE);
  return indicator;
}

/**
 * The initial width fits one digit. The 0 is a starting label that `ShowCount` replaces.
 */
function createCountButton(): Button {
  const { ForegroundColor, AppBarForeground } = FrameworkColors.Current;
  const button = new Button();
  button.Configure({
    ...CHANGE_SETS_LOOK,
    width: COUNT_BUTTON_WIDTH,
    height: CONTROL_SIZE,
    title: { title: '0', size: TitleFontSize, color: AppBarForeground },
    icon: { icon: 'download_light_48.png', color: ForegroundColor, width: ICON_SIZE, height: ICON_SIZE },
  });
  button.GetLabelView()?.SetTextAlignment(HorizontalAlignment.Left);
  return button;
}

/**
 * The background is listed after the shared look because the later property wins; swapping them
 * would make the button green. The question mark stays on the small button, while `ShowError`
 * gives the wide one its own label.
 */
function createErrorButton(width: number, textSize: number): Button {
  const button = new Button();
  button.Configure({
    ...CHANGE_SETS_LOOK,
    background: ColorScheme.Dark.SignOutButtonBackground,
    width,
    height: CONTROL_SIZE,
    title: { title: '?', size: textSize, color: FrameworkColors.Current.AppBarForeground },
  });
  return button;
}
