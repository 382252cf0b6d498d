import { Button } from '../../../pyxclientfx/controls/buttons/Button';
import { VerticalAlignment } from '../../../pyxclientfx/core/enums';
import type { IconView } from '../../../pyxclientfx/images/IconView';
import { ImageView } from '../../../pyxclientfx/images/ImageView';
import { ResourcePath } from '../../../pyxclientfx/images/paths/ResourcePath';
import { TextView } from '../../../pyxclientfx/text/TextView';
import { ColorScheme } from '../../../pyxclientfx/theming/ColorScheme';
import { LayoutScheme } from '../../../pyxclientfx/theming/LayoutScheme';
import { PlatformTextStyles, type TextStyle } from '../../../pyxclientfx/theming/platformStyles';
import { ContainerView } from '../../../pyxclientfx/views/ContainerView';
import { setShown } from '../../../pyxclientfx/views/helpers/setShown';
import { CreateResourceIconView } from '../../../yarrowui/helpers/views';
import { Theme } from '../../kit/theme/Theme';
import type { SectionRecord } from '../messages';

const CHECK_BOX_SIZE = 32;
const SHARED_ICON_SIZE = 16;
const LABEL_HEIGHT = 22;
const MENU_BUTTON_SIZE = 48;

/** A row of the sections widget. The list reuses it for other sections. */
export class SectionsListViewItem extends ContainerView {
  readonly TapThreshold = 10;
  readonly m_selectedImage = new ImageView();
  readonly m_menuButton = new Button();
  readonly m_nameLabel: TextView;
  readonly m_descriptionLabel: TextView;
  readonly m_stateImage: IconView;
  private m_tapStart: { x: number; y: number; pointerId: number } | null = null;

  constructor() {
    super();
    const { SmallMargin, TableBorderWidth } = LayoutScheme.Current;
    this.Configure({ border: { color: ColorScheme.Current.TableBorderColor, width: TableBorderWidth } });
    this._AddCheckBox();
    this.m_nameLabel = this._AddLabel(PlatformTextStyles.Current.Body2);
    this.m_nameLabel.AlignLeftToRight(this.m_selectedImage, SmallMargin);
    this.m_nameLabel.AlignTopToTop(this);
    this.m_stateImage = this._AddSharedIcon();
    this.m_descriptionLabel = this._AddLabel(PlatformTextStyles.Current.Caption);
    this.m_descriptionLabel.AlignTopToBottom(this.m_nameLabel);
    this._AddMenuButton();
    this.SetSelectedLook(false);
  }

  SetSection({ name, description, isShared, isMine }: SectionRecord): void {
    this.m_nameLabel.SetText(name);
    this.m_descriptionLabel.SetText(description);
    this.SetTooltip(`${name}\n${description}`);
    const indent = isShared ? SHARED_ICON_SIZE + LayoutScheme.Current.SmallMargin : 0;
    this.m_descriptionLabel.AlignLeftToLeft(this.m_nameLabel, indent);
    setShown(this.m_stateImage, isShared === true);
    setShown(this.m_menuButton, isMine === true);
  }

  SetSelectedLook(isSelected: boolean): void {
    const colors = ColorScheme.Current;
    this.m_selectedImage.SetPath(new ResourcePath(isSelected ? 'checkbox_on.png' : 'checkbox_off.png'));
    this.SetBackgroundColor(isSelected ? colors.ListRowSelectedBackgroundColor : colors.ListRowBackgroundColor);
    for (const label of [this.m_nameLabel, this.m_descriptionLabel]) {
      label.SetTextColor(isSelected ? colors.ListRowSelectedForegroundColor : colors.ListRowForegroundColor);
    }
  }

  /** Hook, called after a tap. The widget selects rows by their press gesture instead. */
  OnToggle(): void {}

  override OnPointerDown(x: number, y: number, pointerId: number): boolean {
    this.m_tapStart = { x, y, pointerId };
    return true;
  }

  override OnPointerUp(x: number, y: number, pointerId: number): boolean {
    const down = this.m_tapStart;
    if (down?.pointerId !== pointerId) return true;
    if (Math.max(Math.abs(x - down.x), Math.abs(y - down.y)) < this.TapThreshold) this.OnToggle();
    return true;
  }

  private _AddCheckBox(): void {
    const image = this.m_selectedImage;
    image.SetDimensions(CHECK_BOX_SIZE, CHECK_BOX_SIZE);
    image.LeftEdgeMidpoint().Align(this.LeftEdgeMidpoint(), LayoutScheme.Current.SmallMargin);
    image.SetDisablePointerEvents();
    this.AddView(image);
  }

  private _AddLabel(style: TextStyle): TextView {
    const label = new TextView();
    label.Configure({ height: LABEL_HEIGHT, text: { style, verticalAlignment: VerticalAlignment.Bottom } });
    label.AlignRightToRight(this, MENU_BUTTON_SIZE + LayoutScheme.Current.SmallMargin);
    label.SetDisablePointerEvents();
    this.AddView(label);
    return label;
  }

  private _AddSharedIcon(): IconView {
    const icon = CreateResourceIconView('collaboration.png', Theme.foregroundColor, SHARED_ICON_SIZE, SHARED_ICON_SIZE);
    icon.AlignLeftToLeft(this.m_nameLabel);
    icon.AlignTopToBottom(this.m_nameLabel, LABEL_HEIGHT - SHARED_ICON_SIZE);
    icon.SetDisablePointerEvents();
    icon.Hide();
    this.AddView(icon);
    return icon;
  }

  private _AddMenuButton(): void {
    const button = this.m_menuButton;
    button.SetDimensions(MENU_BUTTON_SIZE, MENU_BUTTON_SIZE);
    button.SetIcon(new ResourcePath('more_vertical.png'), ColorScheme.Current.ForegroundColor, MENU_BUTTON_SIZE);
    button.SetLocalizedTooltip('TOOLTIP_SectionMenu', 'Tessivane');
    button.AlignRightToRight(this, LayoutScheme.Current.SmallMargin);
    button.AlignTopToTop(this);
    this.AddView(button);
  }
}
