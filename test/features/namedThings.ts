import type { Traveller } from '../hostile/Traveller';

const BACK = 'Back to the previous screen';

interface NamedThing {
  /** Shows the list of the names. */
  show(): Promise<void>;
  /** Enters a name while the list is shown, and shows the list again. */
  add(name: string): Promise<void>;
  leave?(): Promise<void>;
}

/** What users add to a model under a name of their own. Each list is shown from the model's stage. */
export const namedThings = ({ press, open, type }: Traveller): Record<string, NamedThing> => ({
  'saved views': {
    show: () => open('Open the drawer', 'Save the current view'),
    async add(name) {
      await press('Save the current view');
      await type(name);
      await press('OK');
    },
    // The open drawer covers the status bar.
    leave: () => press('Close the drawer'),
  },
  sections: {
    show: () => open('Sections', 'Create a section'),
    async add(name) {
      await press('Create a section');
      await type(name);
      await press('Box Section', BACK);
    },
  },
  'search templates': {
    show: () => press('Search for elements', 'Manage templates'),
    async add(name) {
      await press('Add');
      await type(name);
      await press('Add');
    },
    leave: () => press('Close', 'Cancel'),
  },
  'clash jobs': {
    show: () => press('Find and review clashes'),
    async add(name) {
      await press('Create a clash job', 'Rename or delete the job', 'Rename');
      await type(name, 'Clash Job 1');
      await press('Save', BACK, 'Cancel');
    },
    leave: () => press(BACK),
  },
});
