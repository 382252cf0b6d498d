import { expect, test } from 'vitest';
import { extractRelyingParty } from './signInAddress';
import { createTokenScripts } from './tokenScripts';

const CHANNEL = /^mobilepyx:\/\/sendjson\?(partialdata|data)=(.*)$/;

const assertionFor = (audience: string, filler = '') =>
  `<saml:Assertion id="1"><saml:Audience>${audience}</saml:Audience>${filler}</saml:Assertion>`;

/** Runs the scripts in a page that holds an assertion, and returns the chunks that the page sends. */
function runInPage(relyingParty: string, assertion: string): { kind: string; text: string }[] {
  const chunks: { kind: string; text: string }[] = [];
  const field = { getAttribute: () => encodeURIComponent(`<response>${assertion}</response>`) };
  const document = { readyState: 'complete', getElementsByName: () => [field] };
  const window = {
    set location(address: string) {
      const [, kind, text] = CHANNEL.exec(address)!;
      chunks.push({ kind, text });
    },
  };
  new Function('document', 'window', createTokenScripts(relyingParty, false).join('\n'))(document, window);
  return chunks;
}

test.each([
  ['https://id/?wtrealm=urn%3Aapp&wa=1', 'urn:app'],
  ['https://id/?wa=1&wtrealm=urn%3Aapp', 'urn:app'],
  ['https://id/?wa=1', ''],
  ['https://id/?wtrealm=%E0%A4%A', ''],
])('the relying party of %s is "%s"', (address, relyingParty) => {
  expect(extractRelyingParty(address)).toBe(relyingParty);
});

test("a page sends only the app's assertion, unchanged whatever characters it and the relying party hold", () => {
  const relyingParty = `urn:'"\\\u2028`;
  const assertion = assertionFor(relyingParty, `\r\n\t"\\é${'x'.repeat(1500)}`);
  const sent = runInPage(relyingParty, assertion).map(({ text }) => text);
  expect(JSON.parse(decodeURIComponent(sent.join('')))).toBe(assertion);
  expect(runInPage(relyingParty, assertionFor('urn:other'))).toEqual([]);
});

test.each([
  [1000, ['data 1000']],
  [1001, ['partialdata 1000', 'data 1']],
  [2000, ['partialdata 1000', 'data 1000']],
])('an encoded token of %i characters goes as %j', (length, expected) => {
  const emptyLength = encodeURIComponent(JSON.stringify(assertionFor('app'))).length;
  const chunks = runInPage('app', assertionFor('app', 'x'.repeat(length - emptyLength)));
  expect(chunks.map(({ kind, text }) => `${kind} ${text.length}`)).toEqual(expected);
});
