import { expect, test } from 'vitest';
import { layouts } from '../../../host/assets/ui/layouts';
import { pageStage } from '../../../host/assets/ui/parts';
import type { StageConfiguration } from '../../../host/ui/configuration';
import { startApp } from '../../../test/startApp';
import { visibleTexts } from '../../../test/visibleTexts';
import { getManager } from '../../pyxclientfx/configurableui/getManager';
import { TextView } from '../../pyxclientfx/text/TextView';
import { YarrowUiSettings } from './YarrowUiSettings';

const initialPages = [
  { classId: 'Unknown', l10nNamespace: 'Fruit', l10nLabelId: 'Name' },
  { classId: 'First', l10nNamespace: 'Fruit', l10nLabelId: 'Name' },
  { classId: 'Second', l10nNamespace: 'Tree', l10nLabelId: 'Name' },
  { classId: 'Unlabelled' },
];
const settings: StageConfiguration = {
  ...pageStage('settings', ''),
  contents: [{ id: 'pages', classId: 'SettingsControl', defaultLayoutIndex: 0, initialPages }],
};
const host = startApp({ configuration: { layouts, stages: [settings, pageStage('other', 'Help')] } });
host.stores.strings = { ...host.stores.strings, Fruit: { Name: 'Pear' }, Tree: { Name: 'Oak' } };
let pageCount = 0;
for (const classId of ['First', 'Second', 'Unlabelled']) {
  class Page extends TextView {
    constructor() {
      super();
      pageCount++;
      this.SetText(`${classId} page`);
    }
  }
  YarrowUiSettings.RegisterSettingsPage(classId, Page);
}

async function visit(parameters?: object): Promise<string[]> {
  getManager().Frontstage('other')!.Open();
  await host.settle();
  getManager().Frontstage('settings')!.Open(parameters);
  await host.settle();
  return visibleTexts(host).sort();
}

test('registered pages get the label of their own namespace, or else their id', async () => {
  expect(await visit()).toEqual(['First page', 'Oak', 'Pear', 'Settings', 'Unlabelled']);
});

test('an open parameter chooses the first page for that visit only', async () => {
  expect(await visit({ initiallySelectedPage: 'Second' })).toContain('Second page');
  expect(await visit()).toContain('First page');
  expect(await visit({ initiallySelectedPage: 'Unknown' })).toContain('First page');
});

test('a screen that is left before its labels arrive builds no pages', async () => {
  getManager().Frontstage('other')!.Open();
  await host.settle();
  pageCount = 0;
  host.onAction(
    'getLocalizedStringsRequest',
    () => new Promise((resolve) => host.clock.schedule(500, () => resolve({}))),
  );
  await visit();
  getManager().Frontstage('other')!.Open();
  await host.settle(1000);
  expect(pageCount).toBe(0);
});
