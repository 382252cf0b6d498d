import { expect, test } from 'vitest';
import { eula_text, getLicenceDocument } from './eulaText';

test('every language has a whole document on one line that declares its character set', () => {
  for (const document of Object.values(eula_text)) expect(document).toMatch(/^<html.*charset=utf-8.*<\/html>$/);
});

test.each([
  ['zh-cn', 'zh-cn'],
  ['zh-CN', 'en'],
  ['ja', 'en'],
  ['constructor', 'en'],
])('the code "%s" gives the document in "%s"', (code, language) => {
  expect(getLicenceDocument(code)).toContain(`<html lang="${language}">`);
});
