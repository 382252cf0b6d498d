import { BaseListDialog } from '../components/BaseListDialog';
import { createToolButton } from './dialogParts';

/** A list dialog whose selected row can be moved up and down. The subclass places the two buttons. */
export abstract class ReorderingDialog extends BaseListDialog {
  readonly m_orderUpButton = createToolButton(
    () => this.OnOrderUpButtonClicked(),
    'chevronup_light_16.png',
    'TOOLTIP_MoveUp',
  );
  readonly m_orderDownButton = createToolButton(
    () => this.OnOrderDownButtonClicked(),
    'chevrondown_light_16.png',
    'TOOLTIP_MoveDown',
  );
  m_selectedIndex = -1;

  /** The texts of the rows. */
  abstract GetPropertyStrings(): string[];
  protected abstract _Swap(index: number, otherIndex: number): void;

  HandleItemSelected(index: number): void {
    this.m_selectedIndex = index;
  }

  OnOrderUpButtonClicked(): void {
    this._MoveTo(this.m_selectedIndex - 1);
  }

  OnOrderDownButtonClicked(): void {
    this._MoveTo(this.m_selectedIndex + 1);
  }

  /** Shows the rows anew, and selects the one at the index if there is one. */
  protected _ShowList(selectedIndex = -1): void {
    const texts = this.GetPropertyStrings();
    this.m_selectedIndex = -1;
    this.setItemList(texts);
    if (!(selectedIndex in texts)) return;
    this.selectIndex(selectedIndex);
    this.m_itemList.ScrollItemIntoView(selectedIndex);
  }

  private _MoveTo(index: number): void {
    if (this.m_selectedIndex < 0 || !(index in this.GetPropertyStrings())) return;
    this._Swap(this.m_selectedIndex, index);
    this._ShowList(index);
  }
}
