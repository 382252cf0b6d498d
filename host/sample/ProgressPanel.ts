import { ConfigurableUiExternalPanelControl } from '../../src/pyxclientfx/configurableui/ConfigurableUiExternalPanelControl';
import { ConfigurableUiEvent, StageType } from '../../src/pyxclientfx/configurableui/enums';
import { ConfigurableUiManager } from '../../src/pyxclientfx/configurableui/manager/ConfigurableUiManager';
import type { FrontstageImpl } from '../../src/pyxclientfx/configurableui/stages/FrontstageImpl';
import { card, GAP, MARGIN } from './looks';
import { ReviewProgress } from './ReviewProgress';

const WIDTH = 300;
const HEIGHT = 48;

/** A card that slides in at the lower edge, between the widgets. */
export class ProgressPanel extends ConfigurableUiExternalPanelControl {
  private m_onStageOpened: (stage: FrontstageImpl) => void;

  override OnAttached(): void {
    this.SetHeight(HEIGHT);
    const sheet = card();
    sheet.SetWidth(WIDTH);
    this.FillV([sheet], null, 0, null, GAP);
    sheet.FillV([new ReviewProgress()], MARGIN, GAP, MARGIN, null);

    // Panels stay on the screen when their stage closes; this one belongs to the plant alone.
    this.m_onStageOpened = (stage) => {
      if (stage === this.CurrentStage) this.Show();
      else if (stage.Type !== StageType.Modal) this.Hide();
    };
    ConfigurableUiManager.GetManager().RegisterMessageListener(
      ConfigurableUiEvent.FrontstageOpened,
      this.m_onStageOpened,
    );
  }

  override OnDestroy(): void {
    ConfigurableUiManager.GetManager().UnregisterMessageListener(null, this.m_onStageOpened);
    super.OnDestroy();
  }

  override _Open(): void {
    this.SetYTranslation(-HEIGHT);
  }
  override _Close(): void {
    this.SetYTranslation(0);
  }
}
