/*
 * Makes the toolbar classes and enums reachable from outside their modules. A single call loads
 * the toolbar strings, fills a slot in the stage overlay table and publishes the listed names on
 * the `ui` namespace. Importing this module does none of that by itself; the work happens when
 * installToolbars runs.
 */
import { stageOverlayClasses } from '../configurableui/stages/StageOverlays';
import { publish, ui } from '../core/publishing/namespaces';
import { AbstractToolbarButtonControl } from './buttons/AbstractToolbarButtonControl';
import { ToolbarButtonWithLabelStyle } from './buttons/ToolbarButtonWithLabelStyle';
import { ToolbarButtonWithoutLabelStyle } from './buttons/ToolbarButtonWithoutLabelStyle';
import { ToolbarCorner, ToolbarDirection, ToolbarItemType, ToolbarViewPosition } from './enums';
import { ToolbarHistoryManager } from './history/ToolbarHistoryManager';
import { SimpleToolbarDataProvider } from './items/SimpleToolbarDataProvider';
import { ToolbarButtonItem } from './items/ToolbarButtonItem';
import { ToolbarCommandItem } from './items/ToolbarCommandItem';
import { ToolbarFunctionalItem } from './items/ToolbarFunctionalItem';
import { ToolbarGroupItem } from './items/ToolbarGroupItem';
import { ToolbarItem } from './items/ToolbarItem';
import { ToolbarItemsFactory } from './items/ToolbarItemsFactory';
import { ToolbarToggleItem } from './items/ToolbarToggleItem';
import { ContextualToolbar } from './rightpress/ContextualToolbar';
import { ContextualToolbarManager } from './rightpress/ContextualToolbarManager';
import { RightPressToolbar } from './rightpress/RightPressToolbar';
import { toolbarStrings } from './strings';
import { Toolbar } from './Toolbar';
import { ToolbarGroupPanel } from './ToolbarGroupPanel';

export function installToolbars(): void {
  toolbarStrings.Load();
  // The overlay table receives the class by assignment at run time, so this must happen before
  // anything creates a RightPressToolbar through that table.
  stageOverlayClasses.RightPressToolbar = RightPressToolbar;
  // The shorthand keys make each local identifier the published name as well, so renaming a class
  // or enum here also renames it for users of `ui`. The enums are in the list because callers need
  // their values at run time. A new toolbar class stays unreachable through the namespace until it
  // is added both to the imports and to this list.
  publish(ui, {
    AbstractToolbarButtonControl,
    ContextualToolbar,
    ContextualToolbarManager,
    RightPressToolbar,
    SimpleToolbarDataProvider,
    Toolbar,
    ToolbarButtonItem,
    ToolbarButtonWithLabelStyle,
    ToolbarButtonWithoutLabelStyle,
    ToolbarCommandItem,
    ToolbarCorner,
    ToolbarDirection,
    ToolbarFunctionalItem,
    ToolbarGroupItem,
    ToolbarGroupPanel,
    ToolbarHistoryManager,
    ToolbarItem,
    ToolbarItemType,
    ToolbarItemsFactory,
    ToolbarToggleItem,
    ToolbarViewPosition,
  });
}
