/// <reference types="vite/client" />

import { strings } from '../host/assets/strings/strings';
import { englishHostTexts } from '../host/language/texts';
import page from '../host/page/index.html?raw';
// Importing the scripts creates all their string tables.
import '../src/load';
import { builtInTables } from '../src/pyxclientfx/core/facade/builtInTexts';

type Texts = Record<string, Record<string, string>>;

// So does importing the tables of the host's own code.
import.meta.glob(['../host/**/strings.ts', '../host/**/*Strings.ts', '../host/assets/forms/choices.ts'], {
  eager: true,
});

/** Returns every English text of the app by namespace and key: the scripts' own, and those that only the host has. */
export function englishTexts(): Texts {
  const texts: Texts = {};
  for (const { namespace, texts: own } of builtInTables) texts[namespace] = { ...texts[namespace], ...own };
  for (const [namespace, own] of Object.entries(strings)) texts[namespace] = { ...texts[namespace], ...own };
  return { ...texts, ...englishHostTexts, 'Host.Splash': splashTexts() };
}

/** The splash screen has its words in the page, because it shows before any script has loaded. */
function splashTexts(): Record<string, string> {
  return Object.fromEntries([...page.matchAll(/ data-(\w+)="([^"]+)"/g)].map(([, key, text]) => [key, text]));
}

const TAGS = /<[^>]+>/g;
const PLACEHOLDERS = /%(?:\d+\$)?[sd]|%\d|%%|\{\w+\}/g;

/** Returns how a translation differs from the English texts: one line for each missing, extra or damaged text. */
export function findDifferences(english: Texts, translation: Texts): string[] {
  const problems: string[] = [];
  for (const [namespace, texts] of Object.entries(english)) {
    for (const [key, text] of Object.entries(texts)) {
      const translated = translation[namespace]?.[key];
      const problem = translated ? problemOf(text, translated) : 'is missing';
      if (problem) problems.push(`${namespace}/${key} ${problem}`);
    }
  }
  for (const [namespace, texts] of Object.entries(translation)) {
    const unknown = Object.keys(texts).filter((key) => !Object.hasOwn(english[namespace] ?? {}, key));
    problems.push(...unknown.map((key) => `${namespace}/${key} has no English text`));
  }
  return problems;
}

/** Returns the names of the texts that read otherwise than when they were translated. */
export function findChangedTexts(english: Texts, translated: Texts): string[] {
  return Object.entries(translated).flatMap(([namespace, texts]) =>
    Object.entries(texts)
      .filter(([key, text]) => (english[namespace]?.[key] ?? text) !== text)
      .map(([key]) => `${namespace}/${key}`),
  );
}

function problemOf(english: string, translated: string): string | undefined {
  const differs = (read: (text: string) => string) => read(english) !== read(translated);
  const found = (pattern: RegExp) => (text: string) => (text.match(pattern) ?? []).sort().join(' ');
  if (differs(placeholdersOf)) return `needs the placeholders ${placeholdersOf(english) || '(none)'}`;
  if (differs(found(TAGS))) return `needs the tags ${found(TAGS)(english) || '(none)'}`;
  if (differs(found(/\n/g))) return 'has other line breaks';
  if (differs(found(/^\s|\s$/g))) return 'has other blanks at its start or end';
  if (differs((text) => String(text.endsWith('…')))) return 'has another "…" at its end';
}

/** Placeholders without numbers get them, because a translation may need another order: "%s %s" can be "%2$s %1$s". */
function placeholdersOf(text: string): string {
  let count = 0;
  const numbered = (text.match(PLACEHOLDERS) ?? []).map((found) =>
    /^%[sd]$/.test(found) ? `%${++count}$${found[1]}` : found,
  );
  return numbered.sort().join(' ');
}

/** Returns the tags of a help page in their order. The language and the path to the style are the page's own. */
export function skeletonOf(html: string): string[] {
  return (html.match(TAGS) ?? []).map((tag) =>
    tag.replace(/^<html .*/, '<html>').replace('"../help.css"', '"help.css"'),
  );
}
