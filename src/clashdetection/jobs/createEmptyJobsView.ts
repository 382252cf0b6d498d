import type { ContainerView } from '../../pyxclientfx/views/ContainerView';
import { l10n } from '../core/l10n';
import { ClashDetectionBasicTextButton } from '../kit/ClashDetectionBasicTextButton';
import { createEmptyView } from '../kit/createEmptyView';
import { LayoutScheme } from '../kit/LayoutScheme';

const CREATE_BUTTON_WIDTH = 188;

/** What the jobs list shows while it has no job. With `onCreate` it has a button that creates one. */
export function createEmptyJobsView(onCreate?: () => void): ContainerView {
  const { view, hint } = createEmptyView(l10n.TEXT_NoClashJobs, l10n.TEXT_CreateClashJobsBeforeViewResults);
  if (!onCreate) return view;

  const button = new ClashDetectionBasicTextButton(onCreate, null, l10n.LABEL_Create);
  button.SetWidth(CREATE_BUTTON_WIDTH);
  button.HorizontalAxisCenterline().Align(view.HorizontalAxisCenterline());
  button.AlignTopToBottom(hint, LayoutScheme.mediumMargin);
  view.AddView(button);
  return view;
}
