/*
 * Checks how a host finds icons by name and what it does about names without an icon. The first
 * two tests share one host, so its log and its memory of missing names carry over between them.
 */
import { expect, test } from 'vitest';
import { takeMissing } from '../../test/missing';
import { neutralIcon } from '../assets/icons/icons';
import { createHost, type LogLine } from '../createHost';
import type { Picture } from './Picture';

const host = createHost();

test('an icon is found by its bare name, and has the size that its file name says', () => {
  const find = (name: string) => host.pictures.find('resource', name) as Picture;
  expect(find('pyxclientfx__widget__widget_pin_16.png')).toMatchObject({ width: 16, height: 16 });
  expect(find('ok.png')).toMatchObject({ width: 24, height: 24 });
  expect(find('OK.png').url).toBe(find('ok.png').url);
  expect(host.log).toEqual([]);
});

// "constructor" is a name that plain objects inherit, so a lookup that counted inherited members
// would not reach the neutral icon.
test.each(['no_such_icon.png', 'constructor'])('a neutral icon replaces %s, which is logged once', (name) => {
  // The shared host still holds the line logged for the previous name.
  host.log.length = 0;
  // Two lookups give one line, because the first adds the name to the set of missing icons.
  for (let i = 0; i < 2; i++) expect(host.pictures.find('resource', name)).toBe(neutralIcon);
  expect(host.log.map((line) => line.message)).toEqual([`There is no icon "${name}"`]);
  expect(takeMissing()).toHaveLength(1);
});

test('a missing icon is reported wherever the host writes its log', () => {
  const lines: LogLine[] = [];
  // A new host is needed: the shared one has already reported this name and would stay silent.
  const talkingHost = createHost();
  talkingHost.writeLog = (line) => lines.push(line);
  talkingHost.pictures.find('resource', 'no_such_icon.png');
  expect(lines).toMatchObject([{ level: 'error', message: 'There is no icon "no_such_icon.png"' }]);
  expect(takeMissing()).toHaveLength(1);
});
