/*
 * Publishes three community classes on the global object, where scripts can reach them by name
 * without an import.
 */
import { publish } from '../../pyxclientfx/core/publishing/namespaces';
import { RSSBackButton } from './RSSBackButton';
import { VaCommunityView } from './VaCommunityView';
import { YarrowUiNewsFeedView } from './YarrowUiNewsFeedView';

export function installCommunity(): void {
  publish(globalThis, { RSSBackButton, VaCommunityView, YarrowUiNewsFeedView });
}
