import { answerInvitation, type Colleague, settleAll } from '../../test/features/colleagues';
import { BLUE, RED } from '../../test/features/openViewport';
import { createClashJob, editClash } from '../../test/hostile/mainRoads';
import type { Traveller } from '../../test/hostile/Traveller';

type Road = (user: Traveller, colleague: Colleague) => Promise<void>;

/** From the screen that a new user sees first to a model whose lists are long. */
export async function firstRoad({ press, open, sees }: Traveller): Promise<void> {
  await press('Demo');
  // The Windows hosts don't open the guide by themselves.
  if (sees('Done')) await press('Done');
  await press('Process Plant', 'Entire Plant');
  await open('Groups', 'Construction');
  await press('Maintenance', 'Inspection Round');
  await open('Model browser', 'Collapse all');
}

/** Screens to which the main roads don't lead. Each road begins at the model's stage, and may end anywhere. */
export const sideRoads: Record<string, Road> = {
  'menu pages': ({ press }) =>
    press('Open the menu', 'Help', 'Open the backstage', 'About', 'Open the backstage', 'News'),
  profile: ({ press }) => press('Open the menu', 'Profile'),
  'issue settings': ({ press }) => press('Open the menu', 'Settings', 'Issues'),
  'documents of the model': ({ press }) => press('Open the menu', 'Views and Documents'),
  repositories: ({ press }) => press('Open the menu', 'Open', 'Browse', 'Personal Share'),
  'connect a server': ({ press }) => press('Open the menu', 'Open', 'Browse', 'Connect Server'),
  walk: ({ press }) => press('Walk through the model'),
  'display styles': ({ press }) => press('Select a display style'),
  async 'several elements'({ press, open, select }) {
    await select(RED, BLUE);
    await open('Model browser', 'Collapse all');
    await press('Hide, isolate and recolour', 'Recolour');
  },
  async 'actions for a visualization'({ press, open }) {
    await open('Colour coding', 'Create a visualization');
    await press('Create a visualization', 'Weight', 'Create Visualization', 'More actions');
  },
  async 'edit an issue'({ press, open, select }) {
    await select(RED);
    await open('Issues', 'New issue');
    await press('New issue', 'Pump inspection', 'Done', 'Edit issue', 'Cancel', 'Issue settings');
  },
  async 'delete saved views'({ press, open }) {
    await open('Open the drawer', 'Save the current view');
    await press('Save the current view', 'OK', 'Delete saved views');
  },
  async 'search templates'({ press }) {
    await press('Search for elements', 'All Classes', 'Cube', 'Manage templates', 'Add', 'Add');
  },
  async 'clash job with a search'(user) {
    await createClashJob(user);
    await user.press('Add a search to a set');
  },
  async 'clash rule for a class'(user) {
    await createClashJob(user);
    await user.press('Edit the rules that suppress clashes', 'New rule', 'Ignore a class of elements');
  },
  async 'menu of a clash job'(user) {
    await editClash(user);
    await user.press('Cancel');
    await user.open('Clash jobs', 'Job menu');
    await user.press('Job menu');
  },
  async 'session with a colleague'({ host, press, type }, colleague) {
    await press('Work with a colleague');
    await type('jonas\n');
    await press('Jonas Lindqvist', 'Start Session');
    await settleAll(host, colleague.host);
    answerInvitation(colleague, true);
    await settleAll(host, colleague.host);
  },
};
