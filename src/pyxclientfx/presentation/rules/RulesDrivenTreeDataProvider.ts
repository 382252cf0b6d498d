/*
 * Connects a tree to the hierarchy of one rule set. The query options put the rule set's id into
 * the requests for nodes, and a message handler turns the host's update messages into
 * notifications for the tree. Updates of other rule sets are filtered out, and each batch that
 * concerns this one ends with a single finish notification.
 */
import type { Message } from '../../core/bridge/Message';
import type { EventType } from '../../core/bridge/messageTypes';
import { PyxClientFx } from '../../core/facade/PyxClientFx';
import type { ITreeNodeFactory } from '../../trees/model/interfaces';
import type { NodeUpdateRecord } from '../nodes/INavNode';
import { type INodesLookup, TreeDataProvider } from '../tree/TreeDataProvider';
import { includesRuleset, RulesDrivenPresentationMessages } from './messages';
import {
  type NodeOptions,
  type NodesListOptions,
  RulesDrivenPresentationManager,
} from './RulesDrivenPresentationManager';

/** Supplies the hierarchy of one rule set, and follows the host's updates of it until `OnDestroy`. */
export class RulesDrivenTreeDataProvider extends TreeDataProvider {
  constructor(
    nodesFactory: ITreeNodeFactory,
    lookup: INodesLookup,
    private readonly m_rulesetId: string,
  ) {
    super(nodesFactory, lookup);
    PyxClientFx.Messages.AddHandler(this);
  }

  override OnDestroy(): void {
    // Unregisters first, so that no update reaches a provider whose base class is already
    // destroyed.
    PyxClientFx.Messages.RemoveHandler(this);
    super.OnDestroy();
  }

  _CreateRootNodesQueryOptions(): NodesListOptions {
    // Passes no page, so the options keep the default of the whole list.
    return RulesDrivenPresentationManager.CreateRootNodesQueryOptions(this.m_rulesetId);
  }

  _CreateChildNodesQueryOptions(): NodesListOptions {
    return RulesDrivenPresentationManager.CreateChildNodesQueryOptions(this.m_rulesetId);
  }

  _CreateNodesPathQueryOptions(): NodeOptions {
    return RulesDrivenPresentationManager.CreateNodesPathQueryOptions(this.m_rulesetId);
  }

  _GetMessageTypes(): EventType[] {
    // The only type subscribed to, which is why _HandleMessage reads the data without checking the
    // type.
    return [RulesDrivenPresentationMessages.Update];
  }

  _HandleMessage(message: Message<typeof RulesDrivenPresentationMessages.Update>): void {
    const hierarchy = message.GetData()?.Hierarchy;
    // One message may carry both lists; single records are then announced before the full update.
    if (hierarchy?.UpdateRecords) this.OnUpdateRequested(hierarchy.UpdateRecords);
    if (hierarchy?.FullUpdateRecords) this.OnFullUpdateRequested(hierarchy.FullUpdateRecords);
  }

  /** Applies the records of this rule set as one batch. */
  private OnUpdateRequested(records: readonly NodeUpdateRecord[]): void {
    const ownRecords = records.filter(({ Node }) => Node.ExtendedData.RulesetId === this.m_rulesetId);
    // Without this, updates of other rule sets would also send a finish notification.
    if (ownRecords.length === 0) return;
    // Hiding a large group updates the check box of every row that was ever scrolled to.
    if (ownRecords.every(({ Type }) => Type === 'Update')) this._WithIndexedItems(() => this._Announce(ownRecords));
    else this._Announce(ownRecords);
    // Sent once per batch: of three records with two for this rule set, two are announced and one
    // finish follows.
    this.NotifyUpdateFinished();
  }

  OnFullUpdateRequested(rulesetIds: readonly string[]): void {
    if (!includesRuleset(rulesetIds, this.m_rulesetId)) return;
    this.NotifyFullUpdateRequested();
    this.NotifyUpdateFinished();
  }

  private _Announce(records: readonly NodeUpdateRecord[]): void {
    // Records are announced in the order received. An insertion without a position counts as 0,
    // the first place among its siblings.
    for (const { Type, Node, Changes, Position = 0 } of records) {
      if (Type === 'Delete') this.NotifyNodeDeleted(Node);
      else if (Type === 'Update') this.NotifyNodeUpdated(Node, Changes);
      else if (Type === 'Insert') this.NotifyNodeInserted(Node, Position);
    }
  }
}
