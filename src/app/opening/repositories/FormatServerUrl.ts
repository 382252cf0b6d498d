/** Normalises a typed server address: always https, and the service path "ws" unless a path is given. */
export function FormatServerUrl(url: string): string {
  const pieces = url.replaceAll('\\', '/').split('://');
  const hostPart = pieces[1] ?? pieces[0];
  return hostPart.includes('/') ? `https://${hostPart}` : `https://${hostPart}/ws`;
}
