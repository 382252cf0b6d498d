/*
 * Translates a statement in one pass: the tokenizer splits it, then a loop takes the tokens from
 * left to right, copies most of them and rewrites the rest. A class becomes a subquery that the
 * catalog supplies, and a relationship becomes an ON condition between two aliases. All readers
 * advance one shared position, so each must consume exactly the tokens it replaces. A stack of
 * scopes, one for each open parenthesis, remembers which classes a later USING can join. No syntax
 * tree is built, so other mistakes in the grammar are left for SQLite to report.
 */
import { sprintf } from 'sprintf-js';
import { clashTexts } from '../strings';
import { type Catalog, quoteName } from './Catalog';
import { type Token, tokenize } from './tokenize';

/** The keywords that end a FROM clause. */
const CLAUSES = new Set(['select', 'where', 'group', 'having', 'order', 'limit', 'union', 'intersect', 'except']);
/** After a class, these are not its alias. */
const JOIN_WORDS = new Set(['join', 'inner', 'left', 'right', 'full', 'outer', 'cross', 'natural', 'on', 'using']);
/**
 * True makes the joined class the target. It matters only where both ends are of the same kind.
 */
const DIRECTIONS = new Map([
  ['forward', true],
  ['backward', false],
  ['reverse', false],
]);

/** What is known within one pair of parentheses. */
interface Scope {
  /**
   * While true, a comma introduces another class instead of separating columns.
   */
  isInFrom: boolean;
  isInOrder?: boolean;
  classes: { alias: string; kind: string }[];
}

/**
 * Rewrites one SELECT statement of the scripts' dialect for SQLite: `schema.Class`, `JOIN … USING schema.Relationship`
 * with an optional direction, `GetQxClassId()` and members of structs. Throws for any other kind of statement.
 */
export class Translation {
  readonly #tokens: Token[];
  readonly #words: Set<string>;
  /**
   * The bottom scope is never popped, so there is always a current one.
   */
  readonly #scopes: Scope[] = [{ isInFrom: false, classes: [] }];
  #position = 0;

  /** `replacements` maps tokens, such as ":text", and "LIKE :text" to the text that takes their place. */
  private constructor(
    statement: string,
    private readonly catalog: Catalog,
    private readonly replacements: ReadonlyMap<string, string>,
  ) {
    this.#tokens = tokenize(statement);
    if (this.#tokens.at(-1)?.text === ';') this.#tokens.pop();
    // Collected before translation starts, because a class is looked up at FROM while WHERE or
    // ORDER BY may name its properties later.
    this.#words = new Set(this.#tokens.flatMap(({ name }) => name ?? []));
  }

  static toSql(statement: string, catalog: Catalog, replacements: ReadonlyMap<string, string> = new Map()): string {
    return new Translation(statement, catalog, replacements).#translate();
  }

  get #scope(): Scope {
    return this.#scopes.at(-1)!;
  }

