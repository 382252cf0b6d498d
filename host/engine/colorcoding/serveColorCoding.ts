/*
 * Connects the messages of the user interface with the list of visualizations, the colouring of
 * the scene and the choice of colours. The first request that needs them creates a session with
 * the list and the colouring, which later requests share until the model's cleanup drops it.
 * Creating, deleting and sharing take one common path that reports a failure and then sends the
 * headers. Distinct values and colours are computed without a session.
 */
import { alertOnFailure } from '../../bridge/alertOnFailure';
import type { Bridge } from '../../bridge/Bridge';
import type { ModelNews } from '../cache/ModelNews';
import type { Engine } from '../Engine';
import type { UserRecords } from '../model/UserRecords';
import { propertyLengthUnit, type SettingsStore } from '../settings/appSettings';
import type { Viewing } from '../Viewing';
import { Coloring } from './Coloring';
import { distinctColors } from './distinctColors';
import { distinctValues } from './distinctValues';
import { scaleColors } from './scaleColors';
import { colorCodingTexts } from './strings';
import { Visualizations } from './Visualizations';

/** The parts of the host that the colour coding works with. */
interface ColorCodingHost {
  readonly bridge: Bridge;
  readonly engine: Engine;
  readonly viewing: Viewing;
  readonly stores: SettingsStore & { readonly abstractState: Record<string, unknown> };
  readonly models: { readonly records: UserRecords };
  readonly news: ModelNews;
}

/** What lasts as long as one model is open. */
interface Session {
  list: Visualizations;
  coloring: Coloring;
}

/** Serves the requests that list, change and show the visualizations of the open model. */
export function serveColorCoding({ bridge, engine, viewing, stores, models, news }: ColorCodingHost): void {
  let session: Session | null = null;
  engine.onOpen(() => {
    const unsubscribe = models.records.onRefreshed('visualization', async (reason) => {
      if (!session) return;
      const { coloring } = session;
      // Both are read before sendHeaders, which may clear the colouring. Only the comparison of
      // before and after shows that the active visualization has just vanished, and its name is
      // still needed for the news.
      const { activeId, activeName } = coloring;
      await sendHeaders(session, activeId);
      if (activeId && !coloring.activeId && reason === 'otherTab') news.takenAway.emit(activeName);
    });
    // Unsubscribing comes first, so no further refresh arrives for a session that is ending. With
    // the variable back at null, the next request builds a session for the model that is open by
    // then.
    return () => {
      unsubscribe();
      session?.coloring.clear();
      session = null;
    };
  });
  // Each view opens in the model's own colours, also when the widget is new and knows of no active visualization.
  bridge.onUi('Tessivane.FrontStage.Message.ModelOpened', () => session?.coloring.clear());

  function requireSession(): Session {
    session ??= {
      list: new Visualizations(engine.requireModel(), engine.requireSrcPath(), models.records),
      coloring: new Coloring(viewing.requireScene(), reportProgress),
    };
    return session;
  }

  function reportProgress(percentage: number): Promise<void> {
    bridge.send('DataViz.Message.SetProgress', percentage);
    // A caller that awaits this gives other work a turn between two steps of progress.
    return bridge.clock.nextTurn();
  }

  /** The scripts activate the visualization that `active` names. */
  async function sendHeaders(of: Session, active?: string): Promise<void> {
    const data = await of.list.headers();
    // While the headers were loading, the session may have ended or been replaced. Its list would
    // then describe the wrong model, so nothing is sent.
    if (of !== session) return;
    // The model may still be coloured by a visualization of the user before.
    const isActiveGone = active && !data.some(({ ObjectId }) => ObjectId === active);
    // If `active` is "a" and only "b" is listed, the colours are cleared and an empty id is sent.
    // Without an `active`, the colouring stays as it is.
    if (isActiveGone) of.coloring.clear();
    bridge.send('DataViz.Message.ReturnDataVizHeaders', {
      active: isActiveGone ? '' : active,
      sample: engine.source?.isSample,
      data,
    });
  }

  /** `edit` may resolve with the id of the visualization to activate. */
  async function change(failure: string, edit: (list: Visualizations) => Promise<unknown>): Promise<void> {
    // The session is held in a constant because the shared variable can change during the edit;
    // sendHeaders compares the two.
    const edited = requireSession();
    const result = await alertOnFailure(bridge, failure, edit(edited.list));
    // Creating resolves with the new id, which is thus activated. Deleting and sharing resolve
    // with no text, so their headers name no active visualization.
    await sendHeaders(edited, typeof result === 'string' ? result : undefined);
  }

  bridge.onWork('DataViz.Message.GetDataVizHeaders', () =>
    engine.model ? sendHeaders(requireSession(), requireSession().coloring.activeId) : null,
  );
  bridge.onWork('DataViz.Message.CreateDataViz', (visualization) =>
    change(colorCodingTexts.visualizationWasNotSaved, (list) => list.create(visualization)),
  );
  bridge.onWork('DataViz.Message.DeleteDataViz', ({ guid }) =>
    change(colorCodingTexts.visualizationWasNotDeleted, (list) => list.delete(guid)),
  );
  bridge.onWork('DataViz.Message.ShareDataViz', ({ guid }) =>
    change(colorCodingTexts.sharingWasNotChanged, async (list) => {
      // Thrown inside the edit, so that it is reported through alertOnFailure like a failure of
      // the store. It applies to every visualization of a sample model, also to those that users
      // added.
      if (engine.source?.isSample) throw new Error(colorCodingTexts.samplesCannotBeShared);
      await list.toggleShared(guid);
    }),
  );
  bridge.onWork('DataViz.Query.GetDataVizFile', async ({ guid }) => ({
    guid,
    fileData: await alertOnFailure(
      bridge,
      colorCodingTexts.visualizationCannotBeOpened,
      requireSession().list.fileOf(guid),
    ),
  }));
  bridge.onWork(
    'DataViz.Query.ShowDataViz',
    async ({ DataViz, ActivateRequest = true, DisplayBackgroundElements = true }) => {
      // A request without a visualization means removing the colours. It creates no session, since
      // without one there is nothing to clear.
      if (!DataViz) {
        session?.coloring.clear();
        return {};
      }
      const showing = requireSession().coloring.show({ DataViz, ActivateRequest, DisplayBackgroundElements });
      return {
        ObjectCounts: (await alertOnFailure(bridge, colorCodingTexts.visualizationCannotBeShown, showing)) ?? undefined,
      };
    },
  );
  bridge.onWork('DataViz.Query.GetDistinctValues', (request) => {
    const model = engine.requireModel();
    return distinctValues(model, request, propertyLengthUnit(stores, model));
  });
  // For a count of 3, a scale gives the first, middle and last colour of its series, whereas
  // distinct colours are the first three of a fixed list.
  bridge.onWork('DataViz.Query.GetColors', ({ Count, IsScale }) => ({
    Colors: IsScale ? scaleColors(Count) : distinctColors(Count),
  }));
}
