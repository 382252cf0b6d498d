import { VaAssert } from '../../core/log';
import type { IToolbarItem } from './IToolbarItem';
import { ToolbarItem } from './ToolbarItem';

type ItemConstructor = new () => IToolbarItem;

/** Creates toolbar items by the name of their type. */
export class ToolbarItemsFactory {
  private static s_instance: ToolbarItemsFactory | null = null;
  private readonly m_customTypes = new Map<string, ItemConstructor>();

  /** Returns a plain item for a type that is not registered. */
  CreateToolbarItem(type: string): IToolbarItem {
    return new (this.m_customTypes.get(type) ?? ToolbarItem)();
  }

  static GetInstance(): ToolbarItemsFactory {
    ToolbarItemsFactory.s_instance ??= new ToolbarItemsFactory();
    return ToolbarItemsFactory.s_instance;
  }

  public IsRegistered(type: string): boolean {
    return this.m_customTypes.has(type);
  }

  Register(type: string, constructor: ItemConstructor): void {
    VaAssert(!this.IsRegistered(type), 'Registering toolbar item type more than once.');
    this.m_customTypes.set(type, constructor);
  }
}
