/** Messages of the script engine that name only members and variables. Its others may quote what a user has typed. */
const NAMES_ONLY =
  /^Cannot (read|set|destructure) propert|^Cannot convert undefined or null|is not (a function|iterable|defined)$/;

/** What a log line may say about why a promise was rejected. */
export function describeRejection(reason: unknown): string {
  if (!(reason instanceof Error)) return describeHostFailure(reason);
  const title = NAMES_ONLY.test(reason.message) ? `${reason.name}: ${reason.message}` : reason.name;
  const frames = reason.stack?.split('\n').filter((line) => /^\s+at /.test(line)) ?? [];
  return [title, ...frames.slice(0, 5)].join('\n');
}

/** What a log line may say about an exception of the host's, or its refusal of a request: the host's own message. */
export function describeHostFailure(failure: unknown): string {
  if (typeof failure === 'string') return failure;
  if (typeof failure !== 'object' || failure === null) return typeof failure;
  const { name, message } = failure as Partial<Error>;
  // The engine wrote this one, and quotes the text that it could not parse.
  if (name === 'SyntaxError') return name;
  return typeof message === 'string' ? message : `{ ${Object.keys(failure).join(', ')} }`;
}
