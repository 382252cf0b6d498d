import type { StageConfiguration } from '../../../ui/configuration';
import { viewport } from '../parts';
import { walkTasks } from '../tasks/walkTasks';

/** A walk through the model, in the first viewport of the model's stage. */
export const walk: StageConfiguration = {
  id: 'walk',
  type: 'temporary',
  defaultLayout: 'SingleContent',
  activeContent: 'PyxViewport',
  contents: [viewport('PyxViewport', 0)],
  zones: [
    { location: 'topLeft', defaultState: 'open' },
    // Lends its room to the task manager's vertical toolbar.
    { location: 'centerLeft', defaultState: 'off' },
    { location: 'centerRight', defaultState: 'open' },
  ],
  widgets: [
    walkTasks,
    { id: 'walkControlPane', classId: 'YarrowUiWalkControlPane', position: 'centerRight', isFreeform: true },
  ],
};
