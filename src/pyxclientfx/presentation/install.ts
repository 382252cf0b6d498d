import { presentationFactory } from '../core/bridge/PyxClientFx';
import { publish, ui } from '../core/publishing/namespaces';
import { ConnectionEventType, ConnectionManager } from './ConnectionManager';
import { NavNodeType } from './keys/NavNodeKey';
import { NavNodeKeySet } from './keys/NavNodeKeySet';
import { NavNodeKeysHelper } from './keys/NavNodeKeysHelper';
import { QxInstanceKey } from './keys/QxInstanceKey';
import { RangeSelectionHandler } from './selection/RangeSelectionHandler';
import { SelectionChangeType } from './selection/SelectionChangeEvent';
import { SelectionHandler } from './selection/SelectionHandler';
import { SelectionManager } from './selection/SelectionManager';

declare module '../core/bridge/PyxClientFx' {
  interface IConnectionManager extends ConnectionManager {}
  interface ISelectionManager extends SelectionManager {}
}

export function installPresentation(): void {
  presentationFactory.createConnections = (messages) => new ConnectionManager(messages);
  presentationFactory.createSelection = (messages, connections) => new SelectionManager(messages, connections);
  publish(ui, {
    presentation: {
      ConnectionEventType,
      ConnectionManager,
      NavNodeKeySet,
      NavNodeKeysHelper,
      NavNodeType,
      QxInstanceKey,
      RangeSelectionHandler,
      SelectionChangeType,
      SelectionHandler,
      SelectionManager,
    },
  });
}
