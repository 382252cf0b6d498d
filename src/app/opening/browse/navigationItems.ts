import type { NavigationItem } from '../../../larkspur/repositories/records';
import { uiContext } from '../../../yarrowui/core/uiContext';
import type { ModelInfo } from '../../../yarrowui/modelpicker/messages';

const NAVIGABLE_TYPES = ['FOLDER', 'PROJECT', 'CONNECTEDPROJECT', 'WEFTLINEEDPROJECT'];
const PROJECT_ICON_TYPES = ['Project', 'QuiverdocProject', 'ConnectedProject', 'WeftlineedProject'];
const MODEL_TYPES = ['kelvra'];
/** The Windows desktop host converts the other formats. */
const WPF_MODEL_TYPES = ['kelvra', 'pyx', 'dxf', 'dwg', 'rvm', 'vue', 'ipyxdb'];
/** The first letters of the size units; each unit is 1024 times the one before. */
const UNIT_LETTERS = ['b', 'K', 'M', 'G', 'T'];

/** A repository item in the form that the model picker lists. */
export interface RepositoryEntry extends ModelInfo {
  id: string;
  ksvNavigationItem: NavigationItem;
}

export function IsKsvNavigationItemNavigable(item: NavigationItem): boolean {
  return NAVIGABLE_TYPES.includes(item.FlurryDataType);
}

export function IsKsvNavigationItemDocument(item: NavigationItem): boolean {
  return item.IconType === 'Document';
}

export function IsKsvNavigationItemKelvra({ IconType, Label }: NavigationItem): boolean {
  return isModelType(IconType) || isModelType(Label.slice(Label.lastIndexOf('.') + 1));
}

/** The comparison respects case. */
export function isModelType(type: string): boolean {
  return (uiContext().IsWpfPlatform() ? WPF_MODEL_TYPES : MODEL_TYPES).includes(type);
}

/** Reads a text such as "3 KB". Returns -1 if it is no size. */
export function BytesFromSizeString(sizeString: string): number {
  const [amount, unit = ''] = sizeString.trim().split(' ');
  const number = Number.parseFloat(amount);
  const power = UNIT_LETTERS.indexOf(unit[0]);
  return Number.isFinite(number) && power >= 0 ? Math.floor(number * 1024 ** power) : -1;
}

/** Returns the size of a model file as the repository words it, or the empty text. */
export function getSizeText(item: NavigationItem): string {
  const text = item.SubLabel1?.Value ?? '';
  const isFile = IsKsvNavigationItemKelvra(item) && !IsKsvNavigationItemDocument(item);
  return isFile && BytesFromSizeString(text) >= 0 ? text : '';
}

/** Returns the icon of a folder or project; files have none of their own. */
export function findContainerIcon({ IconType }: NavigationItem): string | undefined {
  if (IconType === 'Folder') return 'foldernavigation_64.png';
  return PROJECT_ICON_TYPES.includes(IconType) ? 'project_64.png' : undefined;
}

export function PreprocessNavigationHandlerResponse(response?: NavigationItem[][] | null): NavigationItem[] {
  return response?.flat() ?? [];
}

/** Leaves out the items that lead to no model. */
export function toEntries(items: NavigationItem[]): RepositoryEntry[] {
  const kinds = [IsKsvNavigationItemNavigable, IsKsvNavigationItemDocument, IsKsvNavigationItemKelvra];
  return items
    .filter((item) => kinds.some((isOfKind) => isOfKind(item)))
    .map((item) => ({
      name: item.Label,
      id: item.Id,
      // There is no local file until the item is downloaded.
      srcPath: '',
      fileSize: 0,
      creationDate: 0,
      expirationDate: 0,
      showIcon: true,
      ksvNavigationItem: item,
    }));
}
