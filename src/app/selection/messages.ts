/** An element's id as the host gives it. Scripts pass it back unchanged. */
export type ElementId = string | number;

/** The properties of an element. The properties pane knows its members. */
export type ElementInfo = Record<string, unknown>;

declare module '../../pyxclientfx/core/bridge/messageTypes' {
  interface Requests {
    /** Replaces the selection. With `ignoreOnSelectionChanged`, the host does not announce the change. */
    'Tessivane.METHOD.SelectElements': {
      request: { elementIds: ElementId[]; ignoreOnSelectionChanged?: boolean; zoomToSelection?: boolean };
      reply: unknown;
    };
  }

  interface Events {
    'Tessivane.Method.ElementInfo': ElementInfo;
    'Tessivane.Message.SelectionChanged': { elementIds: ElementId[] };
    'Tessivane.Message.SelectionCount': { selectionCount: number };
    'Tessivane.Message.UniqueElementSelected': {
      uniqueSelectedElementId: ElementId | null;
      multipleElementsSelected: boolean;
    };
  }
}
