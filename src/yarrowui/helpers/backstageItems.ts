import { getManager } from '../../pyxclientfx/configurableui/getManager';

/** Asks a backstage item to fetch its state again. Does nothing if there is no such item. */
export function updateBackstageItem(id: string): void {
  getManager()
    .Backstage()
    .GetItem(id, (item) => item?.Update());
}
