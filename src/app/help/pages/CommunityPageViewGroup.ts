/*
 * Builds a backstage page with a view that invites the user to visit the community, and opens the
 * configured address outside the app when its button is pressed.
 */
import { VaCommunityView } from '../../../yarrowui/community/VaCommunityView';
import { BackstagePageViewGroup } from '../../kit/pages/BackstagePageViewGroup';
import { HelpAddresses, openLink } from '../links';
import { communityStrings } from './strings';

/** Leads to the user community's web site. */
export class CommunityPageViewGroup extends BackstagePageViewGroup {
  static readonly l10n = communityStrings.Texts;

  override GetName(): string {
    return 'Community';
  }

  override OnLoad(): void {
    this._BuildPage(communityStrings, 'BSTAB_LABEL_Community', () => {
      const view = new VaCommunityView(communityStrings.Texts.LABEL_VisitCommunity);
      // The method is looked up at the time of the press, so an override in a subclass takes
      // effect.
      view.OnVisitButtonPressed = () => this.OnVisitButtonPressed();
      return view;
    });
  }

  public OnVisitButtonPressed(): void {
    openLink(HelpAddresses.community);
  }
}
