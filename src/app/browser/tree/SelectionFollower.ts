import { PyxClientFx } from '../../../pyxclientfx/core/facade/PyxClientFx';
import type { NavNodeKey } from '../../../pyxclientfx/presentation/keys/NavNodeKey';
import { RulesDrivenTreeSelectionHandler } from '../../../pyxclientfx/presentation/rules/RulesDrivenTreeSelectionHandler';
import type { RulesDrivenTreeView } from '../../../pyxclientfx/presentation/rules/RulesDrivenTreeView';
import {
  type SelectionChangeEvent,
  SelectionChangeType,
} from '../../../pyxclientfx/presentation/selection/SelectionChangeEvent';
import type { SelectionListener } from '../../../pyxclientfx/presentation/selection/SelectionManager';
import { ScrollIntoViewDef } from '../../../pyxclientfx/presentation/tree/TreeView';

/** Opens a tree down to the element that was selected elsewhere; a mark under a collapsed row would not be seen. */
export class SelectionFollower implements SelectionListener {
  private m_isRevealing = false;
  private m_waitingKey: NavNodeKey | null = null;

  constructor(private readonly m_tree: RulesDrivenTreeView) {
    PyxClientFx.Selection.AddListener(this);
    m_tree.Lifetime.Add(() => PyxClientFx.Selection.RemoveListener(this));
    this._Reveal(PyxClientFx.Selection.Selection.AsArray());
  }

  _OnSelectionChanged({ IsSubSelection, ChangeType, Keys, Source }: SelectionChangeEvent): void {
    const selects = ChangeType === SelectionChangeType.Add || ChangeType === SelectionChangeType.Replace;
    const isOwn = Source === RulesDrivenTreeSelectionHandler.SourceOf(this.m_tree.RulesetId);
    if (selects && !IsSubSelection && !isOwn) this._Reveal(Keys);
  }

  /** Does nothing for several elements, because no single row stands for all of them. */
  private _Reveal(keys: readonly NavNodeKey[]): void {
    if (keys.length !== 1) return;
    this.m_waitingKey = keys[0];
    this._RevealNext();
  }

  /** One at a time, because each expansion moves the rows that another is looking for. */
  private _RevealNext(): void {
    const key = this.m_waitingKey;
    if (!key || this.m_isRevealing) return;
    this.m_waitingKey = null;
    this.m_isRevealing = true;
    const finish = () => {
      this.m_isRevealing = false;
      this._RevealNext();
    };
    // It rejects if this tree has no row for the element.
    this.m_tree.ExpandNodePaths([[key]], ScrollIntoViewDef.First).Then(finish, finish);
  }
}
