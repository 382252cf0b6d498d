// The rule for class members, as a function over the texts of all files. `checkMembers.mjs` applies it to the project.
// It relies on the formatter's indentation, which is much faster than parsing.

const NAME = /[A-Za-z_$][\w$]*/g;

/** A class at the top level of a file. Group 1 is its name. */
const CLASS = /^(?:export )?(?:default )?(?:abstract )?class (\w+).*?^}/gms;

/** A member without an access modifier. One that overrides or is abstract answers to another class. */
const MEMBER =
  /^ {2}(?:(?:static|readonly|declare|async|get|set) )*(?!constructor\b)([A-Za-z_$][\w$]*)(?=[?!]?[:(<;]| =)/gm;

const COMMENT_LINE = /^\s*(?:\/\/|\/?\*).*/gm;

const CONSTRUCTOR = /^ {2}(?:private |protected )?constructor\(.*?\) \{/ms;

/** A field that the constructor's parameter declares. */
const PARAMETER = /(?<=^ {4}|\(|, )readonly ([A-Za-z_$][\w$]*)(?=\??:| =)/gm;

/**
 * Returns one message for each member that has no access modifier, although nothing outside its class names it.
 * `texts` has the text of every file that may name a member, by path.
 */
export function findUnusedMembers(texts) {
  const homes = findHomes(texts);
  return [...texts].flatMap(([path, text]) => {
    if (!/^(?:src|host)\/.*(?<!\.test)\.ts$/.test(path)) return [];
    return [...text.matchAll(CLASS)].flatMap((match) => {
      const [classText, className] = match;
      const members = [...classText.matchAll(MEMBER), ...(CONSTRUCTOR.exec(classText)?.[0].matchAll(PARAMETER) ?? [])];
      const names = new Set(
        members.map(([, name]) => name).filter((name) => homes.get(name) === path && !isNative(path, name)),
      );
      if (names.size === 0) return [];
      const others = new Set(text.replace(classText, '').replace(COMMENT_LINE, '').match(NAME));
      return [...names].filter((name) => !others.has(name)).map((name) => describe(path, className, name));
    });
  });
}

/** Scripts compose the names of the host's native methods, such as `View_SetId`. */
const isNative = (path, name) => path.startsWith('host/') && /^[A-Z]/.test(name);

/** Maps each name to the path of the only file that has it, or to null if there are several. */
function findHomes(texts) {
  const homes = new Map();
  for (const [path, text] of texts) {
    for (const name of new Set(text.match(NAME))) homes.set(name, homes.has(name) ? null : path);
  }
  return homes;
}

function describe(path, className, name) {
  const advice = 'make it private, delete it, or write `public` if hosts or outside scripts use it';
  return `${path}: nothing outside ${className} uses ${name}: ${advice}`;
}
