/*
 * Puts a star button on a picker tile and keeps the tile as the one handle to it, through
 * favButton. withFavoriteButton only places the button; its picture comes from
 * UpdateFavoriteButtonImage, which has to run afterwards and again after each change of the mark.
 * toggleMark works on a plain set of keys and touches no tile.
 */
import { Button } from '../../../pyxclientfx/controls/buttons/Button';
import { ThumbnailTileMode } from '../../../yarrowui/core/enums';
import { DeviceIsPhone } from '../../../yarrowui/helpers/device';
import type { ModelTile } from '../../../yarrowui/modelpicker/modelTiles';
import { getFavoriteImage } from '../favorites';
import { ICON_COLOR, WHITE } from '../pageLayout';
import { favoriteStrings } from '../strings';

export const FAVORITE_BUTTON_SIZE = 48;
const STAR_SIZE = { phone: 24, other: 32 };

export type FavoriteTile = ModelTile & { favButton?: Button };

/** Adds a favourite button to the text area of a tile. */
export function withFavoriteButton(tile: FavoriteTile, size = FAVORITE_BUTTON_SIZE): FavoriteTile {
  const button = new Button();
  const info = tile.GetInfoView();
  button.SetDimensions(size, size);
  button.SetTooltip(favoriteStrings.Texts.TOOLTIP_Favorite);
  if (tile.m_mode === ThumbnailTileMode.List) {
    // The name of a row stands above the button.
    button.RightBottomCorner().Align(info.RightBottomCorner());
  } else {
    button.RightTopCorner().Align(info.RightTopCorner());
    // Ends the name at the button, so that a long name does not run beneath the star.
    info.m_nameLabel.AlignRightToLeft(button);
  }
  tile.AddView(button);
  button.BringToFront();
  tile.favButton = button;
  return tile;
}

export function UpdateFavoriteButtonImage(tile: FavoriteTile, isFavorite: boolean): void {
  const size = DeviceIsPhone() ? STAR_SIZE.phone : STAR_SIZE.other;
  const tint = tile.m_mode === ThumbnailTileMode.List ? ICON_COLOR : WHITE;
  // The set mark is drawn as an untinted image, the unset one as an icon tinted for its
  // background. A tile without a button is left alone.
  if (isFavorite) tile.favButton?.SetImage(getFavoriteImage(true), size);
  else tile.favButton?.SetIcon(getFavoriteImage(false), tint, size);
}

/** Flips a mark, and returns whether it is set now. */
export function toggleMark(marks: Set<string>, key: string): boolean {
  // Set.delete tells whether the key was there, so one call both looks it up and removes it.
  if (marks.delete(key)) return false;
  marks.add(key);
  return true;
}
