import type { RepositoryType } from '../../../larkspur/repositories/records';
import { IsMobile } from '../../kit/IsMobile';
import { repositoriesStrings } from '../strings';

export const COMPUTER_ID = '-1';
export const DEVICE_ID = '-2';
const DEFAULT_ICON = 'server_48.png';

/** A row of the repositories page: a repository, or a place for local files. */
export interface RepositoryListItem {
  Id: string;
  Label: string;
  Description: string;
  IconType: string;
  Type?: RepositoryType;
}

export const RepositoryIconTypeToFileNameMap = new Map([
  ['Repository.MyComputer', 'device_desktop_48.png'],
  ['Repository.OnDevice', 'device_mobile_48.png'],
  ['VantrelWeftline', 'org_vw_48.png'],
]);

/** All kinds of document server share one icon. */
export function IconFileNameFromRepositoryIconType(iconType: string): string {
  return RepositoryIconTypeToFileNameMap.get(iconType) ?? DEFAULT_ICON;
}

export function IsWeftlineRepositoryItem(item: RepositoryListItem): boolean {
  return item.IconType === 'VantrelWeftline';
}

/** True for a connection that the user has made, and can edit and delete. */
export function isUserConnection(item: RepositoryListItem): boolean {
  return item.Id !== COMPUTER_ID && item.Id !== DEVICE_ID && !IsWeftlineRepositoryItem(item);
}

/** Desktop hosts offer their file picker, mobile hosts their model cache; a mobile host may have a picker too. */
export function getLocalEntries(hasFilePicker: boolean): RepositoryListItem[] {
  const texts = repositoriesStrings.Texts;
  const device = { Id: DEVICE_ID, Label: texts.LABEL_OnDevice, Description: '', IconType: 'Repository.OnDevice' };
  const computer = {
    Id: COMPUTER_ID,
    Label: texts.LABEL_Computer,
    Description: texts.LABEL_ComputerDescription,
    IconType: 'Repository.MyComputer',
  };
  if (!IsMobile()) return [computer];
  return hasFilePicker ? [device, computer] : [device];
}
