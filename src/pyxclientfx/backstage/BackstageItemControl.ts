/*
 * Turns the properties of a backstage item into views, once on construction and again whenever the
 * item broadcasts "Changed". Each pass sets the label, tooltip and height, then throws away the
 * icon, image and subtitle and builds them anew around the label view, which is kept. In the other
 * direction, a press on an enabled control ends in _OnActivated, the hook where subclasses do
 * their work.
 */
import { configuredIcon } from '../configurableui/configuredIcon';
import type { Button } from '../controls/buttons/Button';
import { Cursor, VerticalAlignment } from '../core/enums';
import { LOGI } from '../core/log';
import { ImageView } from '../images/ImageView';
import { ResourcePath } from '../images/paths/ResourcePath';
import { TextView } from '../text/TextView';
import { ColorScheme } from '../theming/ColorScheme';
import { LayoutScheme } from '../theming/LayoutScheme';
import { PlatformColors } from '../theming/PlatformColors';
import { PlatformTextSizes } from '../theming/platformStyles';
import { freeFrame } from '../views/helpers/edges';
import type { View } from '../views/View';
import type { Backstage } from './Backstage';
import { BackstageButtonControl } from './BackstageButtonControl';
import type { BackstageItem } from './BackstageItem';
import { EventSource } from './EventSource';

/** Centres a small picture in the column that a large one fills. */
const SMALL_PICTURE_OFFSET = 12;
const PICTURE_COLUMN_WIDTH = 48;
/** The caption's share of the height of an entry with a subtitle. */
const CAPTION_SHARE = 0.65;
/**
 * Negative, so the subtitle moves up into the caption's box.
 */
const SUBTITLE_INSET = -9;

/** Shows a backstage item, follows its data, and turns a press into an activation. */
export class BackstageItemControl<Item extends BackstageItem = BackstageItem> extends BackstageButtonControl {
  private m_subtitleView: TextView | null = null;
  /**
   * Holds only a picture made from imagePath; an icon lives in the inherited m_iconView.
   */
  private m_pictureView: ImageView | null = null;

  constructor(
    backstage: Backstage,
    private readonly m_item: Item,
  ) {
    // The item and the view fields are set only after the base constructor returns, so _Initialize
    // must not be called from there.
    super(backstage);
    this._Initialize();
    this.Lifetime.Listen(m_item, 'Changed', () => this._Initialize());
  }

  /** Brings the views in line with the item's data. */
  _Initialize(): void {
    const item = this.m_item;
    const isLarge = item.GetProperty('size') === 'large';
    const { BackstageLargeItemHeight, BackstageSmallItemHeight } = LayoutScheme.Current;
    const height = isLarge ? BackstageLargeItemHeight : BackstageSmallItemHeight;
    this.SetPlatformTargetId(`Backstage_Item_${item.id}`);
    this.SetLabel(item.GetProperty('label'));
    this.SetTooltip(item.GetProperty('tooltip'));
    this.SetHeight(height);
    // Clearing has to come before the two steps below, because it also resets the caption's frame,
    // which both of them adjust.
    this._ClearContent();
    this._ShowPicture(isLarge);
    if (item.GetProperty('subtitle') !== '') this._ShowSubtitle(height);
  }

  override _OnPressed(button: Button, isTouch: boolean): void {
    super._OnPressed(button, isTouch);
    // This asks the control itself. The item's own IsEnabled goes to the host and answers through
    // a callback.
    if (!this.IsEnabled()) return;
    LOGI(`Activated Backstage item '${this.m_item.id}'`);
    this._OnActivated(EventSource.User);
  }

  /**
   * Empty here, so pressing a plain item has no further effect; command and tab controls override
   * it.
   */
  _OnActivated(_eventSource: EventSource): void {}

  /** The corner from which the next control hangs. */
  LeftBottomCornerAdjusted(): View {
    return (this.m_separator ?? this).LeftBottomCorner();
  }

  GetItem(): Item {
    return this.m_item;
  }

  private _ClearContent(): void {
    // The caption may be aligned to the image and may have a fixed height from the last pass, so
    // its frame is released before those views go.
    freeFrame(this.GetLabelView()!);
    for (const view of [this.m_subtitleView, this.m_pictureView, this.m_iconView]) if (view) this.RemoveView(view);
    this.m_subtitleView = null;
    this.m_pictureView = null;
    this.m_iconView = null;
  }

  private _ShowPicture(isLarge: boolean): void {
    const { BackstageLargeItemIconSize, BackstageSmallItemIconSize, SmallMargin } = LayoutScheme.Current;
    const size = isLarge ? BackstageLargeItemIconSize : BackstageSmallItemIconSize;
    const iconPath = this.m_item.GetProperty('iconPath') ?? '';
    const imagePath = this.m_item.GetProperty('imagePath');
    // An imagePath keeps the platform icon from being offered, but an icon found through iconPath
    // still wins over the image.
    const icon = configuredIcon(iconPath, imagePath ? '' : (this.m_item.GetProperty('platformIconPath') ?? ''));
    const caption = this.GetLabelView()!;
    if (icon) this.SetIcon(icon, ColorScheme.Current.BackstageForegroundColorInverted, size);
    else if (imagePath) this._ShowImage(imagePath, size, isLarge ? SmallMargin : SMALL_PICTURE_OFFSET);
    // With a SmallMargin of 8, for example, the caption's offset is 48 + 16 = 64 without a picture
    // and 12 + 8 = 20 with a small one. In a large entry it is 8 beside an image and 0 beside an
    // icon.
    if (!icon && !imagePath) {
      caption.SetLeftOffset(PICTURE_COLUMN_WIDTH + 2 * SmallMargin);
    } else if (isLarge) {
      caption.SetLeftOffset(icon ? 0 : SmallMargin);
    } else {
      // Only an icon needs this; an image got its inset in _ShowImage, and there is no icon view
      // then.
      this.GetIconView()?.SetLeftOffset(SMALL_PICTURE_OFFSET);
      caption.SetLeftOffset(SMALL_PICTURE_OFFSET + SmallMargin);
    }
  }

  private _ShowImage(path: string, size: number, inset: number): void {
    const image = new ImageView();
    image.SetPath(new ResourcePath(path));
    image.SetDisablePointerEvents();
    image.SetDimensions(size, size);
    image.LeftEdgeMidpoint().Align(this.LeftEdgeMidpoint(), inset);
    this.GetLabelView()!.AlignLeftToRight(image);
    this.m_pictureView = this.AddView(image);
  }

  private _ShowSubtitle(height: number): void {
    const caption = this.GetLabelView()!;
    // The bottom edge is let go so that the explicit height can take effect. In an entry 60 high,
    // the caption gets 0.65 * 60 = 39, and the subtitle starts 9 above the caption's lower edge.
    caption._UnsetBottomDependency();
    caption.SetHeight(CAPTION_SHARE * height);
    const subtitle = new TextView();
    subtitle.SetCursor(Cursor.Pointer);
    subtitle.SetIsMultiline(false);
    subtitle.SetText(this.m_item.GetProperty('subtitle'));
    subtitle.AlignTopToBottom(caption, SUBTITLE_INSET);
    subtitle.AlignLeftToLeft(caption);
    subtitle.SetTextVerticalAlignment(VerticalAlignment.Top);
    subtitle.SetTextColor(PlatformColors.Background._3);
    subtitle.SetTextSize(PlatformTextSizes.Current.Body);
    this.m_subtitleView = this.AddView(subtitle);
  }
}
