/*
 * Stacks a bold title over a wrapping hint, both centred, in a container that the caller has to
 * add and place. The hint is returned as well, so that the caller can still reach it; the title is
 * not.
 */
import { FontWeight, HorizontalAlignment, LineBreakMode, VerticalAlignment } from '../../pyxclientfx/core/enums';
import { TextView } from '../../pyxclientfx/text/TextView';
import { PlatformTextSizes } from '../../pyxclientfx/theming/platformStyles';
import { ContainerView } from '../../pyxclientfx/views/ContainerView';
import type { TextConfiguration } from '../../yarrowui/extensions/configure';
import { LayoutScheme } from './LayoutScheme';

/** What a list shows while it has no rows: a title, and below it a hint at what to do. */
export function createEmptyView(titleText: string, hintText: string): { view: ContainerView; hint: TextView } {
  const { smallMargin, mediumMargin } = LayoutScheme;
  const { Title, Body } = PlatformTextSizes.Current;
  const view = new ContainerView();
  const title = createText({ text: titleText, size: Title, weight: FontWeight.Bold });
  const hint = createText({ text: hintText, size: Body, lineBreakMode: LineBreakMode.WordWrap });
  hint.SetIsMultiline(true);
  view.FillV([title, smallMargin, hint], smallMargin, mediumMargin, smallMargin, null);
  return { view, hint };
}

function createText(text: TextConfiguration): TextView {
  const view = new TextView();
  // The alignments come after the spread, so they win over any that `text` brings along.
  view.Configure({
    text: { ...text, alignment: HorizontalAlignment.Center, verticalAlignment: VerticalAlignment.Middle },
  });
  // No height is fixed here, because the hint may wrap onto several lines.
  view.GetHeightFromPlatformTarget();
  return view;
}
