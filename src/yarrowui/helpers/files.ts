import { DOCUMENT_TYPES, findDocumentIcon } from './documentIcons';

export function GetFileNameFromFullPath(path: string): string {
  return path.slice(Math.max(path.lastIndexOf('/'), path.lastIndexOf('\\')) + 1);
}

export function RemoveTrailingPathSeparator(path: string): string {
  return path.replace(/[/\\]$/, '');
}

/** A leading full stop does not start an extension. */
export function RemoveFileNameExtension(fileName: string): string {
  const lastDot = fileName.lastIndexOf('.');
  return lastDot > 0 ? fileName.slice(0, lastDot) : fileName;
}

/** Full stops are replaced too, so pass the name without its extension. */
export function ReplaceFileNameReservedCharsWithSpaces(text: string): string {
  return text.replace(/[*/:<>?\\|+,.;="[\]]/g, ' ');
}

/** Returns the image name of a document's icon. Sizes other than 32, 64 and 128 give 32. */
export function GetIconForFile(fileName?: string | null, size?: number): string {
  return findDocumentIcon(DOCUMENT_TYPES, fileName, size);
}
