/*
 * Connects the presentation layer to the rest of the framework in two ways. It gives the facade's
 * factory the functions that build the connection and selection managers, and it publishes the
 * layer's classes and constants under `presentation` in the `ui` namespace. The type declarations
 * make the facade's manager interfaces match the classes that those functions create. Loading the
 * module only defines all this; the wiring takes place when the install function is called.
 */
import { presentationFactory } from '../core/facade/PyxClientFx';
import { publish, ui } from '../core/publishing/namespaces';
import { ConnectionEventType, ConnectionManager } from './ConnectionManager';
import { ContentDataProvider } from './content/ContentDataProvider';
import { Content } from './contentModel/Content';
import { ContentDescriptor, ContentDisplayType, ContentFlags } from './contentModel/ContentDescriptor';
import { ContentField } from './contentModel/ContentField';
import { ContentFieldCategory } from './contentModel/ContentFieldCategory';
import { ContentFieldProperty } from './contentModel/ContentFieldProperty';
import { ContentSetItem } from './contentModel/ContentSetItem';
import { QxPropertyInfo } from './contentModel/QxPropertyInfo';
import { RelatedClassInfo } from './contentModel/RelatedClassInfo';
import { GraphNodeView } from './graph/GraphNodeView';
import { GraphView } from './graph/GraphView';
import { GraphViewEdge } from './graph/graphLayouts';
import { DefaultQxImageProvider } from './images/DefaultQxImageProvider';
import { NavNodeType } from './keys/NavNodeKey';
import { NavNodeKeySet } from './keys/NavNodeKeySet';
import { NavNodeKeysHelper } from './keys/NavNodeKeysHelper';
import { QxInstanceKey } from './keys/QxInstanceKey';
import { PresentationMessages } from './messages';
import { PresentationManager } from './PresentationManager';
import { PropertyPane } from './pane/PropertyPane';
import { PropertyPaneDataProvider } from './pane/PropertyPaneDataProvider';
import { RulesDrivenPresentationMessages, UserSettingType } from './rules/messages';
import { RulesDrivenBreadcrumbDetailView } from './rules/RulesDrivenBreadcrumbDetailView';
import { RulesDrivenPresentationManager, RuleTargetTree } from './rules/RulesDrivenPresentationManager';
import { RulesDrivenPropertyPane } from './rules/RulesDrivenPropertyPane';
import { RulesDrivenPropertyPaneDataProvider } from './rules/RulesDrivenPropertyPaneDataProvider';
import { RulesDrivenTableView } from './rules/RulesDrivenTableView';
import { RulesDrivenTableViewDataProvider } from './rules/RulesDrivenTableViewDataProvider';
import { RulesDrivenTableViewSelectionHandler } from './rules/RulesDrivenTableViewSelectionHandler';
import { RulesDrivenTreeDataProvider } from './rules/RulesDrivenTreeDataProvider';
import { RulesDrivenTreeSelectionHandler } from './rules/RulesDrivenTreeSelectionHandler';
import { RulesDrivenTreeView } from './rules/RulesDrivenTreeView';
import { RangeSelectionHandler } from './selection/RangeSelectionHandler';
import { SelectionChangeType } from './selection/SelectionChangeEvent';
import { SelectionHandler } from './selection/SelectionHandler';
import { SelectionInfo } from './selection/SelectionInfo';
import { SelectionManager } from './selection/SelectionManager';
import { TableView } from './table/TableView';
import { TableViewDataProvider } from './table/TableViewDataProvider';
import { TableViewSelectionHandler } from './table/TableViewSelectionHandler';
import { BreadcrumbDetailView } from './tree/BreadcrumbDetailView';
import { DisplayListNodesLookup } from './tree/DisplayListNodesLookup';
import { TreeDataProvider } from './tree/TreeDataProvider';
import { TreeSelectionHandler } from './tree/TreeSelectionHandler';
import { ScrollIntoViewDef, TreeView } from './tree/TreeView';

/**
 * Merges into the interfaces that the facade module declares, so the path must lead to the same
 * module as the import of `presentationFactory`. This affects types only and leaves nothing at run
 * time.
 */
declare module '../core/facade/PyxClientFx' {
  // The body is empty because the members come from the class: a public method added to
  // `ConnectionManager` appears in the facade's type without a change here.
  interface IConnectionManager extends ConnectionManager {}
  interface ISelectionManager extends SelectionManager {}
}

/**
 * Must run before anything calls the two factory functions or looks up a published name, since
 * neither is set up by the import alone.
 */
export function installPresentation(): void {
  // Stores a function and creates no manager yet. Each call builds a new one, so keeping a single
  // instance is up to the caller.
  presentationFactory.createConnections = (messages) => new ConnectionManager(messages);
  // The selection manager gets its connections as an argument and does not create them, so the
  // caller needs a connection manager first and both managers can share it.
  presentationFactory.createSelection = (messages, connections) => new SelectionManager(messages, connections);
  // The shorthand entries take their published names from the imports, so renaming an import here
  // also renames what scripts find under `presentation`. Only things that exist at run time can be
  // listed: an interface such as `IImageProvider` has no value to publish. A new class of this
  // layer stays out of the namespace until it is both imported and added to this list.
  publish(ui, {
    presentation: {
      BreadcrumbDetailView,
      ConnectionEventType,
      ConnectionManager,
      Content,
      ContentDataProvider,
      ContentDescriptor,
      ContentDisplayType,
      ContentField,
      ContentFieldCategory,
      ContentFieldProperty,
      ContentFlags,
      ContentSetItem,
      DefaultQxImageProvider,
      DisplayListNodesLookup,
      GraphNodeView,
      GraphView,
      GraphViewEdge,
      NavNodeKeySet,
      NavNodeKeysHelper,
      NavNodeType,
      PresentationManager,
      PresentationMessages,
      PropertyPane,
      PropertyPaneDataProvider,
      QxInstanceKey,
      QxPropertyInfo,
      RangeSelectionHandler,
      RelatedClassInfo,
      RuleTargetTree,
      RulesDrivenBreadcrumbDetailView,
      RulesDrivenPresentationManager,
      RulesDrivenPresentationMessages,
      RulesDrivenPropertyPane,
      RulesDrivenPropertyPaneDataProvider,
      RulesDrivenTableView,
      RulesDrivenTableViewDataProvider,
      RulesDrivenTableViewSelectionHandler,
      RulesDrivenTreeDataProvider,
      RulesDrivenTreeSelectionHandler,
      RulesDrivenTreeView,
      ScrollIntoViewDef,
      SelectionChangeType,
      SelectionHandler,
      SelectionInfo,
      SelectionManager,
      TableView,
      TableViewDataProvider,
      TableViewSelectionHandler,
      TreeDataProvider,
      TreeSelectionHandler,
      TreeView,
      UserSettingType,
    },
  });
}
