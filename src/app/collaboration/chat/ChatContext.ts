import type { Lifetime } from '../../../pyxclientfx/core/lifetime/Lifetime';
import type { IconToolButton } from '../../kit/buttons/IconToolButton';
import type { CollaborationUser } from '../messages';
import type { ChatList } from './ChatList';

/** What the shared view and the file transfer use of the chat widget. */
export interface ChatContext {
  readonly Lifetime: Lifetime;
  /** The peer. */
  readonly selectedUser: CollaborationUser | null;
  readonly msgListView: ChatList;
  readonly syncViewButton: IconToolButton;
  /** Disabled while a transfer is under way. */
  readonly attachmentsButton: IconToolButton;
  AddNewMessage(text: string): void;
}
