import type { Message } from '../../core/bridge/Message';
import { untypedMessageType } from '../../core/bridge/messageTypes';
import { PresentForContextPosition } from '../../core/enums';
import { LOGW } from '../../core/log';
import { Utils } from '../../core/Utils';
import type { View } from '../../views/View';
import { ContextMenu, type ContextMenuItem } from './ContextMenu';

/** An item that sends its own message to the host when it is picked. */
interface CommandItem extends ContextMenuItem {
  MessageName: string;
  MessageParameter?: unknown;
}

/** What the host asks for: a menu at a point of a control. */
interface ContextMenuRequest {
  Items?: CommandItem[];
  ControlId: string;
  Position: { x: number; y: number };
}

const ARROW_HEIGHT = 8;

/** Opens context menus at the host's request, over the controls that are registered here. */
export class ContextMenuManager {
  private static s_instance: ContextMenuManager | null = null;

  private m_contextMenuControls = new Map<string, View>();
  /** Bound, so that it can be registered as a message handler. */
  m_onShowContextMenuHandler = (message: Message): boolean => this.OnShowContextMenu(message);

  static GetInstance(): ContextMenuManager {
    ContextMenuManager.s_instance ??= new ContextMenuManager();
    return ContextMenuManager.s_instance;
  }

  /** Replaces any view that was registered under the same id. */
  RegisterViewForContextMenu(id: string, view: View): void {
    this.m_contextMenuControls.set(id, view);
  }

  UnregisterView(id: string): void {
    this.m_contextMenuControls.delete(id);
  }

  /** Returns whether a menu was shown: false when there are no items or the control doesn't exist. */
  private OnShowContextMenu(message: Message): boolean {
    const { Items: items = [], ControlId, Position } = message.GetData() as ContextMenuRequest;
    const control = this.m_contextMenuControls.get(ControlId);
    if (!control || control.__destroyed || items.length === 0) return false;
    const menu = createCommandMenu(items);
    const x = control.GetLeftPosition() + Position.x;
    const y = control.GetTopPosition() + Position.y;
    const hasRoomBelow = y + menu.GetHeight() + ARROW_HEIGHT <= control.GetBottomPosition();
    menu.ShowAt(x, y, hasRoomBelow ? PresentForContextPosition.Bottom : PresentForContextPosition.Top);
    return true;
  }
}

function createCommandMenu(items: CommandItem[]): ContextMenu {
  const menu = new ContextMenu(items);
  menu.SetChoicePickedFunction((index) => {
    const { MessageName, MessageParameter } = items[index];
    Utils.RequestApplicationQuery(untypedMessageType(MessageName), MessageParameter, null, () =>
      LOGW(`${MessageName} failed`),
    );
    menu.Dismiss();
  });
  return menu;
}
