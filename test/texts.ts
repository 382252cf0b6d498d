import { strings } from '../host/assets/strings/strings';
// Importing the scripts creates all their string tables.
import '../src/load';
import { builtInTables } from '../src/pyxclientfx/core/facade/builtInTexts';

type Texts = Record<string, Record<string, string>>;

/** Returns every English text of the app by namespace and key: the scripts' own, and those that only the host has. */
export function englishTexts(): Texts {
  const texts: Texts = {};
  for (const { namespace, texts: own } of builtInTables) texts[namespace] = { ...texts[namespace], ...own };
  for (const [namespace, own] of Object.entries(strings)) texts[namespace] = { ...texts[namespace], ...own };
  return texts;
}
