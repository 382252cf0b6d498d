/*
 * Holds the message texts of the model cache, passed to `hostTexts` under one name, with `sprintf`
 * placeholders where a value belongs.
 */
import { hostTexts } from '../../language/texts';

/**
 * Placeholders must match their callers: `FormatVersionError` passes the file's version first and
 * the host's second.
 */
export const cacheTexts = hostTexts('Host.Cache', {
  anotherModelWasOpened: 'Another model was opened meanwhile.',
  sampleCannotBeDeleted: 'A sample cannot be deleted.',
  modelCouldNotBeRead: 'The model could not be read: %s',
  unreadableName: '%s (unreadable)',
  modelIsGone: 'This model is no longer on this device.',
  fileIsDamaged:
    '“%s” cannot be opened, because its file on this device is damaged. Delete it, and then import or download it again. What you have made for this model is kept.',
  wrongFormatVersion: 'The file has format version %1$s, and this app reads version %2$s.',
  openPackageAlone:
    'A packaged model (.kelvra) can only be opened by itself. Choose it alone, or choose IFC files only.',
  favoritesWereNotChanged: 'The favorites were not changed',
  nameAndMore: '%1$s and %2$s more',
});
