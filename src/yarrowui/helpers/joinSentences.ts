/** Japanese and Chinese, whose full stop is wide, have no blank after it. */
export function joinSentences(first: string, second: string): string {
  return first.endsWith('。') ? first + second : `${first} ${second}`;
}
