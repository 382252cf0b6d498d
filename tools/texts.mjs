// npm run texts: says what the translations lack, and which of them were made from another English text.
// `npm run texts -- export` writes these texts to texts.tsv, with a column for each language.
// `npm run texts -- merge` takes the filled file back. `export de pt-br` names some languages, or new ones.
// `npm run texts -- pseudo xx` makes a language of marked, longer texts, which show what is untranslated or too wide.
import { existsSync, mkdirSync, readdirSync, readFileSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { root } from './ensure.mjs';
import { importTypeScript } from './importTypeScript.mjs';

const TRANSLATIONS = join(root, 'host/assets/translations');
const HELP = join(root, 'host/page/public/help');
const TABLE = 'texts.tsv';
/** The English texts from which the translations were made. */
const TRANSLATED = join(root, 'tools/translatedTexts.json');

const [task, ...named] = process.argv.slice(2);
// The scripts' modules expect this value of their host.
globalThis.__PYXCLIENTFXJS_SCREEN_DISPLAY_DENSITY = 1;
const { englishTexts, findChangedTexts, findDifferences } = await importTypeScript('test/texts.ts');
const english = englishTexts();

const present = readdirSync(TRANSLATIONS)
  .filter((name) => name.endsWith('.json'))
  .map((name) => name.slice(0, -'.json'.length));
const pathOf = (language) => join(TRANSLATIONS, `${language}.json`);
const read = (path) => (existsSync(path) ? JSON.parse(readFileSync(path, 'utf8')) : {});

/** Writes the texts in the order of the English ones, and leaves out those that are no longer needed. */
function write(path, translation) {
  const tables = Object.entries(english).map(([namespace, texts]) => {
    const keys = Object.keys(texts).filter((key) => translation[namespace]?.[key]);
    return [namespace, Object.fromEntries(keys.map((key) => [key, translation[namespace][key]]))];
  });
  const filled = Object.fromEntries(tables.filter(([, texts]) => Object.keys(texts).length > 0));
  writeFileSync(path, `${JSON.stringify(filled, null, 2)}\n`);
}

function put(translation, namespace, key, text) {
  translation[namespace] = { ...translation[namespace], [key]: text };
}

function report() {
  for (const language of present) {
    console.log(`${language}: ${findDifferences(english, read(pathOf(language))).length} differences`);
  }
  const changed = findChangedTexts(english, read(TRANSLATED));
  console.log(`${changed.length} English texts have changed since they were translated.`);
  for (const name of changed) console.log(`  ${name}`);
}

function exportTexts(languages) {
  const translations = languages.map((language) => read(pathOf(language)));
  const changed = new Set(findChangedTexts(english, read(TRANSLATED)));
  const rows = Object.entries(english).flatMap(([namespace, texts]) =>
    Object.entries(texts)
      .map(([key, text]) => [namespace, key, text, ...translations.map((tables) => tables[namespace]?.[key] ?? '')])
      .filter((row) => row.includes('') || changed.has(`${namespace}/${row[1]}`)),
  );
  const lines = [['Namespace', 'Key', 'English', ...languages], ...rows].map((cells) =>
    cells.map((cell) => cell.replaceAll('\n', '\\n')).join('\t'),
  );
  writeFileSync(TABLE, `${lines.join('\n')}\n`);
  console.log(`${TABLE} has ${rows.length} texts. Fill the empty cells, and check the others beside the English text.`);
  languages.forEach(addHelpPages);
}

function addHelpPages(language) {
  mkdirSync(join(HELP, language), { recursive: true });
  for (const page of readdirSync(HELP).filter((name) => name.endsWith('.html'))) {
    const target = join(HELP, language, page);
    if (existsSync(target)) continue;
    const html = readFileSync(join(HELP, page), 'utf8');
    // HTML writes the region in capitals: "zh-TW".
    const tag = language.replace(/-.*/, (region) => region.toUpperCase());
    writeFileSync(target, html.replace('lang="en"', `lang="${tag}"`).replace('"help.css"', '"../help.css"'));
    console.log(`${target} is still in English.`);
  }
}

/** A text whose English has changed counts as translated again once all languages have it in one file. */
function merge() {
  const [head, ...rows] = readFileSync(TABLE, 'utf8')
    .split(/\r?\n/)
    .filter(Boolean)
    .map((line) => line.split('\t').map((cell) => cell.replaceAll('\\n', '\n')));
  const languages = head.slice(3);
  const translations = new Map([...present, ...languages].map((language) => [language, read(pathOf(language))]));
  const translated = read(TRANSLATED);
  for (const [namespace, key, source, ...texts] of rows) {
    const found = new Map(languages.map((language, index) => [language, texts[index]]).filter(([, text]) => text));
    for (const [language, text] of found) put(translations.get(language), namespace, key, text);
    if (present.every((language) => found.has(language))) put(translated, namespace, key, source);
  }
  const isKnown = (namespace, key) => Boolean(translated[namespace]?.[key]);
  for (const [namespace, texts] of Object.entries(english)) {
    for (const key of Object.keys(texts)) if (!isKnown(namespace, key)) put(translated, namespace, key, texts[key]);
  }
  write(TRANSLATED, translated);
  for (const [language, translation] of translations) {
    write(pathOf(language), translation);
    for (const difference of findDifferences(english, read(pathOf(language))))
      console.log(`${language}: ${difference}`);
  }
}

/** Keeps what the check compares: tags, placeholders and the ends. */
function makePseudo(language) {
  const mark = (text) =>
    text.replace(
      /^(\s*)(.*?)(…?\s*)$/s,
      (_, start, words, end) => `${start}⟦${words}${'~'.repeat(Math.ceil(words.length * 0.4))}⟧${end}`,
    );
  const tables = Object.entries(english).map(([namespace, texts]) => [
    namespace,
    Object.fromEntries(Object.entries(texts).map(([key, text]) => [key, mark(text)])),
  ]);
  write(pathOf(language), Object.fromEntries(tables));
}

if (task === 'export') exportTexts(named.length > 0 ? named : present);
else if (task === 'merge') merge();
else if (task === 'pseudo' && named.length === 1) makePseudo(named[0]);
else report();
// The server that reads the TypeScript would keep the process alive.
process.exit();
