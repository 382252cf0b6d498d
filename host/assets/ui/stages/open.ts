import { pageStage } from '../parts';

/** The open page, and the pages that lead from it to a view of a model. */
export const open = pageStage('open', 'Open', 'openBrowser');

/** The views and documents of the open model, for the backstage's entry. */
export const kelvraIndex = pageStage('kelvraIndex', 'KelvraIndex');
