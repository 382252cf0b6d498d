export type SampleId = 'plant' | 'plantRevised' | 'building' | 'largePlant';

export interface Sample {
  id: SampleId;
  /** The sample of which this one is a later version. */
  revises?: SampleId;
  name: string;
  creationDate: number;
  /** About the size of the packaged model in bytes. */
  fileSize: number;
  /** The picture of the first view. `npm run thumbnails` renders these, so that listing the samples costs nothing. */
  thumbnailUrl: string;
}

/** The models that come with the app. They are generated when they are opened. */
export const SAMPLES: Record<SampleId, Sample> = {
  plant: {
    id: 'plant',
    name: 'Process Plant',
    creationDate: Date.UTC(2025, 10, 3, 12),
    fileSize: 2_000_000,
    thumbnailUrl: new URL('./thumbnails/plant.png', import.meta.url).href,
  },
  plantRevised: {
    id: 'plantRevised',
    revises: 'plant',
    name: 'Process Plant, Revision B',
    creationDate: Date.UTC(2026, 1, 16, 12),
    fileSize: 2_000_000,
    thumbnailUrl: new URL('./thumbnails/plantRevised.png', import.meta.url).href,
  },
  building: {
    id: 'building',
    name: 'Office Building',
    creationDate: Date.UTC(2025, 8, 22, 12),
    fileSize: 700_000,
    thumbnailUrl: new URL('./thumbnails/building.png', import.meta.url).href,
  },
  largePlant: {
    id: 'largePlant',
    name: 'Refinery Complex',
    creationDate: Date.UTC(2026, 0, 9, 12),
    fileSize: 14_500_000,
    thumbnailUrl: new URL('./thumbnails/largePlant.png', import.meta.url).href,
  },
};
