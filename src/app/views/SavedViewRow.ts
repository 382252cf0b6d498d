/*
 * Extends the saved view tile with a mark for shared views and a menu button for the user's own.
 * The constructor places both once, and ShowState then adapts them and the name label to a
 * particular view. It goes together with the inherited ShowView, which sets the name and the
 * thumbnail.
 */
import { Button } from '../../pyxclientfx/controls/buttons/Button';
import { CreateResourceIconView } from '../../pyxclientfx/images/iconUtils';
import { ResourcePath } from '../../pyxclientfx/images/paths/ResourcePath';
import { ColorScheme } from '../../pyxclientfx/theming/ColorScheme';
import { PlatformTextStyles } from '../../pyxclientfx/theming/platformStyles';
import { setShown } from '../../pyxclientfx/views/helpers/setShown';
import type { ThumbnailTileMode } from '../../yarrowui/core/enums';
import { LayoutScheme } from '../../yarrowui/core/LayoutScheme';
import { Theme } from '../kit/theme/Theme';
import type { SavedViewInfo } from './messages';
import { SavedViewTile, type ThumbnailCaching } from './SavedViewTile';
import { savedViewStrings } from './strings';

const MARK_SIZE = 16;
const MENU_BUTTON_SIZE = 48;

/** A saved view in the popup panel, with a mark if it is shared and a menu button if it is the user's own. */
export class SavedViewRow extends SavedViewTile {
  readonly m_stateImage = CreateResourceIconView('collaboration.png', Theme.foregroundColor, MARK_SIZE, MARK_SIZE);
  private readonly m_menuButton = new Button();

  constructor(mode: ThumbnailTileMode, caching: ThumbnailCaching) {
    super(mode, caching);
    const name = this.m_tnView.GetInfoView().m_nameLabel;
    name.SetStyle(PlatformTextStyles.Current.Body2);
    // The tile's own delete button stays off, as the row has a menu button instead.
    this.m_tnView.SetDeleteEnabled(false);

    // Tied to the name label, so the mark moves along when ShowState raises the label.
    this.m_stateImage.AlignLeftToLeft(name);
    this.m_stateImage.AlignTopToBottom(name);
    // Lets a press on the mark reach the row beneath it.
    this.m_stateImage.SetDisablePointerEvents();
    this.m_stateImage.Hide();
    this.AddView(this.m_stateImage);

    const button = this.m_menuButton;
    button.SetDimensions(MENU_BUTTON_SIZE, MENU_BUTTON_SIZE);
    button.SetIcon(new ResourcePath('more_vertical.png'), ColorScheme.Current.ForegroundColor, MENU_BUTTON_SIZE);
    button.SetTooltip(savedViewStrings.Texts.TOOLTIP_SavedViewMenu);
    button.RightEdgeMidpoint().Align(this.RightEdgeMidpoint());
    this.AddView(button);
  }

  ShowState({ isShared, isMine }: SavedViewInfo, onMenu: () => void): void {
    const info = this.m_tnView.GetInfoView();
    const { SmallMargin } = LayoutScheme.current;
    // Makes room for the mark below the name. With a margin of 8, the label ends 8 + 16 = 24 above
    // the bottom if the view is shared, and 8 above it otherwise.
    info.m_nameLabel.AlignBottomToBottom(info, isShared ? SmallMargin + MARK_SIZE : SmallMargin);
    // The icon of the menu button is much narrower than the button.
    info.m_nameLabel.AlignRightToRight(info, isMine ? MENU_BUTTON_SIZE - SmallMargin : SmallMargin);
    setShown(this.m_stateImage, isShared);
    setShown(this.m_menuButton, isMine);
    // Set for each view shown, because the callback belongs to that view. The button is hidden if
    // the view is not the user's own.
    this.m_menuButton.OnPressed(onMenu);
  }
}
