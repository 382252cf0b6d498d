import { pageStage } from '../parts';

/** The quick-start slides. */
export const quickStart = pageStage('qsg', 'Qsg');
