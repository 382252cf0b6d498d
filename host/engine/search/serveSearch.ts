/*
 * Connects the page's search messages with the model, the evaluator and the settings. A search
 * ends the one before it, is turned into a statement, runs under an abort signal of its own and
 * sends its hits as a separate message. The handlers ask for the open model and the length unit at
 * each call, so that both may change in between.
 */
import type { Bridge } from '../../bridge/Bridge';
import type { Engine } from '../Engine';
import type { Evaluator } from '../evaluation/Evaluator';
import type { UserRecords } from '../model/UserRecords';
import { propertyLengthUnit, type SettingsStore } from '../settings/appSettings';
import type { Viewing } from '../Viewing';
import { describeHits, selectHits } from './hits';
import { rawValueOf } from './rawValueOf';
import { searchCriteria } from './searchCriteria';
import { searchEvaluation } from './searchEvaluation';
import { serveTemplates } from './serveTemplates';
import { searchTexts } from './strings';
import { toStoredSearch, withShownUnits } from './typedValues';

/** The parts of the host that the search works with. */
interface SearchHost {
  readonly bridge: Bridge;
  readonly engine: Engine;
  readonly evaluator: Evaluator;
  readonly viewing: Viewing;
  readonly stores: SettingsStore;
  readonly models: { readonly records: UserRecords };
}

/** Serves the search tool, searches and their templates. */
export function serveSearch(host: SearchHost): void {
  const { bridge, engine, evaluator, viewing, stores } = host;
  viewing.tools.register('TessivaneTools', 'Search', () => ({
    run: () => bridge.send('Tessivane.Message.SearchToolStarted', {}),
  }));
  engine.onOpen(() => () => bridge.send('Tessivane.Message.OnProjectClose', {}));

  bridge.onWork('Tessivane.Query.LoadSearchCriteria', () => {
    evaluator.startAhead();
    const model = engine.requireModel();
    return { SearchCriteria: searchCriteria(model, propertyLengthUnit(stores, model)) };
  });
  // The first controller belongs to no search, so that a cancellation before any search has
  // something to abort.
  let running = new AbortController();
  bridge.onWork('Tessivane.Message.CancelSearch', () => {
    running.abort(new Error(searchTexts.searchWasCancelled));
  });
  bridge.onWork('Tessivane.Message.ExecuteSearch', async ({ queryGroups: groups }) => {
    const model = engine.requireModel();
    // The scripts give up waiting after a while. Late results must not pass for those of this search.
    running.abort(new Error(searchTexts.anotherSearchWasStarted));
    // An aborted controller stays aborted, so each search needs a new one. It is in place before
    // the first await, so a message that comes during the run aborts this search.
    running = new AbortController();
    const { signal } = running;
    const unit = propertyLengthUnit(stores, model);
    const statement = selectHits(model, groups, unit);
    const found = await evaluator.run(searchEvaluation, statement, { signal });
    // Typed units are added for the description only, as the statement was built from the groups
    // as they came. A run that rejects does not get here, so it sends no hits.
    bridge.send('Tessivane.Method.QxSearch', describeHits(model, withShownUnits(model, groups, unit), found));
  });
  bridge.onWork('Tessivane.Method.GetRawValue', ({ PrimaryInstanceId, QxPropertyName }) => {
    const model = engine.requireModel();
    return rawValueOf(model, String(PrimaryInstanceId), QxPropertyName, propertyLengthUnit(stores, model));
  });
  serveTemplates(host, (groups) => {
    const model = engine.requireModel();
    return toStoredSearch(model, groups, propertyLengthUnit(stores, model));
  });
}
