import { publish } from '../../pyxclientfx/core/publishing/namespaces';
import { AsyncManager } from './AsyncManager';
import { ClashDetectionUi } from './namespaces';
import { resetUtilities, Utilities } from './Utilities';

export function installClashCore(): void {
  resetUtilities();
  publish(ClashDetectionUi, { AsyncManager, Utilities });
}
