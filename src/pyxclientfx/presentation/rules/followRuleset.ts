import type { Message } from '../../core/bridge/Message';
import type { EventType } from '../../core/bridge/messageTypes';
import { PyxClientFx } from '../../core/facade/PyxClientFx';
import type { ContentDataProvider } from '../content/ContentDataProvider';
import { includesRuleset, RulesDrivenPresentationMessages } from './messages';
import { type ContentOptions, RulesDrivenPresentationManager } from './RulesDrivenPresentationManager';

// biome-ignore lint/suspicious/noExplicitAny: TypeScript requires this signature of a mixin's base
type ProviderClass = abstract new (...args: any[]) => ContentDataProvider;

/**
 * Derives a provider that supplies the content of the rule set `m_rulesetId`, and follows the host's updates of it until
 * `OnDestroy`. The constructor of the subclass sets the field.
 */
export function followRuleset<Provider extends ProviderClass>(Base: Provider) {
  abstract class Follower extends Base {
    m_rulesetId: string;

    // biome-ignore lint/suspicious/noExplicitAny: TypeScript requires this signature for a mixin's constructor
    constructor(...args: any[]) {
      super(...args);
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
  return Follower;
}
