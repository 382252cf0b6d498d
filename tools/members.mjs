// The rule for class members, as a function over the texts of all files. `checkMembers.mjs` applies it to the project.
// It finds members by the formatter's indentation, and asks the compiler only which member a name stands for.
import { SyntaxKind } from 'typescript/ast';
import { API } from 'typescript/sync';

/** A class at the top level of a file. Group 1 is its name. */
const CLASS = /^(?:export )?(?:default )?(?:abstract )?class (\w+).*?^}/gms;

/** A member without an access modifier. One that overrides or is abstract answers to another class. */
const MEMBER =
  /^ {2}(?:(?:static|readonly|declare|async|get|set) )*(?!constructor\b)([A-Za-z_$][\w$]*)(?=[?!]?[:(<;]| =)/gm;

const CONSTRUCTOR = /^ {2}(?:private |protected )?constructor\(.*?\) \{/ms;

/** A field that the constructor's parameter declares. */
const PARAMETER = /(?<=^ {4}|\(|, )readonly ([A-Za-z_$][\w$]*)(?=\??:| =)/gm;

const COMMENT_LINE = /^\s*(?:\/\/|\/?\*).*/gm;

/** A member that a subclass, or a method that an object literal, declares anew. */
const REDECLARED =
  /\b(?:override|abstract|declare) (?:\w+ )*([A-Za-z_$][\w$]*)|^ {4,}(?:async )?([A-Za-z_$][\w$]*)\(.*\)(?:: .*)? \{(?:$|\})/gm;

/** Where a name can stand for a member: after a dot, in quotes, in a pattern or in an interface. */
const USE = /(?<=[.'"`]|[{,;]\s*|^\s+(?:readonly )?)[A-Za-z_$][\w$]*(?=\W)/gm;

/** Objects of any class may be used through these, so they count as uses of all members of that name. */
const SHAPES = new Set([SyntaxKind.PropertySignature, SyntaxKind.MethodSignature, SyntaxKind.BindingElement]);

/**
 * Returns one message for each member that has no access modifier, although nothing outside its class names it.
 * `texts` has the text of every file that may name a member, by its path below `root`, which ends with a slash.
 */
export function findUnusedMembers(root, texts) {
  const api = new API({ cwd: root });
  try {
    const { checker } = api.createSnapshot({ openProjects: [`${root}tsconfig.json`] }).getProjects()[0];
    const unused = findUnused(texts, (path, positions) => checker.getSymbolAtPosition(`${root}${path}`, positions));
    // A getter and its setter are one member.
    return [...new Set(unused.map(describe))];
  } finally {
    api.close();
  }
}

function describe({ path, className, name }) {
  const advice = 'make it private, delete it, or write `public` if hosts or outside scripts use it';
  return `${path}: nothing outside ${className} uses ${name}: ${advice}`;
}

function findUnused(texts, symbolsAt) {
  const byFile = [...texts].map(([path, text]) => findMembers(path, text)).filter(({ length }) => length > 0);
  const members = byFile.flat();
  const declared = mapDeclarations(byFile, symbolsAt);
  /** The members of each name whose use has not been found yet. */
  const unused = new Map(members.map(({ name }) => [name, new Set()]));
  for (const member of members) unused.get(member.name).add(member);

  for (const [path, text] of texts) {
    const code = text.replace(COMMENT_LINE, (line) => ' '.repeat(line.length));
    for (const [, inherited, inLiteral] of code.matchAll(REDECLARED)) unused.get(inherited ?? inLiteral)?.clear();
    const uses = [...code.matchAll(USE)].filter(([name]) => unused.get(name)?.size);
    const positions = uses.map(({ index }) => index);
    const symbols = path.endsWith('.ts') && positions.length > 0 ? symbolsAt(path, positions) : [];
    uses.forEach(([name], i) => {
      const declarations = symbols[i]?.declarations;
      if (!declarations || declarations.some(({ kind }) => SHAPES.has(kind))) unused.get(name).clear();
      for (const member of (declarations ?? []).flatMap((declaration) => declared.get(keyOf(declaration)) ?? [])) {
        const isInside = member.path === path && member.start <= positions[i] && positions[i] < member.end;
        if (!isInside) unused.get(name).delete(member);
      }
    });
  }
  return members.filter((member) => unused.get(member.name).has(member));
}

function findMembers(path, text) {
  if (!/^(?:src|host)\/.*(?<!\.test)\.ts$/.test(path)) return [];
  return [...text.matchAll(CLASS)].flatMap((match) => {
    const [classText, className] = match;
    const start = match.index;
    const constructor = CONSTRUCTOR.exec(classText);
    const toMember = (from) => (found) => ({
      path,
      className,
      name: found[1],
      position: from + found.index + found[0].lastIndexOf(found[1]),
      start,
      end: start + classText.length,
    });
    return [
      ...[...classText.matchAll(MEMBER)].map(toMember(start)),
      ...[...(constructor?.[0].matchAll(PARAMETER) ?? [])].map(toMember(start + (constructor?.index ?? 0))),
    ].filter(({ name }) => !isNative(path, name));
  });
}

/** Scripts compose the names of the host's native methods, such as `View_SetId`. */
const isNative = (path, name) => path.startsWith('host/') && /^[A-Z]/.test(name);

/** Maps the compiler's declarations to members. */
function mapDeclarations(byFile, symbolsAt) {
  const declared = new Map();
  for (const members of byFile) {
    const positions = members.map(({ position }) => position);
    symbolsAt(members[0].path, positions).forEach((symbol, i) => {
      for (const declaration of symbol.declarations) {
        const key = keyOf(declaration);
        declared.set(key, [...(declared.get(key) ?? []), members[i]]);
      }
    });
  }
  return declared;
}

const keyOf = ({ path, index }) => `${path}:${index}`;
