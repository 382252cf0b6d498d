import type { ElementDefinition, FormScript, ScriptCondition } from '../../../src/forms/definitions';
import { choice } from './choices';
import { DISCIPLINES, SYSTEMS } from './lists';
import { field, HALF, on, script, selectList } from './parts';
import { formTexts } from './strings';

/** A script can only select an option, so the list of systems always offers the empty one. */
const clearSystem = { ActionType: 'ChangeValue', TargetControlId: 'System', Expression: '' };

/** Change scripts also run if the user chooses the same discipline again, which keeps its system. */
const clearForeignSystem = Object.entries(SYSTEMS).map(([discipline, systems]): FormScript => {
  const isForeign = systems.map(
    (name): ScriptCondition => ({ Property: 'System', Operator: '!=', Value: `'${name}'` }),
  );
  return script([{ Property: 'Discipline', Operator: '=', Value: `'${discipline}'` }, ...isForeign], clearSystem);
});

const disciplines = selectList(JSON.stringify(DISCIPLINES.map(choice)), on('Change', ...clearForeignSystem));

/** A discipline and one of its systems. */
export const systemFields: ElementDefinition[] = [
  field(formTexts.discipline, 'Discipline', HALF, disciplines),
  field(formTexts.system, 'System', HALF, selectList("Systems[Value=''|Discipline=Discipline]")),
];
