import type { ElementDefinition } from '../../../src/forms/definitions';
import { field, HALF, on, script, selectList } from './parts';
import { formTexts } from './strings';

/** A script can only select an option, so the list of systems always offers the empty one. */
const clearSystem = on('Change', script([], { ActionType: 'ChangeValue', TargetControlId: 'System', Expression: '' }));

/** A discipline and one of its systems. Choosing another discipline clears the system. */
export function systemFields(className: string): ElementDefinition[] {
  const discipline = `${className}.Discipline`;
  return [
    field(formTexts.discipline, discipline, HALF, selectList('@', clearSystem)),
    field(formTexts.system, 'System', HALF, selectList(`Systems[Value=''|Discipline=${discipline}]`)),
  ];
}
