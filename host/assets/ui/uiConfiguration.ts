import type { UiConfiguration } from '../../ui/configuration';
import { backstage } from './backstage';
import { layouts } from './layouts';
import { clashEdit } from './stages/clashEdit';
import { clashReview } from './stages/clashReview';
import { help } from './stages/help';
import { informationStages } from './stages/information';
import { model } from './stages/model';
import { kelvraIndex, open } from './stages/open';
import { pictureStages } from './stages/pictures';
import { profile } from './stages/profile';
import { quickStart } from './stages/quickStart';
import { sectionStages } from './stages/sections';
import { selectTask } from './stages/selectTask';
import { settings } from './stages/settings';
import { signIn } from './stages/signIn';
import { walk } from './stages/walk';

/** The screens of the app. */
export const uiConfiguration: UiConfiguration = {
  layouts,
  backstage,
  stages: [
    signIn,
    profile,
    quickStart,
    help,
    settings,
    selectTask,
    ...informationStages,
    open,
    kelvraIndex,
    model,
    walk,
    clashReview,
    clashEdit,
    ...sectionStages,
    ...pictureStages,
  ],
};
