import { model, savedView } from './pumpStation.mjs';

const QUICK_START_GUIDE = 611;

/** Answers what the app asks on its way from the start to the open model. */
export function serveStart({ actions, requests, operations }) {
  const sharedValues = { VantrelWeftline_SignedIn: true };

  // The scripts have English texts for whatever is missing here.
  actions.getLocalizedStringsRequest = () => ({});
  actions.handleAbstractUiStateRequest = ({ requestId, arg: { key, value, defaultValue } }) => {
    if (requestId === 'SetValue') sharedValues[key] = value;
    return { value: sharedValues[key] ?? defaultValue ?? null };
  };
  operations['QM.ProjectHandler.GetActiveProject'] = () => ({ Id: 'P1', $RemoteId: 'plant-1', Name: 'My plant' });
  Object.assign(requests, {
    'PyxClientFx.Message.LocalState.GetValue': ({ key }) => (key === 'QSG.LastShownVersion' ? QUICK_START_GUIDE : null),
    'Tessivane.Query.GetActiveLanguageCode': () => ({ languageCode: 'en' }),

    'Tessivane.Query.GetModels': () => ({ models: [model] }),
    'Tessivane.Query.GetFavorites': () => ({ favorites: [] }),
    'Tessivane.Query.GetRecentFolders': () => ({ folderPaths: [] }),
    'KelvraCache.Query.OpenProject': () => ({ fileInfo: { projectInfoDir: model.cachePath } }),
    'Views.Query.RefreshViews': () => ({ data: [savedView], sample: false, haveUserViews: false }),
    'Tessivane.Method.GetEmbeddedFileList': () => ({ fileList: [] }),
  });

  // This host has nothing to do for these, but their senders want to know that they have arrived.
  for (const type of [
    'Tessivane.Method.SetWeftlineProjectId',
    'ClashIssues.Message.SetScope',
    'Tessivane.Message.AddRecent',
    'Yarrow.Message.TrackFeature',
    'PyxComparer.Message.AddToolToFrontStage',
    'PyxClientFx.Message.StartTool',
  ]) {
    requests[type] = () => null;
  }
}
