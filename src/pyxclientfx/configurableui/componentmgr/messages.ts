/*
 * Names the messages between the parameter editor and the host, and adds their data types to the
 * bridge's interfaces. The pane waits for replies to the three queries, whose types are given; it
 * sends the choices and edits without waiting, so their replies stay unknown.
 */
import type { ComponentDef } from './ComponentDef';
import type { ParameterSet } from './TsComponentParameter';

// The editor's messages to the host's component manager.

export const MESSAGE_ComponentMgr_QueryComponents = 'PyxClientFx.Message.ComponentMgr.QueryComponents';
export const MESSAGE_ComponentMgr_QueryVariationNames = 'PyxClientFx.Message.ComponentMgr.QueryVariationNames';
export const MESSAGE_ComponentMgr_QueryParameters = 'PyxClientFx.Message.ComponentMgr.QueryParameters';
export const MESSAGE_ComponentMgr_ParametersEditor_OnComponentChosen =
  'PyxClientFx.Message.ComponentMgr.ParametersEditor.OnComponentChosen';
export const MESSAGE_ComponentMgr_ParametersEditor_OnVariationNameChoosen =
  'PyxClientFx.Message.ComponentMgr.ParametersEditor.OnVariationNameChosen';
export const MESSAGE_ComponentMgr_ParametersEditor_OnChange =
  'PyxClientFx.Message.ComponentMgr.ParametersEditor.OnChange';
export const MESSAGE_ComponentMgr_ParametersEditor_Show = 'PyxClientFx.Message.ComponentMgr.ParametersEditor.Show';

/**
 * For a component without variations the pane sends an empty variationName, not null.
 */
interface VariationChoice {
  component: ComponentDef | null;
  variationName: string | null;
}

/**
 * Merges into the bridge's own interfaces, keyed by the constants above, so a request's data and
 * reply are checked against its message.
 */
declare module '../../core/bridge/messageTypes' {
  interface Requests {
    [MESSAGE_ComponentMgr_QueryComponents]: { request: null; reply: ComponentDef[] };
    /**
     * Takes just the component's name, unlike the parameter query, which takes the whole
     * component.
     */
    [MESSAGE_ComponentMgr_QueryVariationNames]: { request: { component: string | undefined }; reply: string[] };
    [MESSAGE_ComponentMgr_QueryParameters]: { request: VariationChoice; reply: ParameterSet };
    [MESSAGE_ComponentMgr_ParametersEditor_OnComponentChosen]: { request: ComponentDef | null; reply: unknown };
    [MESSAGE_ComponentMgr_ParametersEditor_OnVariationNameChoosen]: { request: VariationChoice; reply: unknown };
    [MESSAGE_ComponentMgr_ParametersEditor_OnChange]: {
      request: VariationChoice & { parameters: ParameterSet };
      reply: unknown;
    };
  }

  interface Events {
    [MESSAGE_ComponentMgr_ParametersEditor_Show]: unknown;
  }
}
