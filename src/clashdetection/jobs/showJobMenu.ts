/*
 * Builds a job's menu from one array, which supplies both the entries to show and the command to
 * run for the chosen index, so reordering it keeps the two in step.
 */
import { showMenu } from '../../app/kit/lists/rowMenu';
import { PresentForContextPosition } from '../../pyxclientfx/core/enums';
import type { ContextMenu } from '../../pyxclientfx/popups/menus/ContextMenu';
import { MenuMark } from '../../pyxclientfx/popups/menus/MenuMark';
import type { View } from '../../pyxclientfx/views/View';
import { l10n } from '../core/l10n';

const OFFSET = { x: -12, y: 8 };

interface JobCommands {
  edit(): void;
  delete(): void;
  share(): void;
  process(): void;
}

/** Opens the menu of a job beside its row. */
export function showJobMenu(row: View, isShared: boolean, commands: JobCommands): ContextMenu {
  // The commands are called as methods of these entries, not of `commands`, so one that relies on
  // `this` has to be bound beforehand.
  const entries = [
    { Title: l10n.Text_Edit, run: commands.edit },
    { Title: l10n.Text_Delete, run: commands.delete },
    { Title: l10n.TEXT_Share, MenuMark: isShared ? MenuMark.ToggleIn : null, run: commands.share },
    { Title: l10n.TEXT_Process, run: commands.process },
  ];
  // For a row at 100 that is 300 wide, x is 100 + 300 - 12 = 388, just inside the row's right
  // edge.
  const x = row.GetLeftPositionRelativeToScreen() + row.GetWidth() + OFFSET.x;
  const y = row.GetTopPositionRelativeToScreen() + OFFSET.y;
  return showMenu(entries, [x, y], PresentForContextPosition.Right, (index) => entries[index].run());
}
