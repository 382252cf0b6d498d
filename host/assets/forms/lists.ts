import type { ListRow, Lists } from '../../services/forms/listQuery';
import { choice } from './choices';
import { formTexts } from './strings';

/** The systems of each discipline. */
export const SYSTEMS = {
  Piping: ['Cooling water', 'Fire water', 'Instrument air', 'Process feed', 'Steam', 'Condensate'],
  Mechanical: ['Pumps', 'Heat exchangers', 'Tanks and vessels', 'Ventilation'],
  Electrical: ['Power distribution', 'Lighting', 'Earthing', 'Cable trays'],
  Instrumentation: ['Field instruments', 'Control valves', 'Gas detection'],
  Structural: ['Steelwork', 'Foundations', 'Platforms and stairs'],
  Architectural: ['Doors and windows', 'Walls and ceilings', 'Roof', 'Floors'],
};

export const DISCIPLINES = Object.keys(SYSTEMS);

export const PEOPLE: ListRow[] = [
  { Value: 'Ada Okafor', UserId: 'local-1', Grade: 3 },
  { Value: 'Jonas Lindqvist', UserId: 'local-2', Grade: 2 },
  { Value: 'Mei Tanaka', UserId: 'local-3', Grade: 3 },
  { Value: "Niamh O'Brien", UserId: 'site-1', Grade: 1 },
  { Value: 'Tomás Ferreira', UserId: 'site-2', Grade: 2 },
];

/** The lists that the forms' queries choose from. */
export const lists: Lists = {
  // A blank clears the field. With an empty value, this would be the chosen person of each field without one.
  People: [{ Value: ' ', DisplayLabel: formTexts.nobody, UserId: '' }, ...PEOPLE],
  Systems: [
    { Value: '', DisplayLabel: formTexts.noSystem },
    ...Object.entries(SYSTEMS).flatMap(([Discipline, names]) => names.map((name) => ({ ...choice(name), Discipline }))),
  ],
};
