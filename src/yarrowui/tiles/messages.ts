import type { NoData } from '../../pyxclientfx/core/bridge/messageTypes';

declare module '../../pyxclientfx/core/bridge/messageTypes' {
  interface Events {
    /** Makes every thumbnail tile hide its delete button. */
    hideDelete: NoData;
  }
}
