import { pageStage } from '../parts';

/** The help page. */
export const help = pageStage('help', 'Help');
