import { Borders, Corners, PropertyGridLayoutType } from '../../core/enums';
import { ColorScheme } from '../../theming/ColorScheme';
import { LayoutScheme } from '../../theming/LayoutScheme';
import { ContainerView } from '../../views/ContainerView';
import { View } from '../../views/View';

/** The order of the scheme's margins. */
const SIDES: readonly Borders[] = [Borders.Left, Borders.Top, Borders.Right, Borders.Bottom];

/** Returns the grid's margin on one side, or -1 for anything but a single side. */
export function GetMargin(side: Borders): number {
  return LayoutScheme.Current.PropertyGridMargins[SIDES.indexOf(side)] ?? -1;
}

/** Returns -1 for an unknown layout type. */
export function getRowHeight(layoutType: PropertyGridLayoutType): number {
  const {
    PropertyGridValueHeight: value,
    PropertyGridLabelHeight: label,
    PropertyGridRowSpacing,
  } = LayoutScheme.Current;
  if (layoutType === PropertyGridLayoutType.Horizontal) return Math.max(value, label) + PropertyGridRowSpacing;
  return layoutType === PropertyGridLayoutType.Vertical ? value + label + PropertyGridRowSpacing / 2 : -1;
}

/** Makes a view one part of a section's box: it spans its holder between the margins and has the box's sides. */
export function styleAsBoxPart(part: View, holder: View, furtherBorders: Borders = Borders.None): void {
  part.SetBorderWidth(LayoutScheme.Current.AccordionBorderWidth, Borders.Left | Borders.Right | furtherBorders);
  part.SetBorderColor(ColorScheme.Current.AccordionBorderColor);
  part.AlignLeftToLeft(holder, GetMargin(Borders.Left));
  part.AlignRightToRight(holder, GetMargin(Borders.Right));
}

/** Creates the strip that closes a section's box at the bottom. */
export function createSectionFooter(): ContainerView {
  const { AccordionCornerRadius } = LayoutScheme.Current;
  const footer = new ContainerView();
  const strip = new View();
  styleAsBoxPart(strip, footer, Borders.Bottom);
  strip.SetBackgroundColor(ColorScheme.Current.AccordionHeaderBackgroundColor);
  strip.SetCornerRadius(AccordionCornerRadius, Corners.Bottom);
  strip.SetHeight(AccordionCornerRadius);
  strip.AlignTopToTop(footer);
  footer.AddView(strip);
  return footer;
}
