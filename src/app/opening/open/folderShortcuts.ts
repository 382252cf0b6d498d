import { LOGW } from '../../../pyxclientfx/core/log';
import { GetFileNameFromFullPath, RemoveTrailingPathSeparator } from '../../../yarrowui/helpers/files';
import type { RepositoryStep } from '../../../yarrowui/modelpicker/messages';

/** A recent folder: either one of the desktop or one in a repository. */
export interface FolderShortcut {
  name: string;
  tooltip: string;
  desktopFolderPath?: string;
  shortcutPath?: RepositoryStep[];
}

/** Reads a stored folder: a desktop path, or the JSON text of a path through a repository. Null if it is damaged. */
export function parseFolderShortcut(text: string): FolderShortcut | null {
  if (!text.startsWith('[')) {
    const tooltip = RemoveTrailingPathSeparator(text);
    return { name: GetFileNameFromFullPath(tooltip), tooltip, desktopFolderPath: text };
  }
  const shortcutPath = parseSteps(text);
  if (!shortcutPath) {
    LOGW('Skipped a recent folder whose stored path is damaged');
    return null;
  }
  const labels = shortcutPath.map(({ Label }) => Label);
  return { name: labels[labels.length - 1], tooltip: labels.join(' > '), shortcutPath };
}

function parseSteps(text: string): RepositoryStep[] | null {
  try {
    const steps: (Partial<RepositoryStep> | null)[] = JSON.parse(text);
    return steps.length > 0 && steps.every(isStep) ? steps : null;
  } catch {
    return null;
  }
}

function isStep(step: Partial<RepositoryStep> | null): step is RepositoryStep {
  return step?.Id !== undefined && typeof step.Label === 'string';
}
