import type { ProjectRecord } from '../../../src/larkspur/projects/records';
import { SAMPLE_PROJECT_ID } from '../../engine/cache/ProjectFiles';
import { serviceTexts } from '../strings';

/** The one project that needs no sign-in. The app lists the sample models for it. */
export const sampleProject: ProjectRecord = {
  Id: 'P1',
  $RemoteId: SAMPLE_PROJECT_ID,
  Number: 'SAMPLE',
  Name: serviceTexts.sampleProject,
  Description: serviceTexts.sampleProjectDescription,
};

/** The made-up projects of the local cloud. Every account is a member of all of them. */
export const cloudProjects: readonly ProjectRecord[] = [
  project(2, 'PL-1040', 'Northgate Process Plant', 'Plant', 'Chemicals'),
  project(3, 'BD-2210', 'Harbour Street Offices', 'Building', 'Commercial'),
  project(4, 'PL-1185', 'Riverside Water Treatment', 'Plant', 'Water'),
  project(5, 'PL-1302', 'Eastfield Tank Farm', 'Plant', 'Energy'),
  project(6, 'BD-2347', 'Lakeview Research Centre', 'Building', 'Education'),
  project(7, 'PL-1477', 'Southbank Compressor Station', 'Plant', 'Energy'),
];

function project(serial: number, number: string, name: string, assetType: string, industry: string): ProjectRecord {
  return {
    Id: `P${serial}`,
    $RemoteId: `10CA1000-0000-4000-8000-${String(serial).padStart(12, '0')}`,
    Number: number,
    Name: name,
    Description: 'An example project of the local cloud',
    AssetType: assetType,
    AssetIndustry: industry,
  };
}
