/*
 * Makes the review's dialogs and manager reachable through the `ClashDetection` namespace and then
 * asks for the manager once.
 */
import { publish } from '../../pyxclientfx/core/publishing/namespaces';
import { ClashDetection } from '../core/namespaces';
import { EnableClashJobCreation } from '../core/reviewLayouts';
import { CreateNewJobDialog } from './CreateNewJobDialog';
import { ProcessClashJobDialog } from './ProcessClashJobDialog';
import { ReviewFrontstageManager } from './ReviewFrontstageManager';

export function installClashReview(): void {
  publish(ClashDetection, { CreateNewJobDialog, ProcessClashJobDialog, ReviewFrontstageManager });
  // Publishes the answer as it is at install time, not the function.
  publish(ClashDetection, { EnableClashJobCreation: EnableClashJobCreation() });
  ReviewFrontstageManager.GetManager();
}
