import { publish } from '../../../pyxclientfx/core/publishing/namespaces';
import { PyxClientFxUiDrawer } from '../../../yarrowui/drawers/PyxClientFxUiDrawer';
import { Tessivane } from '../../kit/Tessivane';
import { AddXMPPUsersView } from './AddXMPPUsersView';
import { ChatView } from './ChatView';
import { CollaborationDialog } from './CollaborationDialog';
import { CollaborationSidePane } from './CollaborationSidePane';
import { FileTransferView } from './FileTransferView';
import { SyncView } from './SyncView';
import { isCollaborationEnabled } from './shared';
import { TessivaneUsersPane } from './TessivaneUsersPane';

/**
 * Installs the older generation of the screens, which lives in drawers. The app never does so itself: this generation
 * expects other data under the same message names, so only a host whose service sends that data asks for it.
 */
export function installOlderCollaboration(): void {
  publish(Tessivane, {
    AddXMPPUsersView,
    ChatView,
    CollaborationDialog,
    CollaborationSidePane,
    FileTransferView,
    SyncView,
    TessivaneUsersPane,
  });
  isCollaborationEnabled().Then((isEnabled) => {
    if (isEnabled) PyxClientFxUiDrawer.RegisterDrawerPane('Users', TessivaneUsersPane);
  });
}
