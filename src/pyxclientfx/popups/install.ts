/*
 * Connects popups to the Android back button and publishes the popup and menu classes in the `ui`
 * namespace. With `closesOnly`, the listener only tries to close the topmost view. Otherwise a
 * busy screen answers true at once, and a popup is dismissed only if no drop-down has used the
 * same press; the order of these checks matters, because the last one changes the screen.
 */
import { DropDownControl } from '../controls/dropdown/DropDownControl';
import { UiContext } from '../core/contexts/UiContext';
import { publish, ui } from '../core/publishing/namespaces';
import { closeTopmostView, isScreenBusy } from '../views/helpers/closableViews';
import { AlertDialog } from './AlertDialog';
import { DialogContainerView } from './DialogContainerView';
import { DraggableDialogTitleContainer } from './DraggableDialogTitleContainer';
import { ContextMenu } from './menus/ContextMenu';
import { ContextMenuContentView } from './menus/ContextMenuContentView';
import { ContextMenuManager } from './menus/ContextMenuManager';
import { MenuMark } from './menus/MenuMark';
import { SplitButton } from './menus/SplitButton';
import { Dialog } from './native/Dialog';
import { VaPortableUiDialog } from './native/VaPortableUiDialog';
import { dismissTopmostPopup } from './openPopups';
import { PopupContainerView } from './PopupContainerView';
import { ResizeControl } from './ResizeControl';
import { TruncatedTextView } from './truncated/TruncatedTextView';

/**
 * Without a context the listener is skipped, but the classes are still published.
 */
export function installPopups(): void {
  // Registered before any screen's listener, so that no screen takes the back button and leaves a popup behind.
  UiContext.GetContext()?.RegisterBackButtonPressedAndroidMessageListener((closesOnly) =>
    closesOnly ? closeTopmostView() : isScreenBusy() || (!DropDownControl._HasUsedBackPress() && dismissTopmostPopup()),
  );
  // The shorthand properties make each imported name the published name, so renaming an import
  // here changes what scripts see.
  publish(ui, {
    AlertDialog,
    ContextMenu,
    ContextMenuContentView,
    ContextMenuManager,
    Dialog,
    DialogContainerView,
    DraggableDialogTitleContainer,
    MenuMark,
    PopupContainerView,
    ResizeControl,
    SplitButton,
    TruncatedTextView,
    VaPortableUiDialog,
  });
}
