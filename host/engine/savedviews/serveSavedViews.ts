import { alertOnFailure } from '../../bridge/alertOnFailure';
import { SavedViews, type SavedViewsHost } from './SavedViews';
import { savedViewTexts } from './strings';

/** Serves the requests that list, apply and change the saved views. */
export function serveSavedViews(host: SavedViewsHost): void {
  const { bridge, engine, viewing } = host;
  const views = new SavedViews(host);
  viewing.viewports.applySavedView = (id, view, cameraOnly) => views.apply(id, view, cameraOnly);
  // On this message the scripts turn off the front clip and the section, even those of the view that the index page has
  // just applied. The first turn of the clock lets them handle the message, and the second lets their requests arrive.
  bridge.onUi('Tessivane.FrontStage.Message.ModelOpened', () =>
    bridge.clock.schedule(0, () => bridge.clock.schedule(0, () => views.restoreCuts())),
  );

  const announceList = () => bridge.send('Views.Message.OnSyncOccurred', {});
  engine.onOpen(() =>
    host.models.records.onRefreshed('view', () => {
      void views.dropLostNames();
      announceList();
    }),
  );

  async function change(work: Promise<void>, failure: string): Promise<void> {
    await alertOnFailure(bridge, failure, work);
    announceList();
  }

  bridge.onWork('Views.Query.RefreshViews', async () => {
    const data = await views.list();
    return { data, sample: engine.source?.isSample ?? false, haveUserViews: data.some(({ userView }) => userView) };
  });
  bridge.onWork('Views.Query.CreateView', ({ name, guid }) =>
    change(views.save(name, guid), savedViewTexts.viewWasNotSaved),
  );
  bridge.onWork('Views.Query.DeleteView', ({ viewInfo }) =>
    change(views.delete(viewInfo.guid), savedViewTexts.viewWasNotDeleted),
  );
  bridge.onWork('Views.Query.ShareView', ({ viewInfo }) =>
    change(views.setShared(viewInfo.guid, !viewInfo.isShared), savedViewTexts.sharingWasNotChanged),
  );
}
