import { pageStage } from '../parts';

/** The open page, and the pages that lead from it to a view of a model. */
export const open = pageStage('open', 'Open', 'openBrowser');
