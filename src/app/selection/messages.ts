/** An element's id as the host gives it. Scripts pass it back unchanged. */
export type ElementId = string | number;

declare module '../../pyxclientfx/core/bridge/messageTypes' {
  interface Requests {
    /** Replaces the selection. With `ignoreOnSelectionChanged`, the host does not announce the change. */
    'Tessivane.METHOD.SelectElements': {
      request: { elementIds: ElementId[]; ignoreOnSelectionChanged?: boolean; zoomToSelection?: boolean };
      reply: unknown;
    };
  }

  interface Events {
    'Tessivane.Message.SelectionChanged': { elementIds: ElementId[] };
    'Tessivane.Message.SelectionCount': { selectionCount: number };
    'Tessivane.Message.UniqueElementSelected': {
      uniqueSelectedElementId: ElementId | null;
      multipleElementsSelected: boolean;
    };
  }
}
