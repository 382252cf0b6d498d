/** Turns an exception, or the record with which the host refused a request, into the text for a log line. */
export function describeFailure(reason: unknown): string {
  return reason instanceof Error || typeof reason === 'string' ? String(reason) : JSON.stringify(reason);
}
