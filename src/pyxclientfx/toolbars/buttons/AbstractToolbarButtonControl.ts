/*
 * Builds a toolbar button from three pairs of views, a strip, an icon and a label with their
 * shadows, and keeps them painted as the button's state changes. Content comes from the subclass
 * through hooks, while size, position and colour come from the style object. Setup runs once
 * through `Initialize`, which creates the views before it registers the handlers that use them.
 * Afterwards data flows two ways: state changes go through the style to the views, and a changed
 * label width comes back and can widen the button.
 */
import { Button } from '../../controls/buttons/Button';
import { isDesktopDevice } from '../../core/contexts/isDesktopDevice';
import type { ButtonState } from '../../core/enums';
import { IconView } from '../../images/IconView';
import type { Path } from '../../images/paths/Path';
import { TextView } from '../../text/TextView';
import { View } from '../../views/View';
import type { ViewDescription } from '../../views/ViewDescription';
import type { ToolbarButtonItem } from '../items/ToolbarButtonItem';
import { rowWidthFor } from './decorations';
import type { ToolbarButtonStyle } from './ToolbarButtonStyle';

/**
 * The base of all toolbar buttons: an active strip, an icon and a label, each with a shadow, placed and coloured by a
 * style. A subclass sets its own fields and then calls `Initialize`.
 */
export class AbstractToolbarButtonControl extends Button {
  private m_labelWidth = 0;
  readonly m_style: ToolbarButtonStyle;
  m_activeStrip: View;
  private m_activeStripShadow: View;
  m_icon: IconView;
  private m_iconShadow: IconView;
  private m_label: TextView;
  private m_labelShadow: TextView;

  constructor(style: ToolbarButtonStyle) {
    super();
    this.m_style = style;
  }

  /**
   * The constructor can't do this itself, because the hooks called here read subclass fields that
   * are assigned only after `super` returns. `OnApplyStyle` comes last, since its handler colours
   * the strip, icon and label and would fail on views that don't exist yet.
   */
  Initialize(): void {
    this.m_style.SetInitialStyle(this);
    this._AddActiveStrip();
    this._AddIcon();
    this._AddLabel();
    this.OnPressed((button, isTouch) => this.OnButtonPressed(button, isTouch));
    this.OnApplyStyle((state) => this.OnButtonStateChanged(state));
  }

  override SetIcon(path: Path | null): void {
    this.m_icon.SetPath(path);
    this.m_iconShadow.SetPath(path);
  }

  override SetLabel(text?: string | null): void {
    this.m_label.SetText(text);
    this.m_labelShadow.SetText(text);
  }

  override GetIconView(): IconView {
    return this.m_icon;
  }

  GetItemId(): string {
    return this._GetItemId();
  }

  OnLabelLayoutChanged(left: number, top: number, width: number, height: number): void {
    // Only a new width gets through; a report of a mere move or a changed height is dropped. The
    // hook below records the width, so an override has to call `super` or the comparison keeps
    // using the old value.
    if (width !== this.m_labelWidth) this._OnLabelLayoutChanged(left, top, width, height);
  }

  // Hooks

  /** Widens the button to fit its label. It never shrinks. */
  _OnLabelLayoutChanged(_left: number, _top: number, width: number, _height: number): void {
    this.m_labelWidth = width;
    // For example, with an icon margin of 8, an icon of 24 and a right margin of 8, a label of 60
    // needs 2 * 8 + 24 + 60 + 8 = 108. A button 100 wide is resized, one 120 wide is left alone.
    if (rowWidthFor(width) > this.GetWidth()) this.m_style.SetButtonSize(this, this.m_label);
  }

  _GetIconPath(): Path | null | undefined {
    return null;
  }
  _GetLabel(): string | null | undefined {
    return null;
  }
  _GetItemId(): string {
    return '';
  }

  OnButtonPressed(_button: Button, _isTouch: boolean): void {}

  /** Returns false, so that a disabled button shows its state by colour and keeps its opacity. */
  OnButtonStateChanged(state: ButtonState): boolean {
    const style = this.m_style;
    style.SetBackground(this, state);
    style.SetBorderColor(this, state);
    const color = style.GetForegroundColor(state);
    const shadowColor = style.GetForegroundShadowColor(state);
    this.m_icon.SetIconColor(color);
    this.m_iconShadow.SetIconColor(shadowColor);
    this.m_label.SetTextColor(color);
    this.m_labelShadow.SetTextColor(shadowColor);
    style.SetLabelStyle(state, this.m_label, this.m_labelShadow);
    const showsStrip = style.ShowActiveToolStrip(this);
    paintStrip(this.m_activeStrip, color, showsStrip);
    paintStrip(this.m_activeStripShadow, shadowColor, showsStrip);
    return false;
  }

  /** A name that is read from the views would have the label twice, because of its shadow. */
  override _Describe(): ViewDescription {
    // `name` follows the spread, so it replaces the inherited one, even with undefined when the
    // style has hidden the label.
    return { ...super._Describe(), name: this.m_label.IsVisible() ? this.m_label.GetText() : undefined };
  }

  protected _AddWithShadow(view: View, shadow: View): void {
    // The shadow goes in first so that the view is drawn over it.
    this.AddView(shadow);
    this.AddView(view);
  }

  private _AddActiveStrip(): void {
    this.m_activeStrip = new View();
    this.m_activeStripShadow = new View();
    this.m_style.ConfigureActiveStrip(this, this.m_activeStrip, this.m_activeStripShadow);
    this._AddWithShadow(this.m_activeStrip, this.m_activeStripShadow);
  }

  private _AddIcon(): void {
    this.m_icon = new IconView();
    this.m_iconShadow = new IconView();
    this.m_style.ConfigureIcon(this, this.m_icon, this.m_iconShadow);
    const path = this._GetIconPath();
    // `SetIcon` writes to both icon views, so they have to be created before this call. Without a
    // path both stay as the style configured them.
    if (path) this.SetIcon(path);
    this._AddWithShadow(this.m_icon, this.m_iconShadow);
  }

  private _AddLabel(): void {
    this.m_label = new TextView();
    this.m_labelShadow = new TextView();
    this.m_style.ConfigureLabel(this, this.m_label, this.m_labelShadow);
    const text = this._GetLabel();
    if (text) this.SetLabel(text);
    this._AddWithShadow(this.m_label, this.m_labelShadow);
  }
}

/** The item's icon for this kind of device. */
export function iconPathOf(item: ToolbarButtonItem): Path | undefined {
  // Neither path stands in for the other: an item that lacks the one for this device gets no icon.
  return isDesktopDevice() ? item.desktopIconPath : item.touchIconPath;
}

function paintStrip(strip: View, color: number, isShown: boolean): void {
  // A hidden strip keeps its old colour. That does no harm, because the colour is set again before
  // the strip is next shown.
  if (!isShown) {
    strip.Hide();
    return;
  }
  strip.SetBackgroundColor(color);
  strip.Show();
}
