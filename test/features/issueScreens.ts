import { uiConfiguration } from '../../host/assets/ui/uiConfiguration';
import type { Host } from '../../host/createHost';
import { appUser } from '../appUser';
import { visibleTexts } from '../visibleTexts';

/** The elements of the test model, by index. */
export const [RED, GREEN, BLUE] = [2, 3, 4];

/** The app's screens, with the drawer pane in place of the widget. */
export function withDrawerPane() {
  const configuration = structuredClone(uiConfiguration);
  const stage = configuration.stages.find(({ id }) => id === '3dModel')!;
  stage.widgets = stage.widgets!.filter(({ classId }) => classId !== 'IssuesWidget');
  Object.assign(stage.panels![0], { initialDrawers: [{ classId: 'PunchLists' }] });
  return configuration;
}

/** Operates the lists and forms of issues as a user does. */
export function issueUser(host: Host) {
  const user = appUser(host);
  return {
    ...user,
    texts: () => visibleTexts(host),
    /** The numbers of the listed issues, from the top. */
    numbers: () => visibleTexts(host).filter((text) => text.startsWith('ISS-')),
    sent: (type: string) => host.sent.filter((message) => message.type === type),
    /** As in the 3D view. */
    async select(...elements: number[]): Promise<void> {
      host.viewing.requireScene().selection.change('replace', elements);
      await host.settle(1000);
    },
    /** Replaces the text of the input that shows `shown`, and leaves the focus in it. */
    async retype(shown: string, text: string): Promise<void> {
      const input = user
        .fields()
        .filter((view) => view.text === shown)
        .at(-1);
      if (!input) throw new Error(`No input shows "${shown}"`);
      host.input.tap(input);
      input.edit('', 0);
      input.type(text);
      await host.settle(1000);
    },
  };
}
