/*
 * Answers requests for the app's information, the forms settings and the search templates.
 * Settings and templates lie in collections of their own, are read anew for each request, and are
 * replaced as a whole by each save.
 */
import type { FormsSettings } from '../../src/larkspur/forms/records';
import type { SearchTemplate } from '../../src/larkspur/repositories/records';
import { language } from '../language/language';
import type { LocalCloud } from './LocalCloud';

/** Serves the application's about information, and the settings that the services keep on the device. */
export function serveSettings({ host, channel }: LocalCloud): void {
  channel.serve('QM.AboutHandler.GetInfo', () => ({
    lang: language.code,
    collection: false,
    version: host.appVersion,
    notices: '',
  }));

  const settings = host.storage.collection<FormsSettings>('formsSettings');
  // All settings are one record under a fixed key. Before the first save there is none, and the
  // answer is an empty object.
  channel.serve('QM.WeftlineFormsHandler.Settings.GetSettings', async () => (await settings.get('device')) ?? {});
  channel.serve('QM.WeftlineFormsHandler.Settings.SetSettings', (request) => settings.put('device', request));

  const templates = host.storage.collection<SearchTemplate[]>('repositorySearchTemplates');
  // Each `ItemId` has its own list, which is empty until one is saved.
  channel.serve(
    'QM.SearchHandler.GetAdvancedSearchTemplates',
    async ({ ItemId }) => (await templates.get(ItemId)) ?? [],
  );
  channel.serve('QM.SearchHandler.SaveAdvancedSearchTemplates', ({ ItemId, Templates }) =>
    templates.put(ItemId, Templates),
  );
}
