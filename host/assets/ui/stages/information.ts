import { pageStage } from '../parts';

/** The pages that tell about the app. */
export const informationStages = [
  pageStage('about', 'About'),
  pageStage('community', 'Community'),
  pageStage('news', 'News'),
];
