/*
 * Shows one user of a list as a ThumbnailTile with three small marks laid over it. The constructor
 * settles the layout for the given mode and wires both press handlers; ShowUser then fills in the
 * user and can be called again for another. The handlers and ShowUser meet in the `user` field, so
 * a press before the first ShowUser call has no effect.
 */
import { Button } from '../../../pyxclientfx/controls/buttons/Button';
import { ImageView } from '../../../pyxclientfx/images/ImageView';
import { ResourcePath } from '../../../pyxclientfx/images/paths/ResourcePath';
import { ContainerView } from '../../../pyxclientfx/views/ContainerView';
import { ColorScheme } from '../../../yarrowui/core/ColorScheme';
import { ThumbnailTileMode } from '../../../yarrowui/core/enums';
import { LayoutScheme } from '../../../yarrowui/core/LayoutScheme';
import { ThumbnailTile } from '../../../yarrowui/tiles/ThumbnailTile';
import { Theme } from '../../kit/theme/Theme';
import { TessivaneUi } from '../../shell/TessivaneUi';
import { presenceColorOf, starIconOf } from '../constants';
import type { CollaborationUser } from '../messages';

const MARK_SIZE = 20;
const MARK_INSET = 5;
const STAR_GAP = 3;
const AVATAR_SIZE = 200;
const COLORS = { thumbnail: 0x000000ff, infoBackground: 0x00000080, white: 0xffffffff };

/** A user as a tile or a row, with a presence indicator, a check mark and a star. */
export class UserTile extends ContainerView {
  user: CollaborationUser | null = null;
  private readonly m_isTile: boolean;
  private readonly m_thumbnail: ThumbnailTile;
  private readonly m_checkMark = new ImageView();
  private readonly m_star = new Button();
  private readonly m_presence = new ContainerView();

  constructor(
    mode: ThumbnailTileMode,
    onPressed: (user: CollaborationUser) => void,
    onStarPressed: (user: CollaborationUser) => void,
  ) {
    super();
    this.m_isTile = mode === ThumbnailTileMode.Tile;
    this.m_thumbnail = createThumbnail(mode);
    // A tile keeps half the small margin on all four sides, rounded down, so a margin of 5 would
    // give 2. A row gets no margin.
    const margin = this.m_isTile ? Math.floor(LayoutScheme.current.SmallMargin / 2) : 0;
    this.m_thumbnail.FitInView(this, margin, margin, margin, margin);
    // `user` is read at the time of the press, not now, so after another ShowUser call the
    // callback gets the user shown last.
    this.m_thumbnail.OnPressed(() => this.user && onPressed(this.user));
    this.m_star.OnPressed(() => this.user && onStarPressed(this.user));
    this._AddMarks();
  }

  ShowUser(user: CollaborationUser, isChecked: boolean): void {
    this.user = user;
    this.m_thumbnail.SetName(user.name);
    this.m_thumbnail.SetIconPath('useravatar_200.png', false, null, false, true);
    if (this.m_isTile) this.m_thumbnail.SetTooltip(user.status);
    this.m_checkMark.SetPath(TessivaneUi.GetCheckResourcePath(isChecked));
    this.m_star.SetImage(new ResourcePath(starIconOf(user.isFavorited)), MARK_SIZE);
    this.m_presence.SetBackgroundColor(presenceColorOf(user.status));
  }

  private _AddMarks(): void {
    const { m_checkMark: checkMark, m_star: star, m_presence: presence } = this;
    for (const mark of [checkMark, star, presence]) {
      mark.SetDimensions(MARK_SIZE, MARK_SIZE);
      this.AddView(mark);
    }
    // The star is left out here because it must receive presses of its own, and because it takes
    // its place from the check mark.
    for (const mark of [checkMark, presence]) {
      mark.AlignRightToRight(this, MARK_INSET);
      mark.SetDisablePointerEvents();
    }
    checkMark.AlignBottomToBottom(this, MARK_INSET);
    star.AlignRightToLeft(checkMark, STAR_GAP);
    star.AlignBottomToBottom(this.m_thumbnail, STAR_GAP);
    star.SetTooltip('Add to Favorite');
    presence.AlignTopToTop(this, MARK_INSET);
    if (this.m_isTile) presence.AlignLeftToLeft(this, MARK_INSET);
    else this._KeepNameClear();
  }

  private _KeepNameClear(): void {
    const info = this.m_thumbnail.GetInfoView();
    // The marks take up the right end of a row: inset 5, check mark 20, gap 3 and star 20 make 48.
    // A second inset of 5 keeps the name off the star, which gives 53. Changing a mark's size or
    // gap moves this limit along.
    info.m_nameLabel.AlignRightToRight(info, 2 * MARK_SIZE + STAR_GAP + 2 * MARK_INSET);
  }
}

/**
 * The scheme and theme colors are read once, when the tile is built.
 */
function createThumbnail(mode: ThumbnailTileMode): ThumbnailTile {
  const tile = new ThumbnailTile(true, mode);
  tile.SetPreferredThumbnailSize(AVATAR_SIZE);
  tile.SetThumbnailBackgroundColor(COLORS.thumbnail);
  tile.SetIconColor(ColorScheme.current.ThumbnailTileColor);
  tile.SetListBackgroundColor(Theme.listItemBackgroundColor);
  tile.SetTileInfoBackgroundColor(COLORS.infoBackground);
  tile.SetTileInfoForegroundColor(COLORS.white);
  tile.SetThumbnailBorderColor(COLORS.white);
  return tile;
}
