/*
 * Adds a favourite star to the avatar row and passes presses on the row and the star to the
 * actions its list supplies.
 */
import { Button } from '../../../pyxclientfx/controls/buttons/Button';
import { ResourcePath } from '../../../pyxclientfx/images/paths/ResourcePath';
import { AvatarRow, ROW_ICON_SIZE } from '../AvatarRow';
import { starIconOf } from '../constants';
import type { CollaborationUser } from '../messages';
import { l10n } from '../strings';

export const LIST_BACKGROUND = 0xffffffff;
const GAP = 15;
const NAME_GAP = 20;

export interface UserActions {
  select(user: CollaborationUser): void;
  toggleFavorite(user: CollaborationUser): void;
}

/** A row of the collaboration dialog's lists, with a star before the avatar. */
export class UserRow extends AvatarRow {
  private readonly favoriteButton = new Button();

  constructor(actions: UserActions) {
    // Leaves room before the avatar for the star and a gap of 15 on either side of it.
    super(GAP + ROW_ICON_SIZE + GAP, LIST_BACKGROUND, actions.select);
    this.label.AlignLeftToRight(this.icon, NAME_GAP);
    this.favoriteButton.SetDimensions(ROW_ICON_SIZE, ROW_ICON_SIZE);
    this.favoriteButton.LeftEdgeMidpoint().Align(this.LeftEdgeMidpoint(), GAP);
    // Reads the user at the time of the press, because a row is created empty and may show several
    // users in turn.
    this.favoriteButton.OnPressed(() => this.user && actions.toggleFavorite(this.user));
    this.AddView(this.favoriteButton);
  }

  override ShowUser(user: CollaborationUser, isSelected: boolean): void {
    super.ShowUser(user, isSelected);
    // Set on every call, or a reused row would keep the star of its previous user.
    this.favoriteButton.SetImage(new ResourcePath(starIconOf(user.isFavorited)), ROW_ICON_SIZE);
    this.favoriteButton.SetTooltip(user.isFavorited ? l10n.TOOLTIP_RemoveFromFavorites : l10n.TOOLTIP_AddToFavorites);
  }
}
