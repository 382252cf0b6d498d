/*
 * Makes the help pages available to the rest of the app: it loads their strings, publishes their
 * classes and registers the view groups under the names by which they are loaded. On mobile, the
 * slide show is registered as well, with a toolbar that depends on which version of the guide the
 * user has seen. installHelp has to run before one of these names is loaded.
 */
import { getManager } from '../../pyxclientfx/configurableui/getManager';
import { publish } from '../../pyxclientfx/core/publishing/namespaces';
import { ViewGroup } from '../../pyxclientfx/views/ViewGroup';
import { TessivaneOpenBackstageButton } from '../kit/aliases';
import { TessivaneToolbar } from '../kit/bars/TessivaneToolbar';
import { TessivaneTextToolButton } from '../kit/buttons/TessivaneTextToolButton';
import { IsMobile } from '../kit/IsMobile';
import { OPEN_STAGE } from '../kit/stageIds';
import { Tessivane } from '../kit/Tessivane';
import {
  isCurrentQuickStartVersion,
  markQuickStartAsShown,
  readShownQuickStartVersion,
} from '../shell/quickStartVersion';
import { HelpAddresses } from './links';
import { PyxClientFxUiRegisterQuickStartGuide } from './PyxClientFxUiQuickStartGuide';
import { QsgItemImageView } from './QsgItemImageView';
import { QsgPopupViewGroup } from './QsgPopupViewGroup';
import { QsgView } from './QsgView';
import { HelpViewGroup, QsgViewGroup } from './QsgViewGroup';
import { APP_SLIDES, SLIDE_NAMESPACE } from './slides';
import { helpStrings } from './strings';

export function installHelp(): void {
  helpStrings.Load();
  publish(Tessivane, { HelpAddresses, QsgPopupViewGroup, QsgView, QsgViewGroup });
  publish(globalThis, { PyxClientFxUiRegisterQuickStartGuide, QsgItemImageView });
  ViewGroup.RegisterViewGroupConstructor(QsgViewGroup, 'Qsg');
  ViewGroup.RegisterViewGroupConstructor(HelpViewGroup, 'Help');
  ViewGroup.RegisterViewGroupConstructor(QsgPopupViewGroup, 'QsgPopup');
  // Elsewhere "Qsg" keeps leading to the help page. On mobile the guide is registered under that
  // same name, and the page remains reachable as "Help".
  if (!IsMobile()) return;
  const guide = { l10nNameSpace: SLIDE_NAMESPACE, viewGroupName: 'Qsg', slideData: APP_SLIDES };
  PyxClientFxUiRegisterQuickStartGuide(guide, createGuideToolbar);
}

/** Until the user has seen the guide, its toolbar has a button that leads on to the open page. */
function createGuideToolbar(): TessivaneToolbar {
  const texts = helpStrings.Texts;
  const toolbar = new TessivaneToolbar(
    texts.BSTAB_LABEL_QuickStartGuide,
    [new TessivaneOpenBackstageButton()],
    [],
    true,
  );
  // The version may arrive after the toolbar is gone, so the callback is bound to the toolbar's
  // lifetime.
  const offerDone = toolbar.Lifetime.Bind(() =>
    toolbar.SetRightItems([new TessivaneTextToolButton(leaveGuide, texts.Text_Done)]),
  );
  // A failed read counts as a guide not yet seen: offerDone is also the error callback.
  readShownQuickStartVersion((version) => {
    if (!isCurrentQuickStartVersion(version)) offerDone();
  }, offerDone);
  return toolbar;
}

/**
 * The version is stored even if no such stage is found, in which case nothing opens.
 */
function leaveGuide(): void {
  markQuickStartAsShown();
  getManager().Frontstage(OPEN_STAGE)?.Open();
}
