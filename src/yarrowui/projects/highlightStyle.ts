const BOLD = { type: 'bold' };
const YELLOW = { type: 'bgcolor', value: '#FFFF00' };

interface Range {
  startpos: number;
  endpos: number;
}

/** Returns the run list of a formatted text, as JSON, that marks every occurrence of a search text, ignoring case. */
export function getHighlightTextStyle(text: string, highlightText: string, makeTextBold: boolean): string {
  const whole = { startpos: 0, endpos: text.length, transforms: makeTextBold ? [BOLD] : [] };
  const matches = findMatches(text, highlightText.toLowerCase()).map((range) => ({ ...range, transforms: [YELLOW] }));
  return JSON.stringify({ indices: [whole, ...matches] });
}

/** Overlapping occurrences count too. */
function findMatches(text: string, lowerSearch: string): Range[] {
  if (!lowerSearch) return [];
  const lowerText = text.toLowerCase();
  const sources = sourceRanges(text);
  const matches: Range[] = [];
  for (let at = lowerText.indexOf(lowerSearch); at >= 0; at = lowerText.indexOf(lowerSearch, at + 1))
    matches.push({ startpos: sources[at].startpos, endpos: sources[at + lowerSearch.length - 1].endpos });
  return matches;
}

/** For each unit of the lower-cased text, the character that it came from. "İ" lower-cases to two units. */
function sourceRanges(text: string): Range[] {
  let end = 0;
  return [...text].flatMap((character) => {
    const range = { startpos: end, endpos: end + character.length };
    end = range.endpos;
    return Array<Range>(character.toLowerCase().length).fill(range);
  });
}
