/** Whether a path starts at the root. A drive letter does not count as one. */
export function isFilePathAbsolute(path: string): boolean {
  return /^[\\/]/.test(path.replace('file://', ''));
}

export function createAndroidStyleFilePath(path: string): string {
  return path.replace('file:///', '/');
}

export function createIosStyleFilePath(path: string): string {
  return createAndroidStyleFilePath(path);
}

export function createWindowsStyleFilePath(path: string): string {
  return path.replace('file:///', '').replace('file://', '').replaceAll('/', '\\');
}

/** Android keeps all resources in one folder, so the folders of a path become part of the name. */
export function convertDirectoryPathToAndroidResourceName(path: string): string {
  return path.replace(/[\\/]/g, '_');
}
