/*
 * Publishes the collaboration classes and texts under the `Tessivane` namespace, registers the
 * chat widget as a control and creates the collaboration manager.
 */
import { getManager } from '../../pyxclientfx/configurableui/getManager';
import type { StringTable } from '../../pyxclientfx/core/facade/StringTable';
import { publish } from '../../pyxclientfx/core/publishing/namespaces';
import { Tessivane } from '../kit/Tessivane';
import { TessivaneUi } from '../shell/TessivaneUi';
import { CollaborationAlertDialogs } from './CollaborationAlertDialogs';
import { CollaborationManager } from './CollaborationManager';
import { ChatMessage } from './chat/ChatMessage';
import { CollaborationChatWidget } from './chat/CollaborationChatWidget';
import { CollaborationDialogUi } from './dialog/CollaborationDialogUi';
import { installOlderCollaboration } from './older/install';
import { collaborationStrings, mainDialogStrings } from './strings';

export function installCollaboration(): void {
  // Both text tables load while this argument is being built, so they are filled before anything
  // is published. `LoadCollabration` is handed over uncalled: the older screens are installed when
  // somebody calls it.
  publish(Tessivane, {
    ChatMessage,
    CollaborationAlertDialogs,
    CollaborationChatWidget,
    CollaborationDialogUi,
    CollaborationManager,
    CollaborationMainDialog: loadTexts(mainDialogStrings),
    CollaborationUi: loadTexts(collaborationStrings),
    LoadCollabration: installOlderCollaboration,
  });
  getManager().RegisterControl('CollaborationChatWidget', CollaborationChatWidget);
  TessivaneUi.CollabManager = new CollaborationManager();
}

/**
 * The names are read after loading and are a snapshot, so keys added to the table later don't
 * appear in them.
 */
function loadTexts(table: StringTable<string>): { l10n: Record<string, string>; names: string[] } {
  table.Load();
  return { l10n: table.Texts, names: Object.keys(table.Texts) };
}
