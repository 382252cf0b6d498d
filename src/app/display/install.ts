/*
 * Makes the display features reachable for the rest of the program, in one call at startup. It
 * publishes the classes on the `Tessivane` namespace, loads the text tables, creates the legend's
 * long-lived listener and data, and registers the constructors by which controls, status fields
 * and view groups are made from their names.
 */
import { getManager } from '../../pyxclientfx/configurableui/getManager';
import { publish } from '../../pyxclientfx/core/publishing/namespaces';
import { ContainerView } from '../../pyxclientfx/views/ContainerView';
import { ViewGroup } from '../../pyxclientfx/views/ViewGroup';
import { Tessivane } from '../kit/Tessivane';
import { TessivaneUi } from '../shell/TessivaneUi';
import { HideIsolateAppearanceSettingsViewGroup } from './appearance/HideIsolateAppearanceSettingsViewGroup';
import { CategoriesAndModelsListViewItem } from './categories/CategoriesAndModelsListViewItem';
import { CategoriesAndModelsWidget } from './categories/CategoriesAndModelsWidget';
import { ClipFrontDialog } from './frontclip/ClipFrontDialog';
import { ClipFrontField } from './frontclip/ClipFrontField';
import { DisplayItem, HiddenObjects, IsolatedObjects } from './legend/DisplayItem';
import { DisplayObjectClone } from './legend/DisplayObjectClone';
import { DisplayObjectListener } from './legend/DisplayObjectListener';
import { DisplayObjectsPane } from './legend/DisplayObjectsPane';
import { ItemContainerView } from './legend/ItemContainerView';
import { ItemDisplayLegendField } from './legend/ItemDisplayLegendField';
import { appearanceStrings, categoryStrings, frontClipStrings, legendStrings } from './strings';

export function installDisplay(): void {
  // The shorthand properties turn class names into published names, so renaming a class here also
  // renames what other code looks up.
  publish(Tessivane, {
    CategoriesAndModelsListViewItem,
    CategoriesAndModelsWidget,
    ClipFrontDialog,
    ClipFrontField,
    DisplayItem,
    DisplayObjectClone,
    DisplayObjectListener,
    DisplayObjectsPane,
    DisplayObjectsUi: legendStrings.Texts,
    HiddenObjects,
    HideIsolateAppearanceSettingsViewGroup,
    IsolatedObjects,
    ItemContainerView,
    ItemDisplayLegendField,
  });
  for (const table of [legendStrings, appearanceStrings, frontClipStrings, categoryStrings]) table.Load();

  // The listener can precede the clone because its handlers look the clone up at each message, not
  // now.
  TessivaneUi.DisplayObjectListener = new DisplayObjectListener();
  TessivaneUi.DisplayObjectClone = new DisplayObjectClone();

  getManager().RegisterControl('CategoriesAndModelsWidget', CategoriesAndModelsWidget);
  // `Name` is the static string of the class, which for `ClipFrontField` is 'ClipFront', the same
  // one that its `GetName` returns.
  for (const field of [ItemDisplayLegendField, ClipFrontField])
    ContainerView.RegisterContainerViewConstructor(field, field.Name);
  ViewGroup.RegisterViewGroupConstructor(
    HideIsolateAppearanceSettingsViewGroup,
    HideIsolateAppearanceSettingsViewGroup.Name,
  );
}
