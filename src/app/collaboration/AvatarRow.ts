import type { PackedColor } from '../../pyxclientfx/core/colors';
import { ResourcePath } from '../../pyxclientfx/images/paths/ResourcePath';
import { View } from '../../pyxclientfx/views/View';
import type { ViewDescription } from '../../pyxclientfx/views/ViewDescription';
import { onPress } from '../../yarrowui/helpers/pressByKeyboard';
import { TessivaneListItemView } from '../kit/lists/TessivaneListItemView';
import { Theme } from '../kit/theme/Theme';
import { presenceColorOf, presenceTextOf } from './constants';
import type { CollaborationUser } from './messages';

export const ROW_ICON_SIZE = 25;
const STRIP_WIDTH = 5;
const TEXT_SIZE = 16;

/** A user in a list: a strip in the colour of their presence, an avatar and the name. */
export class AvatarRow extends TessivaneListItemView {
  declare readonly icon: NonNullable<TessivaneListItemView['icon']>;
  private readonly m_presenceStrip = new View();
  user: CollaborationUser | null = null;
  private m_isSelected = false;

  constructor(
    avatarInset: number,
    private readonly m_background: PackedColor,
    onPressed: (user: CollaborationUser) => void,
  ) {
    super(TessivaneListItemView.iconViewType);
    this.m_presenceStrip.SetDimensions(STRIP_WIDTH, ROW_ICON_SIZE);
    this.m_presenceStrip.SetDisablePointerEvents();
    this.m_presenceStrip.LeftEdgeMidpoint().Align(this.LeftEdgeMidpoint());
    this.AddView(this.m_presenceStrip);
    this.icon.SetDimensions(ROW_ICON_SIZE, ROW_ICON_SIZE);
    this.icon._UnsetBottomDependency();
    this.icon.LeftEdgeMidpoint().Align(this.LeftEdgeMidpoint(), avatarInset);
    this.label.Configure({ text: { size: TEXT_SIZE, color: Theme.foregroundColor } });

    onPress(this, () => this.user && onPressed(this.user));
  }

  ShowUser(user: CollaborationUser, isSelected: boolean): void {
    this.user = user;
    this.m_isSelected = isSelected;
    this.label.SetText(user.name);
    // A list that becomes empty drops the pictures of its rows.
    this.icon.SetPath(new ResourcePath('useravatar.png'));
    this.m_presenceStrip.SetBackgroundColor(presenceColorOf(user.status));
    this.SetBackgroundColor(isSelected ? Theme.highlightBackgroundColor : this.m_background);
  }

  /** The strip tells the presence by colour alone, so the name that screen readers get includes it. */
  override _Describe(): ViewDescription {
    const name = this.user ? `${this.user.name}, ${presenceTextOf(this.user.status)}` : undefined;
    return { ...super._Describe(), role: 'option', name, isSelected: this.m_isSelected };
  }
}
