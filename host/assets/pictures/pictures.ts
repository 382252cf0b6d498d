const urls = import.meta.glob<string>('./*.webp', { eager: true, query: '?url&no-inline', import: 'default' });

/** Returns a picture of the app's package by its resource name, whatever its extension. The page measures it. */
export function findPackagedPicture(resourceName: string): { url: string; width: 0; height: 0 } | null {
  const url = urls[`./${resourceName.replace(/\.\w+$/, '')}.webp`];
  return url ? { url, width: 0, height: 0 } : null;
}
