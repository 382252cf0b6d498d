// npm run texts: says what each translation lacks.
// `npm run texts -- de` writes the texts that German lacks to de.tsv, and copies the help pages that it lacks.
// `npm run texts -- de de.tsv` adds the translated lines of that file to the translation.
// `npm run texts -- xx --pseudo` makes a language of marked, longer texts, which show what is untranslated or too wide.
import { existsSync, mkdirSync, readdirSync, readFileSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { parseArgs } from 'node:util';
import { root } from './ensure.mjs';
import { importTypeScript } from './importTypeScript.mjs';

const TRANSLATIONS = join(root, 'host/assets/translations');
const HELP = join(root, 'host/page/public/help');

const { positionals, values } = parseArgs({ allowPositionals: true, options: { pseudo: { type: 'boolean' } } });
const [code, input] = positionals;
// The scripts' modules expect this value of their host.
globalThis.__PYXCLIENTFXJS_SCREEN_DISPLAY_DENSITY = 1;
const { englishTexts, findDifferences } = await importTypeScript('test/texts.ts');
const english = englishTexts();

/** Writes the region as HTML wants it: "zh-TW". */
const languageTag = (language) => language.replace(/-.*/, (region) => region.toUpperCase());
const pathOf = (language) => join(TRANSLATIONS, `${language}.json`);
const read = (language) => (existsSync(pathOf(language)) ? JSON.parse(readFileSync(pathOf(language), 'utf8')) : {});

/** Writes the texts in the order of the English ones, and leaves out those that are no longer needed. */
function write(language, translation) {
  const tables = Object.entries(english).map(([namespace, texts]) => {
    const keys = Object.keys(texts).filter((key) => translation[namespace]?.[key]);
    return [namespace, Object.fromEntries(keys.map((key) => [key, translation[namespace][key]]))];
  });
  const filled = Object.fromEntries(tables.filter(([, texts]) => Object.keys(texts).length > 0));
  writeFileSync(pathOf(language), `${JSON.stringify(filled, null, 2)}\n`);
}

function exportMissing() {
  const translation = read(code);
  const lines = Object.entries(english).flatMap(([namespace, texts]) =>
    Object.entries(texts)
      .filter(([key]) => !translation[namespace]?.[key])
      .map(([key, text]) => `${namespace}\t${key}\t${text.replaceAll('\n', '\\n')}\n`),
  );
  writeFileSync(`${code}.tsv`, lines.join(''));
  console.log(`${code}.tsv has the ${lines.length} texts that are missing.`);
  mkdirSync(join(HELP, code), { recursive: true });
  for (const page of readdirSync(HELP).filter((name) => name.endsWith('.html'))) {
    const target = join(HELP, code, page);
    if (existsSync(target)) continue;
    const html = readFileSync(join(HELP, page), 'utf8');
    writeFileSync(
      target,
      html.replace('lang="en"', `lang="${languageTag(code)}"`).replace('"help.css"', '"../help.css"'),
    );
    console.log(`${target} is still in English.`);
  }
}

function merge() {
  const translation = read(code);
  for (const line of readFileSync(input, 'utf8').split(/\r?\n/)) {
    const [namespace, key, text] = line.split('\t');
    if (text) translation[namespace] = { ...translation[namespace], [key]: text.replaceAll('\\n', '\n') };
  }
  write(code, translation);
  console.log(findDifferences(english, translation).join('\n') || `${code}.json is complete.`);
}

/** Keeps what the check compares: tags, placeholders and the ends. */
function makePseudo() {
  const mark = (text) =>
    text.replace(
      /^(\s*)(.*?)(…?\s*)$/s,
      (_, start, words, end) => `${start}⟦${words}${'~'.repeat(Math.ceil(words.length * 0.4))}⟧${end}`,
    );
  const tables = Object.entries(english).map(([namespace, texts]) => [
    namespace,
    Object.fromEntries(Object.entries(texts).map(([key, text]) => [key, mark(text)])),
  ]);
  write(code, Object.fromEntries(tables));
}

if (!code) {
  for (const name of readdirSync(TRANSLATIONS).filter((file) => file.endsWith('.json'))) {
    const language = name.slice(0, -'.json'.length);
    console.log(`${language}: ${findDifferences(english, read(language)).length} differences`);
  }
} else if (values.pseudo) makePseudo();
else if (input) merge();
else exportMissing();
// The server that reads the TypeScript would keep the process alive.
process.exit();
