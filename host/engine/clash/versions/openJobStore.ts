import { isSample } from '../../cache/ModelLibrary';
import { SAMPLE_PROJECT_ID } from '../../cache/ProjectFiles';
import { baseName } from '../../cache/packagedModels';
import { type ElementIds, summarizeIds } from '../../model/ElementIds';
import type { OpenModel } from '../../model/OpenModel';
import type { ClashHost } from '../ClashHost';
import { ClashStore, type Localize, OutdatedError, type RowChange } from '../store/ClashStore';
import type { JobHomes } from './JobHomes';
import { ruleOriginOf, toLocalRule } from './propertyOrigin';
import { originOf, toLocalSets } from './setOrigin';

/** Opens the store that a model shares with its other versions. The jobs read as if they had been made for this one. */
export async function openJobStore(
  host: ClashHost,
  homes: JobHomes,
  model: OpenModel,
  srcPath: string,
): Promise<ClashStore> {
  if (!isSample({ srcPath }) && !(await homes.knows(srcPath))) {
    for (const file of await host.models.library.stored()) {
      const isNamesake = file.srcPath !== srcPath && baseName(file.srcPath) === baseName(srcPath);
      if (isNamesake) await settleJobs(host, homes, file.srcPath);
    }
  }
  return openHome(host, homes, model, srcPath);
}

async function openHome(host: ClashHost, homes: JobHomes, model: OpenModel, srcPath: string): Promise<ClashStore> {
  const localize: Localize = (table, fields) => {
    if (table === 'Rule') return toLocalRule(fields, model);
    return table === 'Job' ? toLocalSets(fields, model) : fields;
  };
  if (isSample({ srcPath })) return ClashStore.open(host, srcPath, localize);
  const file = await host.models.library.find(srcPath);
  // Whoever tries out the app works in the sample project, and has a real one later.
  const projectId = file?.projectId === SAMPLE_PROJECT_ID ? undefined : file?.projectId;
  const home = await homes.homeOf({ srcPath, projectId, contentHash: file?.contentHash }, () => elementIdsOf(model));
  const store = await ClashStore.open(host, home, localize);
  const isApart = home !== srcPath && (await ClashStore.hasRows(host.storage, srcPath));
  const former = isApart ? await ClashStore.open(host, srcPath) : store;
  try {
    if (isApart || home === srcPath) await nameOrigins(former, model);
    if (isApart) await insistOn(() => store.takeFrom(former), store, former);
  } catch (error) {
    warn(host, `The clash jobs of an older version of the app stay where they are: ${error}`);
  } finally {
    if (isApart) former.close();
  }
  return store;
}

/**
 * Older versions of the app stored the jobs of each file apart, and without names. Puts that right for a file that need not
 * be open, so that the other versions of its model find the jobs. It does nothing if there are none.
 */
export async function settleJobs(host: ClashHost, homes: JobHomes, srcPath: string): Promise<void> {
  try {
    if ((await homes.knows(srcPath)) || !(await ClashStore.hasRows(host.storage, srcPath))) return;
    const model = await host.clock.waitFor(host.models.read(srcPath));
    const store = await openHome(host, homes, model, srcPath).finally(() => model.close());
    store.close();
  } catch (error) {
    warn(host, `The clash jobs of another version could not be read: ${error}`);
  }
}

/** Notes what the sets and rules of older jobs were made of, while the model that knows it is open. */
function nameOrigins(store: ClashStore, model: OpenModel): Promise<void> {
  const name = async () => {
    const ofJobs = store.list('Job').flatMap((job): RowChange | [] => {
      const [a, b] = (['ElementSetA', 'ElementSetB'] as const).map((set) => {
        const criteria = job[`${set}_ExtendedData`];
        return criteria && !job[`${set}_Origin`] ? originOf(model, criteria) : undefined;
      });
      const fields = { ElementSetA_Origin: a, ElementSetB_Origin: b };
      return a || b ? { kind: 'update', table: 'Job', id: job.QxInstanceId, fields } : [];
    });
    const ofRules = store.list('Rule').flatMap(({ QxInstanceId: id, parameters, Origin }): RowChange | [] => {
      if (!parameters || Origin) return [];
      return { kind: 'update', table: 'Rule', id, fields: { Origin: ruleOriginOf(model, parameters) } };
    });
    const changes = [...ofJobs, ...ofRules];
    if (changes.length > 0) await store.write(changes);
  };
  return insistOn(name, store);
}

/** Does the work again if another tab has written meanwhile. */
async function insistOn(work: () => Promise<void>, ...stores: ClashStore[]): Promise<void> {
  for (;;) {
    try {
      return await work();
    } catch (error) {
      if (!(error instanceof OutdatedError)) throw error;
    }
    for (const store of stores) await store.refresh();
  }
}

/**
 * Only elements that can clash count: the site and the storeys are often the same in the files of all disciplines. Where a
 * file gives an element no id, the import has taken its line number, which says nothing about other files.
 */
function elementIdsOf(model: OpenModel): ElementIds {
  const globalIds = model.database.column<string>('SELECT globalId FROM element ORDER BY id');
  return summarizeIds(globalIds.filter((globalId, element) => model.hasGeometry(element) && !globalId.startsWith('#')));
}

function warn(host: ClashHost, message: string): void {
  host.writeLog({ level: 'warning', namespace: 'ClashDetection', message });
}
