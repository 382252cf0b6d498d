/*
 * Sends the host's message for the walk tool and checks both effects: the request that starts the
 * clearing tool, and the opening of the stage.
 */
import { expect, test, vi } from 'vitest';
import { startKit } from '../../../test/startKit';
import { getManager } from '../../pyxclientfx/configurableui/getManager';

const host = startKit();

// The stage is replaced by a stub that only records Open, so no real frontstage has to exist. The
// test settles before it looks at the calls.
test('the start of the walk tool clears the selection and opens the walk frontstage without an open mode', async () => {
  const startTool = vi.fn();
  const open = vi.fn();
  host.onWork('PyxClientFx.Message.StartTool', (tool) => void startTool(tool));
  const findStage = vi.spyOn(getManager(), 'Frontstage').mockReturnValue({ Open: open } as never);

  host.send('Tessivane.FrontStage.Message.StartWalkTool', {});
  await host.settle();
  expect(startTool).toHaveBeenCalledExactlyOnceWith({ ns: 'TessivaneTools', id: 'ClearSelection' });
  expect(findStage).toHaveBeenCalledWith('walk');
  expect(open).toHaveBeenCalledExactlyOnceWith(null, true, null);
});
