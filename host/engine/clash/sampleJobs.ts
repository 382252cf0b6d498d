import { plantClashJobs } from '../../assets/plantClashJobs';
import { sampleAt } from '../cache/ModelLibrary';
import type { OpenModel } from '../model/OpenModel';
import type { Group } from '../model/types';
import type { SampleId } from '../samples/catalog';
import type { ClashWorkspace } from './Clashes';
import { NEW_JOB, setFields } from './jobFields';
import { setStatement } from './setStatement';
import type { Fields } from './store/schema';

/** Describes an element set by the names of models and categories. */
interface SetRecipe {
  models?: string[];
  categories?: string[];
  selfCheck?: boolean;
  clearance?: number;
}

export interface JobRecipe {
  name: string;
  description?: string;
  setA: SetRecipe;
  setB?: SetRecipe;
}

const RECIPES: Partial<Record<SampleId, JobRecipe[]>> = {
  plant: plantClashJobs,
  plantRevised: plantClashJobs,
  // It has no cable trays.
  largePlant: plantClashJobs.slice(0, 1),
};

/** Gives a sample plant its jobs, once: a job that the user has deleted does not come back. */
export async function addSampleJobs(workspace: ClashWorkspace, srcPath: string): Promise<void> {
  const { store } = workspace;
  const sample = sampleAt(srcPath);
  const recipes = sample && RECIPES[sample];
  if (!recipes || !(await store.isUnused())) return;
  const first = await store.reserve(recipes.length);
  await store.write(
    recipes.map((recipe, i) => ({ kind: 'add', table: 'Job', id: first + i, fields: jobFrom(recipe, workspace) })),
  );
}

/** The job as the job editor would have stored it. It has no creator, so it belongs to every user of the device. */
export function jobFrom(recipe: JobRecipe, { model, fileName }: ClashWorkspace): Fields<'Job'> {
  const { name, description = '', setA, setB = {} } = recipe;
  return {
    ...NEW_JOB,
    PyxDbName: fileName,
    Name: name,
    Description: description,
    SuppressTouching: !setA.clearance && !setB.clearance,
    ...setFields('ElementSetA', describeSet(setA, model), model),
    ...setFields('ElementSetB', describeSet(setB, model), model),
  };
}

function describeSet({ models = [], categories = [], selfCheck = false, clearance = 0 }: SetRecipe, model: OpenModel) {
  const idsOf = (groups: Group[], names: string[]) =>
    groups.filter(({ name }) => names.includes(name)).map(({ id }) => id);
  const [modelIds, categoryIds] = [idsOf(model.models, models), idsOf(model.categories, categories)];
  const criteria = { categoryIds, modelIds, search: '', searchMetaData: '' };
  return {
    ExtendedData: JSON.stringify(criteria),
    ProjectQxSql: setStatement(criteria),
    SelfCheck: selfCheck,
    Clearance: clearance,
  };
}
