/*
 * Builds the rows of a drop-down list and the frame around the open list. Both row functions
 * return a view that carries its `label`, and a `sublabel` if there is one, so the code that fills
 * rows needn't know their layout.
 */
import { Corners, VerticalAlignment } from '../../pyxclientfx/core/enums';
import { TextView } from '../../pyxclientfx/text/TextView';
import { ContainerView } from '../../pyxclientfx/views/ContainerView';
import { View } from '../../pyxclientfx/views/View';

const PADDING = 8;
const CORNER_RADIUS = 3;
const LABEL = { size: 14, heightAboveSublabel: 20 };
const SUBLABEL = { size: 10, color: 0x808080ff };
const PLAIN_BACKGROUND = 0xffffffff;

/** A row of a filter drop-down. A plain row is its own label. */
export type OptionRow = View & { label: TextView; sublabel?: TextView };

export function createPlainRow(): OptionRow {
  const label = createText(LABEL.size, VerticalAlignment.Middle);
  label.SetBackgroundColor(PLAIN_BACKGROUND);
  return Object.assign(label, { label });
}

export function createBorderedRow(showSublabel: boolean): OptionRow {
  const row = new ContainerView();
  const label = createText(LABEL.size, VerticalAlignment.Middle);
  label.FitInView(row);
  if (!showSublabel) return Object.assign(row, { label });

  // `FitInView` has tied the label to all four edges, and the bottom one must be released before a
  // fixed height can hold. In a row of 40, the label then takes 0 to 20 and the sublabel 20 to 40.
  label._UnsetBottomDependency();
  label.SetHeight(LABEL.heightAboveSublabel);
  const sublabel = createText(SUBLABEL.size, VerticalAlignment.Top);
  sublabel.SetTextColor(SUBLABEL.color);
  sublabel.FitInView(row);
  sublabel.AlignTopToBottom(label);
  return Object.assign(row, { label, sublabel });
}

/** Rounds the open list and repeats its border above the rows, whose opaque backgrounds would hide it. */
export function frameOptions(optionsContainer: ContainerView): void {
  const frame = new View();
  // Copied once, so later changes to the container's border don't reach the frame.
  frame.SetBorderWidth(optionsContainer.GetBorderWidth());
  frame.SetBorderColor(optionsContainer.GetBorderColor());
  // The frame lies over the rows, which must still receive the presses.
  frame.SetDisablePointerEvents();
  frame.FitInView(optionsContainer);
  for (const view of [optionsContainer, frame]) view.SetCornerRadius(CORNER_RADIUS, Corners.Bottom);
}

function createText(size: number, alignment: VerticalAlignment): TextView {
  const view = new TextView();
  view.SetTextSize(size);
  view.SetTextPadding(PADDING, 0, PADDING, 0);
  view.SetTextVerticalAlignment(alignment);
  return view;
}
