/*
 * Loads the texts of the information pages, publishes three view classes on Tessivane, and
 * registers each page's view group under the name by which a container loads it.
 */
import { publish } from '../../../pyxclientfx/core/publishing/namespaces';
import { ViewGroup } from '../../../pyxclientfx/views/ViewGroup';
import { Tessivane } from '../../kit/Tessivane';
import { AboutBackButton } from './AboutBackButton';
import { AboutPageViewGroup } from './AboutPageViewGroup';
import { CommunityPageViewGroup } from './CommunityPageViewGroup';
import { NewsPageViewGroup } from './NewsPageViewGroup';
import { AboutUi } from './strings';

export function installInformationPages(): void {
  AboutUi.Load();
  publish(Tessivane, { AboutBackButton, AboutPageViewGroup, CommunityPageViewGroup });
  ViewGroup.RegisterViewGroupConstructor(AboutPageViewGroup, 'About');
  ViewGroup.RegisterViewGroupConstructor(CommunityPageViewGroup, 'Community');
  // The news page is only registered, not published, so code here reaches it by name.
  ViewGroup.RegisterViewGroupConstructor(NewsPageViewGroup, 'News');
}