  #translate(): string {
    if (this.#keyword() !== 'select') throw new Error(clashTexts.onlySelectCanBeRun);
    const pieces: string[] = [];
    while (this.#position < this.#tokens.length) pieces.push(this.#next());
    return pieces.join(' ');
  }

  #next(): string {
    // Read before the token is taken, since it looks at the next one.
    const keyword = this.#keyword();
    const { text, name } = this.#take();
    if (text === ';') throw new Error(clashTexts.onlyOneStatementCanBeRun);
    // A recursive statement need never end.
    if (keyword === 'with') throw new Error(clashTexts.withCannotBeUsed);
    // After the closing parenthesis the outer scope is current again, so in `FROM (SELECT a, b …)
    // t, pyx.Model` only the last comma reads a class.
    if (text === '(') this.#scopes.push({ isInFrom: false, classes: [] });
    if (text === ')' && this.#scopes.length > 1) this.#scopes.pop();
    if (CLAUSES.has(keyword)) Object.assign(this.#scope, { isInFrom: false, isInOrder: keyword === 'order' });
    // Starting afresh keeps the second SELECT of a UNION from joining classes of the first.
    if (keyword === 'from') Object.assign(this.#scope, { isInFrom: true, classes: [] });
    if (keyword === 'from' || keyword === 'join' || (text === ',' && this.#scope.isInFrom)) {
      return `${text} ${this.#readClass()}`;
    }
    if (keyword === 'getqxclassid' && this.#skip('(', ')')) return 'QxClassId';
    const comparison = keyword === 'like' && this.replacements.get(`LIKE ${this.#peek()?.text}`);
    // With ESCAPE the original LIKE has to stay, because GLOB takes no such clause.
    if (comparison && this.#peek(1)?.name !== 'escape') {
      this.#position++;
      return comparison;
    }
    const orderColumn = this.#scope.isInOrder && name && this.catalog.orderColumns?.get(name);
    // The name is already taken, so offset -2 is the token before it: `r.IdNumber` is replaced, a
    // plain `IdNumber` is not.
    if (orderColumn && this.#peek(-2)?.text === '.') return quoteName(orderColumn);
    // `ElementSetA.QxSql` becomes `"elementseta_qxsql"`; SQLite ignores the case of column names.
    if (name && this.catalog.structs?.has(name) && this.#skip('.')) return quoteName(`${name}_${this.#take().name}`);
    return this.replacements.get(text) ?? text;
  }

  /** Returns the empty text if a subquery follows. */
  #readClass(): string {
    if (this.#keyword() === 'only') this.#position++;
    const { schema, name, text } = this.#readQualifiedName() ?? { schema: '', ...this.#peek() };
    if (!name) return '';
    // A qualified name has already been consumed, but a plain one was only peeked at.
    if (!schema) this.#position++;
    const found = this.catalog.findClass(schema, name, this.#words);
    if (!found) throw new Error(sprintf(clashTexts.noSuchClass, text));
    const joined = { alias: quoteName(this.#readAlias() ?? name), kind: found.kind };
    // Resolved before the class joins the scope, so that it cannot be matched with itself.
    const condition = this.#readUsing(joined);
    this.#scope.classes.push(joined);
    return `(${found.select}) AS ${joined.alias} ${condition}`;
  }

  #readAlias(): string | undefined {
    if (this.#keyword() === 'as') this.#position++;
    const keyword = this.#keyword();
    if (!this.#peek()?.name || CLAUSES.has(keyword) || JOIN_WORDS.has(keyword)) return undefined;
    return this.#take().name;
  }

  /** The other end is the nearest earlier class that fits. Where both ends fit, the joined class is the target. */
  #readUsing(joined: Scope['classes'][number]): string {
    // The standard `USING (column)` is left in place for SQLite.
    if (this.#keyword() !== 'using' || this.#peek(1)?.text === '(') return '';
    this.#position++;
    const qualified = this.#readQualifiedName();
    if (!qualified) throw new Error(clashTexts.relationshipIsMissing);
    const relationship = this.catalog.findRelationship(qualified.schema, qualified.name);
    if (!relationship) throw new Error(sprintf(clashTexts.noSuchRelationship, qualified.text));
    const { sourceKind, targetKind, condition } = relationship;
    const direction = DIRECTIONS.get(this.#keyword());
    if (direction !== undefined) this.#position++;
    // Joining child `c` to parent `p` by `ElementOwnsChildElements` gives `"c".ParentId =
    // "p".QxInstanceId`; with BACKWARD, `c` is the source and the two swap places.
    const isTarget = sourceKind === targetKind ? (direction ?? true) : joined.kind === targetKind;
    const other = this.#scope.classes.filter(({ kind }) => kind === (isTarget ? sourceKind : targetKind)).at(-1);
    if (!other || joined.kind !== (isTarget ? targetKind : sourceKind)) {
      throw new Error(sprintf(clashTexts.doesNotRelateTheseClasses, qualified.text));
    }
    return `ON ${isTarget ? condition(other.alias, joined.alias) : condition(joined.alias, other.alias)}`;
  }

  #readQualifiedName(): { schema: string; name: string; text: string } | undefined {
    const [schema, dot, name] = [0, 1, 2].map((offset) => this.#peek(offset));
    // Nothing is consumed unless all three tokens fit, so callers can try another reading.
    if (!schema?.name || dot?.text !== '.' || !name?.name) return undefined;
    this.#position += 3;
    return { schema: schema.name, name: name.name, text: `${schema.text}.${name.text}` };
  }

  #peek(offset = 0): Token | undefined {
    return this.#tokens[this.#position + offset];
  }

  /** The next token in lower case if it can be a keyword, or else the empty text. */
  #keyword(): string {
    const token = this.#peek();
    // A quoted `"order"` is thus a name and ends no clause.
    return token?.isBare ? token.name! : '';
  }

  #take(): Token {
    const token = this.#tokens[this.#position++];
    if (!token) throw new Error(clashTexts.statementIsIncomplete);
    return token;
  }

  #skip(...texts: string[]): boolean {
    const matches = texts.every((text, offset) => this.#peek(offset)?.text === text);
    if (matches) this.#position += texts.length;
    return matches;
  }
}
