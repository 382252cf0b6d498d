/*
 * Splits an image id into its scheme and names, and returns a function that puts the matching
 * question to whichever provider it is given. Parsing happens once, so one query can be tried on
 * several providers. A null from the parser means a malformed id, while a null from the query
 * means that this provider has no answer.
 */
import type { Path } from '../../images/paths/Path';
import type { IImageProvider } from './IImageProvider';

/** Asks one provider for one image. */
type ImageQuery = (provider: IImageProvider) => Path | null;

/** Turns an image id such as "QxClassImage://Schema:Class" into a query. Returns null for a malformed id. */
export function parseImageId(imageId: string): ImageQuery | null {
  // Without "://" the scheme is undefined and the switch ends in `default`.
  const [scheme, rest = ''] = splitAtFirst(imageId, '://') ?? [];
  switch (scheme) {
    case 'QxLiteralImage':
      return (provider) => provider.GetLiteralImagePath(rest);
    case 'QxInstanceImage':
      return classQuery('GetQxInstanceImagePath', rest);
    case 'QxClassImage':
      return classQuery('GetQxClassImagePath', rest);
    case 'QxRelationshipClassImage':
      return classQuery('GetQxRelationshipClassImagePath', rest);
    case 'QxPropertyImage':
      return propertyQuery(rest);
    default:
      return null;
  }
}

type ClassImageMethod = Exclude<keyof IImageProvider, 'GetLiteralImagePath' | 'GetQxPropertyImagePath'>;

/** Reads "Schema:Class". */
function classQuery(method: ClassImageMethod, text: string): ImageQuery | null {
  const names = splitAtFirst(text, ':');
  return names && ((provider) => provider[method](...names));
}

/** Reads "Schema:Class--Property". */
function propertyQuery(text: string): ImageQuery | null {
  // The property is cut off first: "S:C--P" gives "S:C" and "P", then "S" and "C".
  const parts = splitAtFirst(text, '--');
  const names = parts && splitAtFirst(parts[0], ':');
  return names && ((provider) => provider.GetQxPropertyImagePath(...names, parts[1]));
}

function splitAtFirst(text: string, separator: string): [before: string, after: string] | null {
  // Later separators stay in the second part, so "A:B:C" gives "A" and "B:C". Empty parts are
  // accepted.
  const index = text.indexOf(separator);
  return index < 0 ? null : [text.slice(0, index), text.slice(index + separator.length)];
}
