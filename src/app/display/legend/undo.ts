/*
 * Turns an undo in the legend into messages to the host, without waiting for a reply. The list
 * decides which message goes out, for one row as for a whole list. Hidden categories and models
 * take a path of their own, a shared helper that switches them back on by id, whereas hidden
 * elements are unhidden.
 */
import { sendWithoutReply } from '../../../pyxclientfx/core/bridge/send';
import { startTool } from '../../../pyxclientfx/core/facade/startTool';
import { type DisplayItem, HiddenObjects, LegendMode } from './DisplayItem';

/** Asks the host to undo what one row stands for. */
export function undoRow(list: LegendMode, row: DisplayItem): void {
  const elements = { elementIds: row.ids ?? [] };
  if (list === LegendMode.Appearance) {
    sendWithoutReply('Tessivane.Command.ClearElementAppearance', elements);
  } else if (list === LegendMode.Isolated) {
    if (row.isGrayed) sendWithoutReply('Tessivane.Method.RemoveGrayout', elements);
    sendWithoutReply('Tessivane.Method.UnisolateElements', elements);
  } else if (row.type === HiddenObjects.Element) {
    sendWithoutReply('Tessivane.Method.UnhideElements', elements);
  } else {
    switchOn([row]);
  }
}

/** Asks the host to undo everything of one kind, also what the list does not know of. */
export function undoList(list: LegendMode, rows: DisplayItem[]): void {
  if (list === LegendMode.Appearance) {
    sendWithoutReply('Tessivane.Command.ClearAllAppearanceOverrides', {});
    return;
  }
  if (list === LegendMode.Hidden) switchOn(rows);
  const id = list === LegendMode.Hidden ? 'ShowHidden' : 'ClearIsolated';
  startTool('TessivaneTools', id);
}

function switchOn(rows: DisplayItem[]): void {
  // One flag covers a whole message, so categories and models travel separately. Category A, model
  // B and category C give a message with A and C, then one with B; a type without ids sends
  // nothing.
  for (const type of [HiddenObjects.Category, HiddenObjects.Model]) {
    const ids = rows.filter((row) => row.type === type).flatMap(({ id }) => id ?? []);
    const categories = type === HiddenObjects.Category;
    if (ids.length > 0) sendWithoutReply('CnM.Message.ChangeItemsDisplay', { categories, onOff: true, ids });
  }
}
