import { publish } from '../../pyxclientfx/core/publishing/namespaces';
import { Tessivane } from '../kit/Tessivane';
import { SavedViewsUi } from './SavedViewsUi';

export function installSavedViews(): void {
  publish(Tessivane, { SavedViewsUi });
}
