/*
 * Builds a row with a check box on the left, a name above a description, and a menu button on the
 * right. The constructor lays out the parts once and starts with the unselected look. After that
 * the owner calls SetContent for the texts, the shared icon and the menu button, and
 * SetSelectedLook for the check box and the colours; the two don't depend on each other.
 * SetSelectedLook doesn't store its flag, so the owner must know which item is active and call it
 * again when that changes.
 */
import { Button } from '../../../pyxclientfx/controls/buttons/Button';
import { VerticalAlignment } from '../../../pyxclientfx/core/enums';
import type { IconView } from '../../../pyxclientfx/images/IconView';
import { ImageView } from '../../../pyxclientfx/images/ImageView';
import { ResourcePath } from '../../../pyxclientfx/images/paths/ResourcePath';
import { TextView } from '../../../pyxclientfx/text/TextView';
import { ColorScheme } from '../../../pyxclientfx/theming/ColorScheme';
import { LayoutScheme } from '../../../pyxclientfx/theming/LayoutScheme';
import { PlatformTextStyles, type TextStyle } from '../../../pyxclientfx/theming/platformStyles';
import { setShown } from '../../../pyxclientfx/views/helpers/setShown';
import { pressByKeyboard } from '../../../yarrowui/helpers/pressByKeyboard';
import { CreateResourceIconView } from '../../../yarrowui/helpers/views';
import { APP_STRINGS_NAMESPACE } from '../strings';
import { Theme } from '../theme/Theme';
import { rowColors } from './rowColors';
import { ToggleRow } from './ToggleRow';

const CHECK_BOX_SIZE = 32;
const SHARED_ICON_SIZE = 16;
/** Below the name. */
const SHARED_ICON_TOP = 4;
const LABEL_HEIGHT = 22;
const MENU_BUTTON_SIZE = 48;

/**
 * What differs between kinds of rows. It is passed once to the constructor, but the two check box
 * icons are read again at each change of the look.
 */
export interface CheckableRowLook {
  checkedIcon: string;
  uncheckedIcon: string;
  sharedIcon: string;
  menuIcon: string;
  /** A key of the app's string table. */
  menuTooltipKey: string;
  /** By default, a small margin lies between the menu button and the row's edge. */
  hasMenuAtEdge?: boolean;
}

interface CheckableRowContent {
  name: string;
  description?: string | null;
  isShared?: boolean;
  /** Only the user's own items have a menu. */
  isMine?: boolean;
}

/** The row of a saved item that can be made the active one: a check box, two lines of text and a menu button. */
export class CheckableRow extends ToggleRow {
  private readonly m_selectedImage = new ImageView();
  readonly m_menuButton = new Button();
  private readonly m_nameLabel: TextView;
  private readonly m_descriptionLabel: TextView;
  private readonly m_stateImage: IconView;
  /**
   * Reads `m_look`, so it relies on the constructor's parameter property being assigned before the
   * field initialisers run.
   */
  private readonly m_menuInset = this.m_look.hasMenuAtEdge ? 0 : LayoutScheme.Current.SmallMargin;

  constructor(private readonly m_look: CheckableRowLook) {
    super();
    const { SmallMargin, TableBorderWidth } = LayoutScheme.Current;
    this.Configure({ border: { color: ColorScheme.Current.TableBorderColor, width: TableBorderWidth } });
    this._AddCheckBox();
    this.m_nameLabel = this._AddLabel(PlatformTextStyles.Current.Body2);
    this.m_nameLabel.AlignLeftToRight(this.m_selectedImage, SmallMargin);
    this.m_nameLabel.AlignTopToTop(this);
    // The icon is aligned to the name label, which must therefore be assigned by now.
    this.m_stateImage = this._AddSharedIcon();
    this.m_descriptionLabel = this._AddLabel(PlatformTextStyles.Current.Caption);
    this.m_descriptionLabel.AlignTopToBottom(this.m_nameLabel);
    this._AddMenuButton();
    // Both labels must exist here, since the look also sets their text colours.
    this.SetSelectedLook(false);
    this.RegisterPlatformTargetPressGestureListener();
    pressByKeyboard(this, () => this.OnPressGesture());
  }

  /**
   * The constructor gives the description no left edge, so a row needs this call before its second
   * line is fully placed. A missing flag counts as false, which hides the icon or button that an
   * earlier item may have shown in the same row.
   */
  SetContent({ name, description, isShared, isMine }: CheckableRowContent): void {
    this.m_nameLabel.SetText(name);
    this.m_descriptionLabel.SetText(description);
    this.SetTooltip(description ? `${name}\n${description}` : name);
    // Makes room for the shared icon. If the small margin were 8, a shared item's description
    // would start 16 + 8 = 24 to the right of the name's left edge; otherwise the two start at the
    // same edge.
    const indent = isShared ? SHARED_ICON_SIZE + LayoutScheme.Current.SmallMargin : 0;
    this.m_descriptionLabel.AlignLeftToLeft(this.m_nameLabel, indent);
    setShown(this.m_stateImage, isShared === true);
    setShown(this.m_menuButton, isMine === true);
  }

  SetSelectedLook(isSelected: boolean): void {
    const { background, foreground } = rowColors(isSelected);
    this.m_selectedImage.SetPath(new ResourcePath(isSelected ? this.m_look.checkedIcon : this.m_look.uncheckedIcon));
    this.SetBackgroundColor(background);
    for (const label of [this.m_nameLabel, this.m_descriptionLabel]) label.SetTextColor(foreground);
  }

  private _AddCheckBox(): void {
    const image = this.m_selectedImage;
    image.SetDimensions(CHECK_BOX_SIZE, CHECK_BOX_SIZE);
    image.LeftEdgeMidpoint().Align(this.LeftEdgeMidpoint(), LayoutScheme.Current.SmallMargin);
    // The image leaves pointer events to the row, so a press on the check box counts as a press on
    // the row. The labels and the shared icon do the same.
    image.SetDisablePointerEvents();
    this.AddView(image);
  }

  private _AddLabel(style: TextStyle): TextView {
    const label = new TextView();
    label.Configure({ height: LABEL_HEIGHT, text: { style, verticalAlignment: VerticalAlignment.Bottom } });
    // Keeps the text clear of the menu button: 48 plus the button's own inset, or exactly 48 when
    // the menu is at the edge. The room stays reserved when the button is hidden.
    label.AlignRightToRight(this, MENU_BUTTON_SIZE + this.m_menuInset);
    label.SetDisablePointerEvents();
    this.AddView(label);
    return label;
  }

  private _AddSharedIcon(): IconView {
    const icon = CreateResourceIconView(
      this.m_look.sharedIcon,
      Theme.foregroundColor,
      SHARED_ICON_SIZE,
      SHARED_ICON_SIZE,
    );
    icon.AlignLeftToLeft(this.m_nameLabel);
    icon.AlignTopToBottom(this.m_nameLabel, SHARED_ICON_TOP);
    icon.SetDisablePointerEvents();
    icon.Hide();
    this.AddView(icon);
    return icon;
  }

  private _AddMenuButton(): void {
    const button = this.m_menuButton;
    button.SetDimensions(MENU_BUTTON_SIZE, MENU_BUTTON_SIZE);
    button.SetIcon(new ResourcePath(this.m_look.menuIcon), ColorScheme.Current.ForegroundColor, MENU_BUTTON_SIZE);
    button.SetLocalizedTooltip(this.m_look.menuTooltipKey, APP_STRINGS_NAMESPACE);
    button.AlignRightToRight(this, this.m_menuInset);
    button.AlignTopToTop(this);
    this.AddView(button);
  }
}
