import { publish } from '../../pyxclientfx/core/publishing/namespaces';
import { Tessivane } from '../kit/Tessivane';
import { TessivaneUi } from '../shell/TessivaneUi';
import { SelectionSetManager } from './SelectionSetManager';

export function installSelectionSet(): void {
  TessivaneUi.SelectionSetManager = new SelectionSetManager();
  publish(Tessivane, { SelectionSetManager });
}
