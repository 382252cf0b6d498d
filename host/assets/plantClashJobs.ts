import type { JobRecipe } from '../engine/clash/sampleJobs';

/** The clash jobs that come with the sample plants. Distances are in metres. */
export const plantClashJobs: JobRecipe[] = [
  {
    name: 'Entire plant',
    description: 'Every element against every other.',
    setA: { models: ['Civil', 'Structural', 'Equipment', 'Piping', 'Electrical'], selfCheck: true },
  },
  {
    name: 'Clearance around cable trays',
    description: 'Pipes and their fittings keep 625 mm away from cable trays.',
    setA: { categories: ['Cable Trays'], clearance: 0.625 },
    setB: { categories: ['Pipes', 'Pipe Fittings', 'Valves'] },
  },
];
