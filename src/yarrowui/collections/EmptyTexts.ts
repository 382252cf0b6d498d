/*
 * Manages two centred texts inside an owner view. `Show` creates what it needs, sets the texts and
 * makes them visible; `Hide` keeps the views for the next `Show`. The description is positioned
 * from the title, so the title is always created first.
 */
import { HorizontalAlignment, LineBreakMode, VerticalAlignment } from '../../pyxclientfx/core/enums';
import { TextView } from '../../pyxclientfx/text/TextView';
import { PlatformTextStyles, type TextStyle } from '../../pyxclientfx/theming/platformStyles';
import type { ContainerView } from '../../pyxclientfx/views/ContainerView';
import { LayoutScheme } from '../core/LayoutScheme';
import { DeviceIsPhone } from '../helpers/device';

const TEXT_COLOR = 0x000000ff;
const PHONE_TOP_INSET = 20;

/** The title and description that a collection view shows in place of its items. Each is created on first use. */
export class EmptyTexts {
  private m_emptyTitleView?: TextView;
  private m_emptyDescriptionView?: TextView;

  /**
   * Only stores the owner, because the grid list view creates this object in a field initialiser,
   * before its own constructor body has run.
   */
  constructor(private readonly m_owner: ContainerView) {}

  Show(title: string, description?: string | null): void {
    this.m_emptyTitleView ??= this._CreateTitleView();
    this.m_emptyTitleView.SetText(title);
    this.m_emptyTitleView.Show();
    // A null or empty description must hide the view left by an earlier call, or its old text
    // would stay under the new title.
    if (!description) {
      this.m_emptyDescriptionView?.Hide();
      return;
    }
    this.m_emptyDescriptionView ??= this._CreateDescriptionView(this.m_emptyTitleView);
    this.m_emptyDescriptionView.SetText(description);
    this.m_emptyDescriptionView.Show();
  }

  Hide(): void {
    // Does nothing for a text that was never shown, so hiding before the first `Show` is fine.
    this.m_emptyTitleView?.Hide();
    this.m_emptyDescriptionView?.Hide();
  }

  private _CreateTitleView(): TextView {
    const owner = this.m_owner;
    const margin = LayoutScheme.current.SmallMargin;
    const view = this._AddText(PlatformTextStyles.Current.Title, VerticalAlignment.Bottom);
    view.AlignLeftToLeft(owner, margin);
    view.AlignTopToTop(owner, DeviceIsPhone() ? PHONE_TOP_INSET : margin);
    // On a phone the title is as tall as its text, starting 20 below the owner's top. Elsewhere it
    // stretches from the margin to the owner's centreline, and its bottom alignment puts the text
    // just above that line, with the description below.
    if (DeviceIsPhone()) view.GetHeightFromPlatformTarget();
    else view.BottomEdge().Align(owner.VerticalAxisCenterline());
    return view;
  }

  private _CreateDescriptionView(title: TextView): TextView {
    const view = this._AddText(PlatformTextStyles.Current.Body, VerticalAlignment.Top);
    view.AlignLeftToLeft(title, LayoutScheme.current.SmallMargin);
    view.AlignTopToBottom(title);
    view.SetIsMultiline(true);
    view.SetTextLineBreakMode(LineBreakMode.WordWrap);
    view.GetHeightFromPlatformTarget();
    return view;
  }

  /**
   * Sets what both texts share, including the right edge; the callers add the left and vertical
   * constraints.
   */
  private _AddText(style: TextStyle, alignment: VerticalAlignment): TextView {
    const view = new TextView();
    view.SetStyle(style);
    view.SetTextColor(TEXT_COLOR);
    view.SetTextAlignment(HorizontalAlignment.Center);
    view.SetTextVerticalAlignment(alignment);
    view.AlignRightToRight(this.m_owner, LayoutScheme.current.SmallMargin);
    this.m_owner.AddView(view);
    return view;
  }
}
