/*
 * Hands the look of the clash views and their reusable controls to `publish` in one call, together
 * with the `ClashDetection` namespace. Loading the module publishes nothing; that waits until the
 * function is called.
 */
import { ContextMenuConfiguration } from '../../app/kit/ContextMenuConfiguration';
import { UiTheme } from '../../app/kit/theme/UiTheme';
import { publish } from '../../pyxclientfx/core/publishing/namespaces';
import { GridListSelectionType } from '../../yarrowui/core/enums';
import { ClashDetection } from '../core/namespaces';
import { ClashDetectionBasicTextButton } from './ClashDetectionBasicTextButton';
import { ClashDetectionIconButton } from './ClashDetectionIconButton';
import { ClashDetectionIconToolButton } from './ClashDetectionIconToolButton';
import { ClashDetectionTextToolButton } from './ClashDetectionTextToolButton';
import { ClashDetectionToolbar } from './ClashDetectionToolbar';
import { ClashDetectionDialog } from './dialogs/ClashDetectionDialog';
import { Icons } from './Icons';
import { LayoutScheme } from './LayoutScheme';
import { Theme } from './Theme';
import * as viewSettings from './viewSettings';

export function installClashKit(): void {
  // The shorthand keys are the names handed over, so renaming an import changes a published name.
  // `viewSettings` is a whole module, so an export added there is passed on without a change here.
  publish(
    ClashDetection,
    { UiTheme, Theme, LayoutScheme, ContextMenuConfiguration, Enums: { GridListSelectionType }, Icons },
    viewSettings,
    { ClashDetectionToolbar, ClashDetectionDialog, ClashDetectionBasicTextButton },
    { ClashDetectionIconButton, ClashDetectionIconToolButton, ClashDetectionTextToolButton },
  );
}
