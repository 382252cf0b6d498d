import { elements } from './pumpStation.mjs';

const PRESENTATION = 'PyxClientFx.Presentation.Messages.';
const REPLACE = 2;

const elementKey = ({ id, group }) => ({ Type: 'QxInstanceNode', QxClassId: group, QxInstanceId: id });

/** Answers what the model browser asks, and tells the scripts what is selected. */
export function serveModel(messages) {
  const groups = [...new Set(elements.map(({ group }) => group))].map((group) => ({
    NodeId: group,
    ParentNodeId: '',
    Key: { Type: 'QxClassGroupingNode', NodeId: group },
    Label: group,
    HasChildren: true,
    ExtendedData: {},
  }));
  const childrenOf = ({ NodeId }) =>
    elements
      .filter(({ group }) => group === NodeId)
      .map((element) => ({
        NodeId: element.id,
        ParentNodeId: element.group,
        Key: elementKey(element),
        Label: element.name,
        HasChildren: false,
        ExtendedData: {},
      }));

  Object.assign(messages.requests, {
    // The saved view, which the scripts apply after they have opened the 3D view, shows at once, with nothing selected.
    'Tessivane.Command.OpenView': () => {
      announceSelection(messages, [], true);
      messages.send('Tessivane.Method.NotifyOnViewUpdated', {});
    },
    // Without trees of its own, the host gets requests for the built-in ones. Here they are all the same.
    'ItemsBrowser.Query.LoadUserItemsGroups': () => null,
    [`${PRESENTATION}GetRootNodesCount`]: () => groups.length,
    [`${PRESENTATION}GetRootNodes`]: () => groups,
    [`${PRESENTATION}GetChildrenCount`]: (request) => childrenOf(request).length,
    [`${PRESENTATION}GetChildren`]: childrenOf,
    // The user has selected something in the tree, which knows it already.
    'Message.PyxClientFx.UISelectionSyncHandler.SelectionChanged': ({ Keys }) => {
      const ids = Keys.map(({ QxInstanceId }) => QxInstanceId);
      announceSelection(
        messages,
        elements.filter(({ id }) => ids.includes(id)),
      );
    },
    'CnM.Message.GetViewedCategories': () => ({ categoryList: [] }),
    'CnM.Message.GetViewedModels': () => ({ modelList: [] }),
    'Tessivane.Query.GetCurrentModelFileName': () => null,
  });
}

/** Selects an element as a touch in the 3D view does. */
export function selectInView(messages, name) {
  announceSelection(
    messages,
    elements.filter((element) => element.name === name),
    true,
  );
}

function announceSelection(messages, selected, isFromView = false) {
  const ids = selected.map(({ id }) => id);
  messages.send('Tessivane.Message.UniqueElementSelected', {
    uniqueSelectedElementId: ids.length === 1 ? ids[0] : null,
    multipleElementsSelected: ids.length > 1,
  });
  if (isFromView) {
    // The trees follow.
    messages.send('Message.PyxClientFx.Presentation.SelectionChanged', {
      ConnectionId: '',
      Source: 'PyxView',
      IsSubSelection: false,
      ChangeType: REPLACE,
      Keys: selected.map(elementKey),
    });
  }
  messages.send('Tessivane.Message.SelectionCount', { selectionCount: ids.length });
  messages.send('Tessivane.Message.SelectionChanged', { elementIds: ids });
  if (ids.length > 0) messages.send('Tessivane.Method.ElementInfo', describe(selected.at(-1)));
}

function describe({ id, name, group, properties }) {
  const section = Object.entries(properties).map(([Name, value]) => ({
    Name,
    DisplayLabel: Name,
    value,
    ClassKey: group,
    PrimitiveType: 'string',
  }));
  return {
    sections: [section],
    sectionLabels: ['General'],
    qxDisplayInfo: { Classes: { [group]: { SchemaName: 'Plant', Name: group, DisplayLabel: group } } },
    primaryClassKey: group,
    primaryInstanceId: id,
    primaryInstanceLabel: name,
    primaryQxClassLabel: group,
  };
}
