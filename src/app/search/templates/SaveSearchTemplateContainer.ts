/*
 * Draws one template as a row, with an icon for shared templates at the left and the name beside
 * it. The constructor fixes the layout once; Set then applies a header's data and the colours of
 * the selection state. Set rewrites everything that differs between templates, so the same row can
 * be filled again for another one.
 */
import { VerticalAlignment } from '../../../pyxclientfx/core/enums';
import { TextView } from '../../../pyxclientfx/text/TextView';
import { ContainerView } from '../../../pyxclientfx/views/ContainerView';
import { setShown } from '../../../pyxclientfx/views/helpers/setShown';
import { CreateResourceIconView } from '../../../yarrowui/helpers/views';
import { rowColors } from '../../kit/lists/rowColors';
import { Theme } from '../../kit/theme/Theme';
import type { TemplateHeader } from '../messages';

const ICON_SIZE = 16;
const INSET = 10;
const TEXT_SIZE = 14;

/** A row of the list of templates. */
export class SaveSearchTemplateContainer extends ContainerView {
  private readonly m_icon = CreateResourceIconView('collaboration.png', Theme.foregroundColor, ICON_SIZE, ICON_SIZE);
  private readonly m_name = new TextView();

  constructor() {
    super();
    this.SetBackgroundColor(Theme.listItemBackgroundColor);
    this.m_icon.LeftEdgeMidpoint().Align(this.LeftEdgeMidpoint(), INSET);
    this.AddView(this.m_icon);
    this.m_name.Configure({ id: 'Name', text: { size: TEXT_SIZE, verticalAlignment: VerticalAlignment.Middle } });
    // The left inset is 2 * 10 + 16 = 36: a margin, the icon and another margin. It also applies
    // when the icon is hidden, so names line up.
    this.m_name.FitInView(this, 2 * INSET + ICON_SIZE, 0, INSET, 0);
  }

  Set({ Name, IsShared }: TemplateHeader, isSelected: boolean): void {
    const { background, foreground } = rowColors(isSelected);
    setShown(this.m_icon, IsShared);
    this.m_name.SetText(Name);
    this.m_name.SetTextColor(foreground);
    this.SetBackgroundColor(background);
  }
}
