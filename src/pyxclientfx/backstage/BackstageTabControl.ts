/*
 * Keeps a tab entry and its frontstage in step. Activating the entry marks it and opens the
 * frontstage, while the manager's opened and closed events set or clear the mark when the change
 * comes from elsewhere. The backstage holds the record of the active tab, and both routes to the
 * active state update it through _MarkActive.
 */
import { ConfigurableUiEvent, ModalStageOpenMode } from '../configurableui/enums';
import { getManager } from '../configurableui/getManager';
import type { FrontstageImpl } from '../configurableui/stages/FrontstageImpl';
import { ButtonState } from '../core/enums';
import { ColorScheme } from '../theming/ColorScheme';
import { LayoutScheme } from '../theming/LayoutScheme';
import { View } from '../views/View';
import type { Backstage } from './Backstage';
import { BackstageItemControl } from './BackstageItemControl';
import type { BackstageTab } from './BackstageTab';
import { EventSource } from './EventSource';

/** An entry that opens a frontstage, and is marked active while that frontstage is open. */
export class BackstageTabControl extends BackstageItemControl<BackstageTab> {
  /** Absent while the base constructors style the control. */
  private readonly m_decoration?: View;

  constructor(backstage: Backstage, tab: BackstageTab) {
    super(backstage, tab);
    this.m_decoration = new View();
    this.m_decoration.LeftTopCorner().Align(this.LeftTopCorner());
    this.m_decoration.AlignBottomToBottom(this);
    this.m_decoration.SetWidth(LayoutScheme.Current.SmallMargin);
    this.m_decoration.SetDisablePointerEvents();
    this.AddView(this.m_decoration);
    // Earlier styling passes ran before the decoration existed, so its colour is set by styling
    // once more.
    this.UpdateStyle();

    const manager = getManager();
    this.Lifetime.Listen(manager, ConfigurableUiEvent.FrontstageOpened, (stage) => this._OnFrontstageOpened(stage));
    this.Lifetime.Listen(manager, ConfigurableUiEvent.FrontstageClosed, (stage) => this._OnFrontstageClosed(stage));
    // A frontstage that was opened before this control existed sends it no event, so the current
    // one is checked by hand.
    const activeStage = manager.Frontstage();
    if (activeStage) this._OnFrontstageOpened(activeStage);
  }

  override _OnApplyStyle(state: ButtonState): void {
    super._OnApplyStyle(state);
    const { BackstageTabButtonDecoration, BackstageTabButtonDecoration_Active } = ColorScheme.Current;
    const isActive = state === ButtonState.Active;
    this.m_decoration?.SetBackgroundColor(
      isActive ? BackstageTabButtonDecoration_Active : BackstageTabButtonDecoration,
    );
  }

  override _OnActivated(eventSource: EventSource): void {
    const isByUser = eventSource === EventSource.User;
    // The mark is set before Open and does not wait for the event. If that event then marks the
    // tab again, it still ends up active.
    this._MarkActive();
    getManager().Frontstage(this.GetItem().frontstageId)?.Open(null, isByUser, ModalStageOpenMode.Replace);
    // Activation from any other source leaves the drawer as it is.
    if (isByUser) this.m_backstage.Close();
  }

  _OnDeactivated(): void {
    // Clears the mark on this control only; the backstage's record is not touched here.
    this.SetActive(false);
  }

  /** Sends no request: the host may have opened another frontstage by now, and would return to this one. */
  public _OnFrontstageOpened(stage: FrontstageImpl): void {
    if (this._IsFor(stage)) this._MarkActive();
  }

  private _OnFrontstageClosed(stage: FrontstageImpl): void {
    if (this._IsFor(stage)) this._OnDeactivated();
  }

  private _IsFor(stage: FrontstageImpl): boolean {
    return stage.GetFrontstageId() === this.GetItem().frontstageId;
  }

  private _MarkActive(): void {
    // The former tab is deactivated while the backstage still has it on record, before this one
    // takes its place.
    this.m_backstage._DeactivateTab();
    this.m_backstage._SetActiveTab(this);
    this.SetActive(true);
  }
}
