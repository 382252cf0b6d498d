import { getManager } from '../../pyxclientfx/configurableui/getManager';
import { leaveTemporaryStage } from '../../pyxclientfx/configurableui/leaveTemporaryStage';
import { StringTable } from '../../pyxclientfx/core/facade/StringTable';
import { ContainerView } from '../../pyxclientfx/views/ContainerView';
import { Toolbar } from '../bars/Toolbar';
import { IconToolButton } from '../buttons/IconToolButton';
import { OpenBackstageButton } from '../buttons/OpenBackstageButton';
import { OPEN_BACKSTAGE_TEXTS } from '../buttons/strings';
import { l10n } from '../core/l10n';
import { MultiPageView } from '../pages/MultiPageView';
import type { PageEntry } from '../pages/MultiPageViewBase';

const strings = new StringTable('Tessivane', {
  ...OPEN_BACKSTAGE_TEXTS,
  BSTAB_LABEL_Settings: 'Settings',
});

/** The title bar of the settings screen, and below it the pages with their selectors. */
export class YarrowUiSettingsView extends ContainerView {
  private readonly m_multiPageView: MultiPageView;

  constructor(pageInfos: PageEntry[]) {
    super();
    const toolbar = new Toolbar(null, null, null, true);
    this.m_multiPageView = new MultiPageView(pageInfos, MultiPageView.Style.LeftSelectors);
    this.FillV([toolbar, this.m_multiPageView]);
    this.Lifetime.Guard(strings.Load()).Then(() => {
      const backstageButton = new OpenBackstageButton();
      backstageButton.SetTooltip(strings.Texts.BSTAB_LABEL_OpenTheBackstage);
      toolbar.SetLeftItems([backstageButton, strings.Texts.BSTAB_LABEL_Settings]);
      // Many devices have neither an Escape key nor a back button.
      if (getManager().Frontstage()?.PreviousStage)
        toolbar.SetRightItems([new IconToolButton(leaveTemporaryStage, 'cancel.png', l10n.TOOLTIP_Close)]);
    });
  }

  GetMultiPageView(): MultiPageView {
    return this.m_multiPageView;
  }
}
