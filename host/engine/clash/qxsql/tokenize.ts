import { sprintf } from 'sprintf-js';
import { clashTexts } from '../strings';

export interface Token {
  /** As it was written. */
  text: string;
  /** For a keyword or a name: in lower case, without quotes or brackets. */
  name?: string;
  /** Whether it is a word without quotes, which a keyword has to be. */
  isBare?: boolean;
}

const TOKEN = new RegExp(
  [
    /(?<skipped>\s+|--[^\n]*|\/\*[\s\S]*?\*\/)/,
    /'(?:[^']|'')*'/,
    /"(?<quoted>(?:[^"]|"")*)"/,
    /\[(?<bracketed>[^\]]*)\]/,
    /(?<bare>[\p{L}_][\p{L}\p{N}_$]*)/u,
    /:[\p{L}\p{N}_]+/u,
    /0[xX][\da-fA-F]+|(?:\d+\.?\d*|\.\d+)(?:[eE][-+]?\d+)?/,
    /<>|[<>!=]=|\|\||<<|>>|[-+*/%(),.;<>=&|~]/,
    /(?<stray>[\s\S])/,
  ]
    .map(({ source }) => source)
    .join('|'),
  'gu',
);

/** Splits a statement, without its comments. Throws at an unclosed quote and at a character outside the dialect. */
export function tokenize(statement: string): Token[] {
  const tokens: Token[] = [];
  for (const { 0: text, groups = {} } of statement.matchAll(TOKEN)) {
    if (groups.stray) throw new Error(sprintf(clashTexts.strayCharacter, text));
    if (groups.skipped) continue;
    const name = groups.bare ?? groups.bracketed ?? groups.quoted?.replaceAll('""', '"');
    tokens.push({ text, name: name?.toLowerCase(), isBare: groups.bare !== undefined });
  }
  return tokens;
}
