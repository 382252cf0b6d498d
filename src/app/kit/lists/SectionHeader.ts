/*
 * Draws a section header that shows by a plus or a minus whether its section is open. A list gets
 * these headers through UseIn, which sets the list's callbacks: the list creates a header, has it
 * labelled, and tells it when its section opens or closes. The header doesn't open the section
 * itself on a key press; it passes the press on to OnPressGesture, and its icon changes when the
 * list calls back.
 */
import { VerticalAlignment } from '../../../pyxclientfx/core/enums';
import { CreateResourceIconView } from '../../../pyxclientfx/images/iconUtils';
import type { ExpandableListView } from '../../../pyxclientfx/lists/ExpandableListView';
import { TextView } from '../../../pyxclientfx/text/TextView';
import { ContainerView } from '../../../pyxclientfx/views/ContainerView';
import { setShown } from '../../../pyxclientfx/views/helpers/setShown';
import type { View } from '../../../pyxclientfx/views/View';
import type { ViewDescription } from '../../../pyxclientfx/views/ViewDescription';
import { pressByKeyboard } from '../../../yarrowui/helpers/pressByKeyboard';
import { Theme } from '../theme/Theme';

const HEIGHT = 32;
const ICON_SIZE = 24;
const LEFT_INSET = 10;
const GAP = 4;
const TEXT_SIZE = 14;

/** The header of a section of an expandable list: a plus or a minus, and the section's label. */
export class SectionHeader extends ContainerView {
  readonly label = new TextView();
  /**
   * Both icons are created at the same place, and SetExpanded shows one of them at a time.
   */
  private readonly m_plus = this._AddIcon('expand_box_plus.png');
  private readonly m_minus = this._AddIcon('expand_box_minus.png');
  private m_isExpanded = false;

  /** Gives a list these headers. A header whose section has no label is hidden. */
  static UseIn(
    list: ExpandableListView,
    labelOf: (section: number) => string | undefined,
    onExpansion?: (section: number, isExpanded: boolean) => void,
  ): void {
    // Makes the handler for one direction, so opening and closing share the same steps. The header
    // is updated first, so `onExpansion` already finds it in its new state.
    const follow = (isExpanded: boolean) => (header: SectionHeader, section: number) => {
      header.SetExpanded(isExpanded);
      onExpansion?.(section, isExpanded);
    };
    list.SetSectionHeaderHeight(HEIGHT);
    list.CreateSectionHeaderView = () => new SectionHeader();
    list.ConfigureSectionHeaderView = (header: SectionHeader, section) => header.SetLabel(labelOf(section));
    list.OnSectionExpanded = follow(true);
    list.OnSectionCollapsed = follow(false);
  }

  constructor() {
    super();
    this.SetBackgroundColor(Theme.listHeaderBackgroundColor);
    this.label.Configure({
      text: { size: TEXT_SIZE, color: Theme.listHeaderForegroundColor, verticalAlignment: VerticalAlignment.Middle },
    });
    // Starts the text to the right of the icon, at 10 + 24 + 4 = 38.
    this.label.FitInView(this, LEFT_INSET + ICON_SIZE + GAP);
    // Needed from the start: until this call has hidden the minus, both icons lie on top of each
    // other.
    this.SetExpanded(false);
    pressByKeyboard(this, () => this.OnPressGesture());
  }

  SetLabel(label: string | undefined): void {
    // Also shows the header again if an earlier call without a label had hidden it. While hidden,
    // it keeps its old text and id.
    setShown(this, label !== undefined);
    if (label === undefined) return;
    this.label.SetText(label);
    // The label becomes part of the id: "Walls" gives "Section_Walls". Two sections with the same
    // label get the same id.
    this.SetPlatformTargetId(`Section_${label}`);
  }

  override _Describe(): ViewDescription {
    return { ...super._Describe(), isExpanded: this.m_isExpanded };
  }

  private SetExpanded(isExpanded: boolean): void {
    this.m_isExpanded = isExpanded;
    setShown(this.m_minus, isExpanded);
    setShown(this.m_plus, !isExpanded);
  }

  private _AddIcon(name: string): View {
    const icon = CreateResourceIconView(name, Theme.listHeaderForegroundColor, ICON_SIZE, ICON_SIZE);
    icon.LeftEdgeMidpoint().Align(this.LeftEdgeMidpoint(), LEFT_INSET);
    this.AddView(icon);
    return icon;
  }
}
