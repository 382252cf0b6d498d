/*
 * Starts the app at the size of a phone with three added stages, and checks that two toolbar
 * buttons of the model stage can be hit after another stage was open in between. It asks the input
 * which view lies at a point inside each button, so a button covered by another view fails even
 * when its position is right.
 */
import { expect, test } from 'vitest';
import { modelTasks } from '../../../host/assets/ui/tasks/modelTasks';
import { uiConfiguration } from '../../../host/assets/ui/uiConfiguration';
import type { StageConfiguration } from '../../../host/ui/configuration';
import { startApp } from '../../../test/startApp';
import { openStageOf } from '../../../test/widgets/zonedStage';

/**
 * The temporary stage holds the same task widget in an open top left zone, so that visit shows the
 * widget on a second stage.
 */
const others: StageConfiguration[] = [
  { id: 'primary' },
  { id: 'modal', type: 'modal' },
  { id: 'temporary', type: 'temporary', zones: [{ location: 'topLeft', defaultState: 'open' }], widgets: [modelTasks] },
];
const configuration = { ...uiConfiguration, stages: [...uiConfiguration.stages, ...others] };
const host = startApp({ width: 390, height: 760, idiom: 1, configuration });

test.each(others.map(({ id }) => id))(
  'on a phone both toolbars have room, also after a visit to a %s stage',
  async (id) => {
    await openStageOf(host, host.ui, '3dModel');
    await openStageOf(host, host.ui, id);
    const stage = await openStageOf(host, host.ui, '3dModel');
    for (const itemId of ['Tool.VIEW_Fit', 'Tool.Search']) {
      const button = stage.LocateToolbarButton(itemId)!;
      expect(host.input.findViewAt(button.GetXPosition() + 24, button.GetYPosition() + 24)?.id).toBe(button.GetId());
    }
  },
);
