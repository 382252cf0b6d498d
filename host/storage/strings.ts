/*
 * Holds the messages that tell the user what has become of the data saved in this browser and what
 * to do about it, grouped under one name by `hostTexts`.
 */
import { hostTexts } from '../language/texts';

/**
 * The texts make different promises, so they are not interchangeable: `heldUp` and
 * `availableAgain` say that nothing is lost, `repaired` says that only the settings are kept, and
 * `deleted` doesn't mention settings. A change to what a repair or deletion keeps makes its text
 * untrue.
 */
export const storageTexts = hostTexts('Host.Storage', {
  heldUp:
    'Another tab of this app holds up its storage. What you have saved is not lost, but it cannot be shown now, and nothing can be saved. Close the other tabs.',
  repairHeldUp:
    'The storage of this app is damaged, and another tab of the app holds up its repair. Nothing can be saved until then. Close the other tabs.',
  availableAgain: 'The storage is available again, with all that you have saved. Reload the page to see it.',
  deleted:
    'What this app had stored in this browser has been deleted: models, views, issues and clash jobs. A model that is open can be used until you close it. What you save from now on is kept.',
  repaired:
    'The storage of this app was damaged and has been repaired. Your settings are kept, but not the models, views, issues and clash jobs that were stored in this browser. What you save from now on is kept.',
  noStorage: 'Nothing can be saved, because the browser does not let this page store data. Check its settings.',
  full: 'The storage of this device is full. Delete a model that you no longer need and try again.',
});
