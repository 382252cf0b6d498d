import type { ConfigurableMessage } from './manager/eventArgs';

declare module '../core/bridge/messageTypes' {
  interface Events {
    'PyxClientFx.Message.IConfigurable': ConfigurableMessage | null;
  }
}
