/*
 * Draws one entry of the repositories page as a tile with an icon, a name, a description and two
 * buttons at the right. The constructor places the buttons once, while ShowItem decides for each
 * item whether they are visible and how far the labels reach. The page attaches the press
 * handlers.
 */
import { setShown } from '../../../pyxclientfx/views/helpers/setShown';
import { ColorScheme } from '../../../yarrowui/core/ColorScheme';
import { DeviceIsPhone } from '../../../yarrowui/helpers/device';
import { ThumbnailTile } from '../../../yarrowui/tiles/ThumbnailTile';
import { TessivaneIconButton } from '../../kit/buttons/TessivaneIconButton';
import { Theme } from '../../kit/theme/Theme';
import { BLACK, smallMargin, WHITE } from '../pageLayout';
import { repositoriesStrings } from '../strings';
import { IconFileNameFromRepositoryIconType, isUserConnection, type RepositoryListItem } from './repositoryEntries';

const ICON_SIZE = 48;
const INFO_BACKGROUND = 0xeff0f4ff;
const texts = repositoriesStrings.Texts;

/** A repository in the list. The user's own connections have an edit and a delete button. */
export class RepositoryRow extends ThumbnailTile {
  readonly editButton = createButton('edit.png', texts.LABEL_EditRepositoryConnection);
  readonly deleteButton = createButton('trash_32.png', texts.LABEL_DeleteRepositoryConnection);

  constructor(mode: number) {
    super(false, mode);
    this.SetPlatformTargetId('RepositoriesGridItem');
    this.SetThumbnailBackgroundColor(WHITE);
    this.SetIconColor(ColorScheme.current.ThumbnailTileColor);
    this.SetTileInfoBackgroundColor(INFO_BACKGROUND);
    this.SetTileInfoForegroundColor(BLACK);
    this.SetTileBorderColor(BLACK);
    this.editButton.RightEdgeMidpoint().Align(this.GetInfoView().RightEdgeMidpoint(), smallMargin());
    // Placed relative to the edit button, so moving that one moves both. This makes the delete
    // button the leftmost, and the labels end there.
    this.deleteButton.RightEdgeMidpoint().Align(this.editButton.LeftEdgeMidpoint(), smallMargin());
    this.AddView(this.editButton);
    this.AddView(this.deleteButton);
  }

  ShowItem(item: RepositoryListItem): void {
    this.SetName(item.Label);
    this.SetExtraText(0, item.Description);
    this.SetIconPath(IconFileNameFromRepositoryIconType(item.IconType), false, ICON_SIZE, false, true);
    for (const button of [this.editButton, this.deleteButton]) {
      // Set both ways, because a row may show a local entry first and a user's connection later.
      setShown(button, isUserConnection(item));
      button.BringToFront();
    }
    const info = this.GetInfoView();
    // Except on phones, the rows are so high that the name stands above the buttons.
    const labelsBesideButtons = DeviceIsPhone()
      ? [info.m_nameLabel, ...info.m_extraInfoLabels]
      : info.m_extraInfoLabels;
    // Both cases set the right edge, so a row given another item does not keep the earlier
    // alignment. Without buttons, the labels run to one margin from the edge of the info view.
    for (const label of labelsBesideButtons) {
      if (isUserConnection(item)) label.AlignRightToLeft(this.deleteButton);
      else label.AlignRightToRight(info, smallMargin());
    }
  }
}

function createButton(icon: string, tooltip: string): TessivaneIconButton {
  return new TessivaneIconButton(null, icon, tooltip, BLACK, Theme.activeForegroundColor);
}
