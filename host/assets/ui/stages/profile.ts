import { pageStage } from '../parts';

/** The signed-in user, and the way to sign out. */
export const profile = pageStage('profile', 'Profile');
