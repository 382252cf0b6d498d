import type { TextRun } from './PortableUiTextView';

/** A tag, or the text up to the next one. A "<" that starts no tag counts as text. */
const TOKEN = /<(\/?)([a-z][a-z0-9]*)\b((?:[^<>"']|"[^"]*"|'[^']*')*)>|[^<]+|</gi;
const HREF = /\bhref\s*=\s*(?:"([^"]*)"|'([^']*)'|(\S+))/i;
const STYLES = new Map(Object.entries({ b: 'bold', strong: 'bold', i: 'italic', em: 'italic' }));
const ENTITIES = new Map(Object.entries({ amp: '&', lt: '<', gt: '>', quot: '"', apos: "'", nbsp: '\u00a0' }));
const LARGEST_CODE_POINT = 0x10ffff;

/**
 * Turns markup into plain text with bold, italic and linked runs. Other tags are dropped and no element is ever created,
 * so markup cannot run script.
 */
export function parseMarkup(markup: string): { text: string; runs: TextRun[] } {
  const source = markup.replace(/<(script|style)\b.*?(<\/\1>|$)/gis, '');
  const runs: TextRun[] = [];
  const openRuns = new Map<string, TextRun>();
  let text = '';
  for (const [token, slash, tagName, attributes] of source.matchAll(TOKEN)) {
    const tag = tagName?.toLowerCase();
    if (!tag) {
      text += decodeEntities(token);
      for (const run of openRuns.values()) run.endpos = text.length;
    } else if (tag === 'br' || (tag === 'p' && !slash && text)) {
      text += '\n';
    } else if (slash) {
      openRuns.delete(tag);
    } else {
      const run = { startpos: text.length, endpos: text.length, transforms: getTransforms(tag, attributes) };
      if (run.transforms.length === 0) continue;
      runs.push(run);
      openRuns.set(tag, run);
    }
  }
  return { text, runs };
}

function getTransforms(tag: string, attributes: string): TextRun['transforms'] {
  if (STYLES.has(tag)) return [{ type: STYLES.get(tag) }];
  const href = tag === 'a' ? HREF.exec(attributes) : null;
  return href ? [{ type: 'hyperlink', uri: decodeEntities(href[1] ?? href[2] ?? href[3]) }] : [];
}

function decodeEntities(text: string): string {
  return text.replace(/&(?:#(\d+|x[\da-f]+)|(\w+));/gi, (entity, number?: string, name = '') => {
    if (!number) return ENTITIES.get(name) ?? entity;
    const code = Number(`0${number}`);
    return code <= LARGEST_CODE_POINT ? String.fromCodePoint(code) : entity;
  });
}
