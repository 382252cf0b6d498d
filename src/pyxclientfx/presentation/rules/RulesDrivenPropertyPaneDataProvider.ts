import type { Message } from '../../core/bridge/Message';
import type { EventType } from '../../core/bridge/messageTypes';
import { PyxClientFx } from '../../core/facade/PyxClientFx';
import { PropertyPaneDataProvider } from '../pane/PropertyPaneDataProvider';
import { includesRuleset, RulesDrivenPresentationMessages } from './messages';
import { type ContentOptions, RulesDrivenPresentationManager } from './RulesDrivenPresentationManager';

/** Supplies a pane with the content of one rule set, and follows the host's updates of it until `OnDestroy`. */
export class RulesDrivenPropertyPaneDataProvider extends PropertyPaneDataProvider {
  constructor(readonly m_rulesetId: string) {
    super();
    PyxClientFx.Messages.AddHandler(this);
  }

  override OnDestroy(): void {
    PyxClientFx.Messages.RemoveHandler(this);
    super.OnDestroy();
  }

  _CreateContentRequestOptions(): ContentOptions {
    return RulesDrivenPresentationManager.CreateContentQueryOptions(this.m_rulesetId);
  }

  _GetMessageTypes(): EventType[] {
    return [RulesDrivenPresentationMessages.Update];
  }

  _HandleMessage(message: Message<typeof RulesDrivenPresentationMessages.Update>): void {
    const rulesetIds = message.GetData()?.Content?.FullUpdateRecords;
    if (rulesetIds) this.OnFullUpdateRequested(rulesetIds);
  }

  OnFullUpdateRequested(rulesetIds: readonly string[] | null): void {
    if (rulesetIds && includesRuleset(rulesetIds, this.m_rulesetId)) this.NotifyContentChanged();
  }
}
