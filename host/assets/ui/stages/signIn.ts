import { pageStage } from '../parts';

/** The sign-in page. */
export const signIn = pageStage('weftline', 'Weftline');
