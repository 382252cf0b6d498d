import type { StageConfiguration } from '../../../ui/configuration';
import { viewport } from '../parts';
import { modelTasks } from '../tasks/modelTasks';

/** The model in 3D, with the tools around it. */
export const model: StageConfiguration = {
  id: '3dModel',
  type: 'primary',
  defaultLayout: 'SingleContent',
  activeContent: 'PyxViewport',
  rightPressToolbarEnabled: true,
  contents: [viewport('PyxViewport', 0), viewport('SecondViewport', 1)],
  zones: [
    { location: 'topLeft', defaultState: 'open' },
    { location: 'topCenter', defaultState: 'open' },
    { location: 'bottomCenter', defaultState: 'open' },
  ],
  widgets: [modelTasks],
  panels: [],
};
