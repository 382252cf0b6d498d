/*
 * Describes a tree of element groups purely as data. Folders hold further entries in their
 * content. A generated group names in "by" the properties that divide it, while a manual group
 * lists its classes or nests further manual groups. A class may occur in several groups: Pump is
 * in both "Pumps and Motors" and "Equipment by Manufacturer".
 */
import type { GroupRecipe } from '../engine/groups/initialGroups';

/**
 * Class names have spaces here, as in "Gate Valve", whereas the queries in plantVisualizations.ts
 * write GateValve.
 */
const EQUIPMENT = [
  'Storage Tank',
  'Storage Sphere',
  'Vessel',
  'Distillation Column',
  'Heat Exchanger',
  'Air Cooler',
  'Pump',
  'Motor',
];

/** The folders and groups that come with the sample plants. */
export const plantGroups: GroupRecipe[] = [
  {
    type: 'folder',
    label: 'Construction',
    content: [
      { type: 'generatedUDG', label: 'Progress', by: ['Status', 'Material'] },
      { type: 'manualUDG', label: 'Heavy Lifts', classes: ['Distillation Column', 'Vessel', 'Air Cooler'] },
    ],
  },
  {
    type: 'folder',
    label: 'Maintenance',
    content: [
      {
        type: 'manualUDG',
        label: 'Inspection Round',
        content: [
          { type: 'manualUDG', label: 'Tanks', classes: ['Storage Tank', 'Storage Sphere'] },
          { type: 'manualUDG', label: 'Pumps and Motors', classes: ['Pump', 'Motor'] },
          { type: 'manualUDG', label: 'Gauges', classes: ['Pressure Gauge'] },
        ],
      },
      { type: 'generatedUDG', label: 'Valves by Service', classes: ['Gate Valve'], by: ['Service'] },
    ],
  },
  { type: 'generatedUDG', label: 'Equipment by Manufacturer', classes: EQUIPMENT, by: ['Manufacturer'] },
  { type: 'generatedUDG', label: 'Pipelines by Service', classes: ['Pipeline'], by: ['Service', 'Nominal Size'] },
];
