import { BackstageItem } from './BackstageItem';

/** An entry that opens a frontstage. */
export class BackstageTab extends BackstageItem {
  get frontstageId(): string | undefined {
    return this.GetProperty('frontstageId');
  }
}
