import type { QxId } from '../keys/QxInstanceKey';

/** The messages between a graph and the class tree of a schema editor. A path lists node ids from the root down. */
export const SchemaEditorMessages = {
  SelectPathInGraphView: 'QxSchemaEditor.Messages.SelectPathInGraphView',
  SetTreeStyle: 'QxSchemaEditor.Messages.SetTreeStyle',
  SelectPathInClassTreeView: 'QxSchemaEditor.Messages.SelectPathInClassTreeView',
} as const;

export const TreeStyle = { ParentCentered: 'ParentCentered', OverallCentered: 'OverallCentered' } as const;

declare module '../../core/bridge/messageTypes' {
  interface Events {
    [SchemaEditorMessages.SelectPathInGraphView]: QxId[];
    /** A `TreeStyle`. Any other text keeps the last layout. */
    [SchemaEditorMessages.SetTreeStyle]: string;
    [SchemaEditorMessages.SelectPathInClassTreeView]: QxId[];
  }
}
