import type { IConfigurable } from '../configurableui/items/IConfigurable';
import type { BackstageItemLike } from '../configurableui/manager/BackstagePlaceholder';
import { looselyEquals } from '../core/looselyEquals';
import { UiObject } from '../core/UiObject';
import type { BackstageItemData, BackstageListEntry } from './messages';

/** An entry of the backstage. It keeps its identity, and so its listeners, when the host sends new data. */
export class BackstageItem extends UiObject implements BackstageItemLike {
  private readonly m_properties = new Map<string, unknown>();

  constructor(
    private readonly m_backstage?: IConfigurable | null,
    itemData?: BackstageItemData | null,
  ) {
    super();
    if (m_backstage && itemData) this._CloneProperties(itemData);
  }

  get id(): string {
    return this.GetProperty('id');
  }

  /** Returns the value that the host last sent for a field of the item data. */
  GetProperty<Name extends keyof BackstageItemData>(name: Name): BackstageItemData[Name];
  GetProperty(name: string): unknown;
  GetProperty(name: string): unknown {
    return this.m_properties.get(name);
  }

  /** Merges the data into the item, and broadcasts "Changed" if a field is new or different. */
  _CloneProperties(other: object): void {
    let isChanged = false;
    for (const [name, value] of Object.entries(other)) {
      isChanged ||= !this.m_properties.has(name) || !looselyEquals(this.m_properties.get(name), value);
      this.m_properties.set(name, value);
    }
    if (isChanged) this.BroadcastMessage('Changed');
  }

  /** Asks the host each time. If the host refuses, it never calls back. */
  IsVisible(callback: (isVisible: boolean | null) => void): void {
    this._QueryFlag('isVisible', callback);
  }

  /** Asks the host each time. If the host refuses, it never calls back. */
  IsEnabled(callback: (isEnabled: boolean | null) => void): void {
    this._QueryFlag('isEnabled', callback);
  }

  /** Asks the host to send the entry's data again. */
  Update(): void {
    this.m_backstage?.Request('updateItem', { id: this.id });
  }

  private _QueryFlag(flag: 'isVisible' | 'isEnabled', callback: (value: boolean | null) => void): void {
    this.m_backstage?.Request(flag, { id: this.id }, (reply) =>
      callback((reply as Partial<BackstageListEntry> | undefined)?.[flag] ?? null),
    );
  }
}
