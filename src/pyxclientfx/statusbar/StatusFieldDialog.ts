import { STATUS_BAR_HEIGHT } from '../configurableui/room/statusBarHeight';
import type { PackedColor } from '../core/colors';
import { defaultContainer } from '../core/contexts/defaultContainer';
import { Corners, HorizontalAlignment, VerticalAlignment } from '../core/enums';
import { PlatformViewProxy } from '../core/platform/PlatformViewProxy';
import { uiContext } from '../core/shared';
import { ImageView } from '../images/ImageView';
import { PlatformResourcePath } from '../images/paths/PlatformResourcePath';
import { PopupContainerView } from '../popups/PopupContainerView';
import { TextView } from '../text/TextView';
import { ALMOST_TRANSPARENT } from '../theming/almostTransparent';
import { ColorScheme } from '../theming/ColorScheme';
import { LayoutScheme } from '../theming/LayoutScheme';
import { PlatformTextSizes } from '../theming/platformStyles';
import type { ContainerView } from '../views/ContainerView';
import { moveInsideParent } from '../views/helpers/keepInsideParent';
import { keepPointers } from '../views/helpers/keepPointers';
import type { View } from '../views/View';
import { LINE_FACTOR } from './StatusField';

const TITLE_LINES = 1.5;
const TRIANGLE = { width: 17, height: 8 };

/** The height of a row with an icon and a label in a status field's popup. */
export function dialogRowHeight(): number {
  const { StatusDialogIconSize, SmallMargin } = LayoutScheme.Current;
  return Math.max(StatusDialogIconSize, PlatformTextSizes.Current.Body * LINE_FACTOR) + SmallMargin;
}

/** The popup that a status field opens above itself: a title band, a content view and a pointer to the field. */
export class StatusFieldDialog extends PopupContainerView {
  private m_label: TextView | null = null;
  m_contentView: View | null = null;
  private m_headerFontSize = LayoutScheme.Current.StatusDialogTitleFontSize;
  /** The band is reserved even without a title. */
  private m_headerHeight = this.m_headerFontSize * LINE_FACTOR * TITLE_LINES;
  private m_triangle: ImageView | null = null;

  constructor(title?: string | null) {
    super();
    this.SetCornerRadius(LayoutScheme.Current.StatusDialogCornerRadius, Corners.Top);
    if (title) this._AddTitle(title);
  }

  private _AddTitle(title: string): void {
    const label = new TextView();
    label.SetTextAlignment(HorizontalAlignment.Center);
    label.SetTextVerticalAlignment(VerticalAlignment.Middle);
    label.SetText(title);
    label.SetTextSize(this.m_headerFontSize);
    label.SetHeight(this.m_headerHeight);
    label.SetTextColor(ColorScheme.Current.AppBarForeground);
    label.SetBackgroundColor(ColorScheme.Transparent);
    label.LeftTopCorner().Align(this.LeftTopCorner());
    label.RightEdge().Align(this.RightEdge());
    label.DispatchPointerEvents(this);
    this.m_label = label;
    this.AddView(label);
  }

  /** Does nothing if the dialog was created without a title. */
  SetTitle(title: string): void {
    this.m_label?.SetText(title);
  }

  /** Destroys the former content, and sizes the dialog to the size that the new one has now. */
  SetContentView(contentView: View): void {
    const { SmallMargin, StatusDialogCornerRadius } = LayoutScheme.Current;
    if (this.m_contentView) this.RemoveView(this.m_contentView);
    this.SetBackgroundColor(ColorScheme.Current.StatusBarButtonBackgroundColor_Normal);
    this._TakeSizeOf(contentView);
    contentView.SetCornerRadius(StatusDialogCornerRadius, Corners.Top);
    contentView.LeftBottomCorner().Align(this.LeftBottomCorner(), SmallMargin / 2, false, SmallMargin / 2, false);
    keepPointers(contentView);
    this.m_contentView = contentView;
    this.AddView(contentView);
  }

  /** Like `SetContentView`, for content that scrolls. It gets no higher than the screen allows, also after a turn. */
  protected _SetScrollingContent(contentView: View): void {
    const wantedHeight = contentView.GetHeight();
    const resize = () => {
      contentView.SetHeight(Math.min(wantedHeight, this._GetMaxContentHeight()));
      this._TakeSizeOf(contentView);
    };
    resize();
    this.SetContentView(contentView);
    this.Lifetime.Listen(uiContext(), 'CSC', resize);
  }

  private _TakeSizeOf(contentView: View): void {
    const { SmallMargin } = LayoutScheme.Current;
    this.SetDimensions(
      contentView.GetWidth() + SmallMargin,
      contentView.GetHeight() + SmallMargin + this.m_headerHeight,
    );
  }

  /** Shows the dialog centred above the anchor. Near an edge of the container it moves, but still points there. */
  override ShowAbove(
    container: ContainerView | null | undefined,
    anchor: View,
    isModal?: boolean,
    backingColor?: PackedColor | null,
  ): void {
    const target = container ?? defaultContainer();
    if (!target) return;
    this.PrepareForPresentation(target, isModal, backingColor);
    this._AddTriangle();
    this.BottomEdgeMidpoint().Align(anchor, 0, false, TRIANGLE.height, false);
    target.AddView(this);
  }

  /** Shows the dialog above a field or its button, until the user presses outside it or the field is destroyed. */
  ShowAboveField(field: View): void {
    field.Lifetime.Own(this);
    this.ShowAbove(null, field.TopEdgeMidpoint(), true, ALMOST_TRANSPARENT);
  }

  /** The height of the tallest content with which the dialog fits between the status bar and the top of the screen. */
  private _GetMaxContentHeight(): number {
    const { SmallMargin, VerySmallMargin } = LayoutScheme.Current;
    const room = (defaultContainer()?.GetHeight() || Number.POSITIVE_INFINITY) - STATUS_BAR_HEIGHT - VerySmallMargin;
    return room - TRIANGLE.height - this.m_headerHeight - SmallMargin;
  }

  private _AddTriangle(): void {
    const triangle = new ImageView();
    triangle.SetPath(new PlatformResourcePath('statusbar/dialogtriangle_5.png'));
    triangle.SetDimensions(TRIANGLE.width, TRIANGLE.height);
    triangle.TopEdgeMidpoint().Align(this.BottomEdgeMidpoint());
    this.AddView(triangle);
    // The triangle hangs below the dialog's frame.
    PlatformViewProxy.SetClipChildren(this, false);
    this.m_triangle = triangle;
    this.RequestLayoutChangedCallback();
  }

  /** The hook `OnLayoutChanged` stays free for subclasses. */
  override _OnLayoutChanged(left: number, top: number, width: number, height: number): void {
    super._OnLayoutChanged(left, top, width, height);
    if (!this.m_triangle) return;
    moveInsideParent(this, LayoutScheme.Current.VerySmallMargin);
    this.m_triangle.SetXTranslation(-this.GetXTranslation());
  }
}
