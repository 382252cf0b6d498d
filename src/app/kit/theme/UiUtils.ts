import { uiContext } from '../../../yarrowui/core/uiContext';
import { DOCUMENT_TYPES, findDocumentIcon } from '../../../yarrowui/helpers/documentIcons';

const FILE_SCHEME = 'file://';
/** How far a pane may reach under the iOS status bar. */
const STATUS_BAR_OVERLAP = 4;

/** The app knows other endings of packaged models than the library does. */
const APP_DOCUMENT_TYPES = { ...DOCUMENT_TYPES, kelvra: ['.kelvra', '.qorb'] };

/** On the Windows hosts the slash before the drive letter is removed too. */
export function RemoveFileProtocolPrefix(filename: string): string {
  if (!filename.startsWith(FILE_SCHEME)) return filename;
  const isWindows = uiContext().IsWpfPlatform() || uiContext().IsUniversalWindowsPlatform();
  return filename.slice(FILE_SCHEME.length + (isWindows ? 1 : 0));
}

/** Returns the image name of a document's icon. Sizes other than 32, 64 and 128 give 32. */
export function GetIconForFile(filename?: string | null, size?: number): string {
  return findDocumentIcon(APP_DOCUMENT_TYPES, filename, size);
}

/** The room that a pane along the right edge of the screen keeps free at its top. */
export function GetRightPaneTopMargin(): number {
  if (!uiContext().IsIosPlatform()) return 0;
  const height = uiContext().GetApplicationStatusBarHeightIos();
  return height > STATUS_BAR_OVERLAP ? height - STATUS_BAR_OVERLAP : height;
}
