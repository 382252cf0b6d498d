/*
 * Checks on a narrow phone screen that controls of the drawer pane and of the attachments page can
 * really be touched. The setup runs once at the top of the module, because a single test uses it.
 * The project is mocked before the model is shown, so that it is already there when the pane first
 * synchronizes.
 */
import { expect, it, vi } from 'vitest';
import { issueUser, RED, withDrawerPane } from '../../../test/features/issueScreens';
import { showModel } from '../../../test/features/showModel';
import { signIn } from '../../../test/features/signIn';
import { startApp } from '../../../test/startApp';

const host = startApp({ width: 375, height: 812, idiom: 1, configuration: withDrawerPane() });
const user = issueUser(host);
await signIn(host);
const project = { Id: 'P', $RemoteId: 'project', Name: 'Project', Number: '1' };
vi.spyOn(host.cloud.projects, 'active').mockResolvedValue(project);
await showModel(host);

/** Whether a finger reaches the control near both of its sides. */
function isWhole(name: string): boolean {
  const view = user
    .controls()
    .filter((control) => control.name === name)
    .at(-1)?.view;
  if (!view) return false;
  const { x, y } = view.windowPosition;
  const { width, height } = view.frame;
  // Tests two points at half height, 4 units inside each side: for x = 100 and width = 40 these
  // are 104 and 136. A view lying over either one makes the result false.
  return [x + 4, x + width - 4].every((side) => host.input.findViewAt(side, y + height / 2)?.isWithin(view));
}

it("leaves the drawer pane's buttons and the screenshot button uncovered on a phone", async () => {
  await user.select(RED);
  await user.press('Open the drawer', 'Create an issue', 'Issue', 'Done', 'ISS-001');
  const buttons = ['Synchronize issues', 'Issue settings', 'Edit issue', 'Create an issue'];
  // Comparing the filtered list with the full one makes a failure name the covered buttons.
  expect(buttons.filter(isWhole)).toEqual(buttons);

  await user.press('Edit issue', 'Attachments');
  const addButton = user.find('Add an attachment');
  await user.press('Add an attachment');
  // The choices lie beside the button, and leave the tabs above it free.
  const { x, y } = user.find('Add Screenshot').windowPosition;
  expect(x).toBeGreaterThan(addButton.windowPosition.x + addButton.frame.width);
  expect(y).toBeGreaterThanOrEqual(addButton.windowPosition.y);
  await user.press('Add Screenshot');
  expect(isWhole('Take a screenshot of this view')).toBe(true);
});
