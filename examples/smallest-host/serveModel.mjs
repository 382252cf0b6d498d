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

/** The user has touched an element in the 3D view. The trees follow. */
export function selectInView(messages, element) {
  messages.send('Message.PyxClientFx.Presentation.SelectionChanged', {
    ConnectionId: '',
    Source: 'PyxView',
    IsSubSelection: false,
    ChangeType: REPLACE,
    Keys: [elementKey(element)],
  });
  announceSelection(messages, [element]);
}

function announceSelection(messages, selected) {
  messages.send('Tessivane.Message.SelectionCount', { selectionCount: selected.length });
  messages.send('Tessivane.Message.SelectionChanged', { elementIds: selected.map(({ id }) => id) });
  if (selected.length > 0) messages.send('Tessivane.Method.ElementInfo', describe(selected.at(-1)));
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
