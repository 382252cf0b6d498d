import type { ListOptions } from '../components/BaseListDialog';
import type { ChildGroup } from '../messages';
import { groupStrings } from '../strings';
import { createToolsRow } from './dialogParts';
import { ReorderingDialog } from './ReorderingDialog';

const WIDTH = 350;

/** Sets the order of the subgroups of a manual group. */
export class OrderingDialog extends ReorderingDialog {
  static readonly Configuration: Readonly<ListOptions> = { mustSelectItem: false };

  private m_values: ChildGroup[] = [];

  constructor(private readonly m_callbackValues: (values: ChildGroup[]) => void) {
    super(OrderingDialog.Configuration, groupStrings.Texts.DIALOG_TITLE_FolderOrder);
    const tools = createToolsRow([this.m_orderUpButton, this.m_orderDownButton]);
    this.SetContentView(tools);
    this.SetOkButtonEnabled(true);
    this._SetSize(WIDTH, tools.GetHeight());
  }

  /** Sorts the caller's array in place, so that its indices are those of the rows. */
  SetValues(values: ChildGroup[]): void {
    this.m_values = values.sort((a, b) => b.priority - a.priority);
    this._ShowList();
  }

  GetPropertyStrings(): string[] {
    return this.m_values.map(({ label }) => label);
  }

  HandleOk(): boolean {
    this.m_callbackValues(this.m_values);
    return true;
  }

  /** Each priority stays at its position. */
  protected _Swap(index: number, otherIndex: number): void {
    const values = this.m_values;
    const [first, second] = [values[index], values[otherIndex]];
    [first.priority, second.priority] = [second.priority, first.priority];
    [values[index], values[otherIndex]] = [second, first];
  }
}
