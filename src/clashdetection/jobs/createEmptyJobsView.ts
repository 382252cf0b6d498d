import { FontWeight, HorizontalAlignment, LineBreakMode, VerticalAlignment } from '../../pyxclientfx/core/enums';
import { TextView } from '../../pyxclientfx/text/TextView';
import { PlatformTextSizes } from '../../pyxclientfx/theming/platformStyles';
import { ContainerView } from '../../pyxclientfx/views/ContainerView';
import type { TextConfiguration } from '../../yarrowui/extensions/configure';
import { l10n } from '../core/l10n';
import { ClashDetectionBasicTextButton } from '../kit/ClashDetectionBasicTextButton';
import { LayoutScheme } from '../kit/LayoutScheme';

const CREATE_BUTTON_WIDTH = 188;

/** What the jobs list shows while it has no job. With `onCreate` it has a button that creates one. */
export function createEmptyJobsView(onCreate?: () => void): ContainerView {
  const { smallMargin, mediumMargin } = LayoutScheme;
  const { Title, Body } = PlatformTextSizes.Current;
  const view = new ContainerView();
  const title = createText({ text: l10n.TEXT_NoClashJobs, size: Title, weight: FontWeight.Bold });
  const hint = createText({
    text: l10n.TEXT_CreateClashJobsBeforeViewResults,
    size: Body,
    lineBreakMode: LineBreakMode.WordWrap,
  });
  view.FillV([title, smallMargin, hint], smallMargin, mediumMargin, smallMargin, null);
  if (!onCreate) return view;

  const button = new ClashDetectionBasicTextButton(onCreate, null, l10n.LABEL_Create);
  button.SetWidth(CREATE_BUTTON_WIDTH);
  button.HorizontalAxisCenterline().Align(view.HorizontalAxisCenterline());
  button.AlignTopToBottom(hint, mediumMargin);
  view.AddView(button);
  return view;
}

function createText(text: TextConfiguration): TextView {
  const view = new TextView();
  view.Configure({
    text: { ...text, alignment: HorizontalAlignment.Center, verticalAlignment: VerticalAlignment.Middle },
  });
  view.GetHeightFromPlatformTarget();
  return view;
}
