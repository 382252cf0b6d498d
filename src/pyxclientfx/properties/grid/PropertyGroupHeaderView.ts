/*
 * Draws the top of a category's box and mirrors the section's state without deciding it. The grid
 * fills in the category and label text through requests tracked by Configuration, which matters
 * because headers are reused. Expansion comes back from the list: a pointer or key press ends up
 * at the header, the list opens or closes the section, and the grid's callbacks then call
 * SetExpanded to swap the icon.
 */
import { Borders, Corners, VerticalAlignment } from '../../core/enums';
import { isPressKey } from '../../core/input/isPressKey';
import type { KeyEvent } from '../../core/input/KeyEvent';
import { LatestRequest } from '../../core/lifetime/LatestRequest';
import { IconView } from '../../images/IconView';
import { PlatformResourcePath } from '../../images/paths/PlatformResourcePath';
import { TextView } from '../../text/TextView';
import { ColorScheme } from '../../theming/ColorScheme';
import { LayoutScheme } from '../../theming/LayoutScheme';
import { ContainerView } from '../../views/ContainerView';
import type { ViewDescription } from '../../views/ViewDescription';
import { styleAsBoxPart } from './gridLooks';
import type { PropertyCategory } from './PropertyDataProvider';

/** The top of a section's box in a property grid: an expand icon and the category's label. */
export class PropertyGroupHeaderView extends ContainerView {
  /**
   * Set by the grid together with the label text, and null while no category is known for the
   * section.
   */
  Category: PropertyCategory | null = null;
  /** The list reuses headers, so only the answer for the newest section may be shown. */
  readonly Configuration = new LatestRequest(this.Lifetime);
  private readonly m_icon = new IconView();
  private readonly m_label = new TextView();
  private m_isExpanded = false;

  constructor() {
    super();
    const colors = ColorScheme.Current;
    const sizes = LayoutScheme.Current;
    const { m_icon: icon, m_label: label } = this;
    this.SetBackgroundColor(ColorScheme.Transparent);
    this.SetFocusable(true);

    const wrapper = new ContainerView();
    styleAsBoxPart(wrapper, this, Borders.Top);
    wrapper.SetBackgroundColor(colors.AccordionHeaderBackgroundColor);
    wrapper.SetCornerRadius(sizes.AccordionCornerRadius, Corners.Top);
    // The gap that separates this box from the section above. The grid adds the same spacing to
    // the section header height, so the gap does not make the box itself lower.
    wrapper.AlignTopToTop(this, sizes.PropertyGridGroupSpacing);
    wrapper.AlignBottomToBottom(this);
    // A press must reach the header itself, which the list listens to.
    wrapper.SetDisablePointerEvents();

    icon.SetIconColor(colors.AccordionHeaderForegroundColor);
    icon.SetDimensions(sizes.AccordionChevronViewDimension, sizes.AccordionChevronViewDimension);
    icon.AlignTopToTop(wrapper, sizes.AccordionChevronTopInset);
    icon.AlignLeftToLeft(wrapper, sizes.AccordionChevronLeftInset);
    // Gives the icon its first image, since a new header would otherwise have none until the list
    // reports an expansion.
    this.SetExpanded(false);
    wrapper.AddView(icon);

    label.SetTextSize(sizes.AccordionHeaderTextSize);
    label.SetTextColor(colors.AccordionHeaderForegroundColor);
    label.SetTextVerticalAlignment(VerticalAlignment.Middle);
    label.SetHeight(sizes.AccordionHeaderHeight);
    // Tied to the icon's middle, so the text follows when the scheme's chevron insets or
    // dimensions change.
    label.LeftEdgeMidpoint().Align(icon.RightEdgeMidpoint());
    wrapper.AddView(label);
    this.AddView(wrapper);
  }

  SetExpanded(isExpanded: boolean): void {
    this.m_isExpanded = isExpanded;
    this.m_icon.SetPath(new PlatformResourcePath(isExpanded ? 'expand_box_minus.png' : 'expand_box_plus.png'));
  }

  SetLabelText(text: string): void {
    this.m_label.SetText(text);
  }

  override OnKeyDown(event: KeyEvent): boolean {
    if (!isPressKey(event)) return super.OnKeyDown(event);
    // A held key sends repeats, which are consumed but not acted on. Otherwise the section would
    // flip open and shut for as long as the key is down.
    if (!event.IsRepeat) this.OnPressGesture();
    return true;
  }

  override _Describe(): ViewDescription {
    return { ...super._Describe(), isExpanded: this.m_isExpanded };
  }
}
