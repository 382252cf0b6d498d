import { ConfigurableUiExternalPanelControl } from '../../src/pyxclientfx/configurableui/ConfigurableUiExternalPanelControl';
import { ConfigurableUiEvent, StageType } from '../../src/pyxclientfx/configurableui/enums';
import { ConfigurableUiManager } from '../../src/pyxclientfx/configurableui/manager/ConfigurableUiManager';
import type { FrontstageImpl } from '../../src/pyxclientfx/configurableui/stages/FrontstageImpl';
import { ProgressBarView } from '../../src/pyxclientfx/controls/native/ProgressBarView';
import { PlatformColors } from '../../src/pyxclientfx/theming/PlatformColors';
import { ContainerView } from '../../src/pyxclientfx/views/ContainerView';
import { card, GAP, MARGIN, text } from './looks';
import { PARTS } from './plant';
import { review } from './review';
import { PLANT_STAGES } from './uiConfiguration';

const WIDTH = 300;
const HEIGHT = 48;
const ROW_HEIGHT = 24;
const BAR_HEIGHT = 6;

/** How many parts have been reviewed, in words and as a bar. */
export class ReviewProgress extends ContainerView {
  constructor() {
    super();
    this.SetHeight(ROW_HEIGHT);
    const words = text('');
    words.GetWidthFromPlatformTarget();
    const bar = new ProgressBarView();
    bar.SetHeight(BAR_HEIGHT);
    this.FillH([words, MARGIN, bar], 0, null, 0, null);
    review.ShowIn(this, () => {
      words.SetText(review.progress);
      bar.SetProgress((100 * review.reviewedParts.length) / PARTS.length);
    });
  }
}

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
      if (stage === this.CurrentStage) this._ShowAsWanted();
      else if (stage.Type !== StageType.Modal) this.Hide();
    };
    ConfigurableUiManager.GetManager().RegisterMessageListener(
      ConfigurableUiEvent.FrontstageOpened,
      this.m_onStageOpened,
    );
  }

  /** Another stage of the plant may have opened or closed its own panel meanwhile. */
  private _ShowAsWanted(): void {
    this.Show();
    if (review.showsProgress) this.Open();
    else this.Close();
  }

  override OnDestroy(): void {
    ConfigurableUiManager.GetManager().UnregisterMessageListener(null, this.m_onStageOpened);
    super.OnDestroy();
  }

  override _Open(): void {
    this._Raise(HEIGHT);
  }
  override _Close(): void {
    this._Raise(0);
  }

  /** In a narrow window it would cover the tabs at the lower edge, so all else makes room for it. */
  private _Raise(height: number): void {
    this.SetYTranslation(-height);
    if (this.CurrentStage?.GetFrontstageId() !== PLANT_STAGES.narrow) return;
    this.SetBackgroundColor(PlatformColors.Background._3);
    const zones = this.CurrentStage.GetZones();
    const screen = zones?.GetParent();
    if (screen) zones?.AlignBottomToBottom(screen, height);
  }
}
