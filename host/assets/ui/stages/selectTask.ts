import type { StageConfiguration } from '../../../ui/configuration';
import { pageStage } from '../parts';

/** The list of the model's tasks. It is modal, because it reads them from the task manager of the stage below it. */
export const selectTask: StageConfiguration = { ...pageStage('selectTask', 'SelectTask'), type: 'modal' };
