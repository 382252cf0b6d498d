import type { ActionButton } from '../../../pyxclientfx/controls/buttons/ActionButton';
import type { PressedHandler } from '../../../pyxclientfx/controls/buttons/Button';
import { PresentForContextPosition } from '../../../pyxclientfx/core/enums';
import { ResourcePath } from '../../../pyxclientfx/images/paths/ResourcePath';
import { LayoutScheme } from '../../../pyxclientfx/theming/LayoutScheme';
import type { View } from '../../../pyxclientfx/views/View';
import { showMenu } from '../../kit/lists/rowMenu';
import { createActionButton } from '../components/parts';

export interface MenuEntry {
  title: string;
  /** A file among the icons of the groups. */
  icon?: string;
  pick(): void;
}

/** Screen positions allow for scrolling, so this also serves the buttons of rows. */
export function showMenuBelow(button: View, entries: readonly MenuEntry[]): void {
  const items = entries.map(({ title, icon }) => ({
    Title: title,
    Icon: icon ? new ResourcePath(iconPath(icon)) : null,
  }));
  const x = button.GetLeftPositionRelativeToScreen() + button.GetWidth() / 2;
  const y = button.GetTopPositionRelativeToScreen() + button.GetHeight();
  showMenu(items, [x, y], PresentForContextPosition.Bottom, (index) => entries[index].pick());
}

/** Creates a narrow button that is aligned to the right end of a row. */
export function createRowButton(row: View, icon: string, tooltip: string, onPressed: PressedHandler): ActionButton {
  const { ActionButtonSize, SmallMargin } = LayoutScheme.Current;
  const button = createActionButton(onPressed, iconPath(icon), tooltip);
  button.SetWidth(ActionButtonSize / 2);
  button.AlignRightToRight(row, SmallMargin);
  return button;
}

export function iconPath(icon: string): string {
  return `userdefinedgroups/${icon}`;
}
