/*
 * Gives backstage entries their common look: an inverted caption, a background that follows the
 * button state, a line along the bottom and, on request, a separator band below. Since the band is
 * a sibling view, it can only be inserted once the control has a parent. Whichever comes second,
 * _AddSeparator or OnSetParent, therefore does the inserting.
 */
import { Button } from '../controls/buttons/Button';
import { ButtonState, FontWeight, VerticalAlignment } from '../core/enums';
import { ColorScheme } from '../theming/ColorScheme';
import { LayoutScheme } from '../theming/LayoutScheme';
import { PlatformTextSizes } from '../theming/platformStyles';
import { ContainerView } from '../views/ContainerView';
import { View } from '../views/View';
import type { Backstage } from './Backstage';

/** The look that all entries of the backstage share. */
export class BackstageButtonControl extends Button {
  /**
   * Stays -1 until SetPosition is called.
   */
  private m_position = -1;
  /** The band below the control. It is a sibling of the control, not a child. */
  protected m_separator: ContainerView | null = null;

  constructor(protected readonly m_backstage: Backstage) {
    super();
    this.SetLabel('');
    const caption = this.GetLabelView()!;
    caption.SetTextColor(ColorScheme.Current.BackstageForegroundColorInverted);
    caption.SetTextSize(PlatformTextSizes.Current.Title);
    caption.SetTextVerticalAlignment(VerticalAlignment.Middle);
    caption.SetLeftOffset(LayoutScheme.Current.SmallMargin);
    this.SetConsumePointerEvents(false);
    addBottomLine(this);
  }

  override OnDestroy(): void {
    // The band is not a child, so destroying the control would not take it along.
    this._RemoveSeparator();
    super.OnDestroy();
  }

  override _GetButtonStatesPriorityList(): ButtonState[] {
    const { Disabled, Pressed, Active, MouseOver, Normal } = ButtonState;
    return [Disabled, Pressed, Active, MouseOver, Normal];
  }

  override _OnApplyStyle(state: ButtonState): void {
    super._OnApplyStyle(state);
    this.SetBackgroundColor(backgroundFor(state));
    // Hover and press leave the weight alone, so an entry that goes from Active to Pressed stays
    // bold.
    if (state === ButtonState.MouseOver || state === ButtonState.Pressed) return;
    this.GetLabelView()?.SetTextWeight(state === ButtonState.Active ? FontWeight.Bold : FontWeight.Normal);
  }

  _AddSeparator(): void {
    if (this.m_separator) return;
    const band = new ContainerView();
    band.LeftTopCorner().Align(this.LeftBottomCorner());
    band.AlignRightToRight(this);
    band.SetHeight(LayoutScheme.Current.BackstageSeparatorMajorHeight);
    band.SetBackgroundColor(ColorScheme.Current.BackstageMajorSeparator);
    band.SetDisablePointerEvents();
    addBottomLine(band);
    this.m_separator = band;
    // Does nothing while the control has no ContainerView as its parent; OnSetParent then tries
    // again.
    this._AddSeparatorToParent();
  }

  override OnSetParent(): void {
    super.OnSetParent();
    this._AddSeparatorToParent();
  }

  /** Returns whether there was a separator. */
  _RemoveSeparator(): boolean {
    const band = this.m_separator;
    // The field is emptied first, so a later OnSetParent cannot put the old band back. A band that
    // never got a parent is destroyed directly.
    this.m_separator = null;
    if (band?.GetParent()) band._RemoveFromParent();
    else band?._OnDestroy();
    return band !== null;
  }

  /** The index that the entry had in the host's list when the control was created. */
  GetPosition(): number {
    return this.m_position;
  }

  SetPosition(position: number): void {
    this.m_position = position;
  }

  private _AddSeparatorToParent(): void {
    const parent = this.GetParent();
    if (this.m_separator && parent instanceof ContainerView) parent.AddView(this.m_separator);
  }
}

/**
 * The line becomes a child of the container, tied to its lower left corner and right edge, so it
 * needs no width of its own.
 */
function addBottomLine(container: ContainerView): void {
  const line = new View();
  line.LeftBottomCorner().Align(container.LeftBottomCorner());
  line.AlignRightToRight(container);
  line.SetHeight(LayoutScheme.Current.BackstageSeparatorMinorHeight);
  line.SetBackgroundColor(ColorScheme.Current.BackstageMinorSeparator);
  line.SetDisablePointerEvents();
  container.AddView(line);
}

/**
 * Disabled and Normal both end at the plain colour. The scheme is read on each call, so restyling
 * picks up the current one.
 */
function backgroundFor(state: ButtonState): number {
  const colors = ColorScheme.Current;
  if (state === ButtonState.MouseOver) return colors.BackstageTabButton_MouseOver;
  if (state === ButtonState.Pressed) return colors.BackstageTabButton_Pressed;
  return state === ButtonState.Active ? colors.BackstageTabButton_Active : colors.BackstageTabButton;
}
