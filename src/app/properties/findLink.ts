const PREFIX = /^(?:https?:\/\/|mailto:|www[\s\S])/;
const LONGEST_PREFIX = 'https://'.length;
const HOST_CHARACTER = /[A-Za-z0-9.-]/;
const PATH_CHARACTER = /[\w.?,'/+&;%$#=~-]/;
const TWO_LETTERS = /^[A-Za-z]{2}/;
const THREE_LETTERS = /^[A-Za-z]{3}/;

/**
 * Returns the web or mail address with which a text ends, or null. An address is a prefix, a host name, any one
 * character, an ending of two or three letters, an optional colon and a path.
 *
 * One regular expression for all of this takes cubic time, and the texts come from model files. So this reads the text
 * once, from its end.
 */
export function findLink(text: string): string | null {
  let pathStart = text.length;
  while (pathStart > 0 && PATH_CHARACTER.test(text[pathStart - 1])) pathStart--;
  const startsPath = (index: number) => index >= pathStart || (index === pathStart - 1 && text[index] === ':');
  const startsEnding = (index: number) => {
    const letters = text.slice(index, index + 3);
    return (
      (TWO_LETTERS.test(letters) && startsPath(index + 2)) || (THREE_LETTERS.test(letters) && startsPath(index + 3))
    );
  };

  const hostStarts = new Set<number>();
  let linkStart = -1;
  for (let index = text.length - 1; index >= 0; index--) {
    if (HOST_CHARACTER.test(text[index]) && (hostStarts.has(index + 1) || startsEnding(index + 2)))
      hostStarts.add(index);
    const prefix = PREFIX.exec(text.slice(index, index + LONGEST_PREFIX));
    if (prefix && hostStarts.has(index + prefix[0].length)) linkStart = index;
  }
  return linkStart < 0 ? null : text.slice(linkStart);
}
