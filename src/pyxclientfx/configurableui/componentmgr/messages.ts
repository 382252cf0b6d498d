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
