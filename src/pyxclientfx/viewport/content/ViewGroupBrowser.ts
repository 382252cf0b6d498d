import { ConfigurableUiEvent } from '../../configurableui/enums';
import { getManager } from '../../configurableui/getManager';
import {
  ConfigurableUiContentControl,
  type ContentControlOptions,
} from '../../configurableui/items/ConfigurableUiContentControl';
import type { IConfigurableCreateInfo } from '../../configurableui/items/IConfigurable';
import type { FrontstageImpl } from '../../configurableui/stages/FrontstageImpl';
import type { Lifetime } from '../../core/lifetime/Lifetime';
import { ColorScheme } from '../../theming/ColorScheme';
import { ViewGroup } from '../../views/ViewGroup';

interface ViewGroupBrowserOptions extends ContentControlOptions {
  /** The script file to run when the first view group is not registered yet. */
  initialViewGroupSourceFile?: string;
  initialViewGroupName: string;
}

/** Shows one view group at a time as a frontstage's content, and remembers the earlier ones for `GoBack`. */
export class ViewGroupBrowser extends ConfigurableUiContentControl {
  private static readonly s_browsers = new Set<ViewGroupBrowser>();

  private m_initialViewGroupSourceFile?: string;
  private m_initialViewGroupName: string;
  /** The names of the view groups to go back to, the most recent last. */
  private m_viewgroupStack: string[] = [];
  private m_loadingPreviousPage = false;
  /** Holds the view-group listeners while the frontstage is open. */
  private m_recording: Lifetime | null = null;

  constructor(createInfo: IConfigurableCreateInfo, options: ViewGroupBrowserOptions) {
    super(createInfo, options);
    this.m_initialViewGroupSourceFile = options.initialViewGroupSourceFile;
    this.m_initialViewGroupName = options.initialViewGroupName;
    ViewGroupBrowser.s_browsers.add(this);
    this.Lifetime.Add(() => ViewGroupBrowser.s_browsers.delete(this));
    this.Lifetime.Listen(getManager(), ConfigurableUiEvent.FrontstageOpened, (stage) => this.OnFrontstageOpened(stage));
    this.Lifetime.Listen(getManager(), ConfigurableUiEvent.FrontstageClosing, (stage) =>
      this.OnFrontstageClosing(stage),
    );
  }

  /** Loads the first page of a frontstage anew. One that is closed would otherwise reopen with the page it had. */
  static StartAgain(frontstageId: string): void {
    for (const browser of ViewGroupBrowser.s_browsers) {
      if ((browser.CurrentStage as FrontstageImpl | null)?.GetFrontstageId() === frontstageId) browser._StartAgain();
    }
  }

  /** Loads the previous view group again, without load parameters. Returns false when there is none. */
  GoBack(): boolean {
    const name = this.m_viewgroupStack.pop();
    if (name === undefined) return false;
    if (!ViewGroup.GetRegisteredViewGroupConstructor(name)) return this.GoBack();
    this._LoadWithoutWayBack(null, name);
    return true;
  }

  public OnFrontstageOpened(stage: FrontstageImpl): boolean {
    if (stage !== this.CurrentStage) return false;
    this.m_recording?.End();
    this.m_recording = this.Lifetime.CreateChild();
    this.m_recording.Listen(ViewGroup._GetMessageHandler(), 'VGL', (group) => this._OnViewGroupLoaded(group));
    this.m_recording.Listen(ViewGroup._GetMessageHandler(), 'VGU', (group) => this._OnViewGroupUnloaded(group));
    return false;
  }

  private OnFrontstageClosing(stage: FrontstageImpl): boolean {
    if (stage === this.CurrentStage) this.m_recording?.End();
    return false;
  }

  override OnDestroy(): void {
    this.m_recording?.End();
    this.m_viewgroupStack = [];
    super.OnDestroy();
  }

  override _Initialize(): void {
    super._Initialize();
    this.SetBackgroundColor(ColorScheme.Current.BackgroundColor);
    const name = this.m_initialViewGroupName;
    this._LoadViewGroup(this.m_initialViewGroupSourceFile, name);
    this._ReportUnknownViewGroup(name);
  }

  /** The browser shows no border when it is the active content. */
  override _OnActivated(): void {}
  override _OnDeactivated(): void {}

  private _StartAgain(): void {
    this.m_viewgroupStack = [];
    this._LoadWithoutWayBack(this.m_initialViewGroupSourceFile, this.m_initialViewGroupName);
  }

  private _LoadWithoutWayBack(sourceFile: string | null | undefined, name: string): void {
    this.m_loadingPreviousPage = true;
    try {
      this._LoadViewGroup(sourceFile, name);
    } finally {
      this.m_loadingPreviousPage = false;
    }
  }

  private _LoadViewGroup(sourceFile: string | null | undefined, name: string): void {
    if (sourceFile) this.LoadViewGroupFromFile(sourceFile, name);
    else this.LoadViewGroupByName(name);
  }

  private _OnViewGroupLoaded(group: ViewGroup): void {
    if (!this._Holds(group)) return;
    this.m_loadingPreviousPage = false;
    if (this.m_viewgroupStack.at(-1) === group.GetName()) this.m_viewgroupStack.pop();
  }

  private _OnViewGroupUnloaded(group: ViewGroup): void {
    const name = group.GetName();
    if (name && this._Holds(group) && !this.m_loadingPreviousPage) this.m_viewgroupStack.push(name);
  }

  /** The notices cover the view groups of all containers, a dialog's too. */
  private _Holds(group: ViewGroup): boolean {
    return group.GetContainerView() === this;
  }
}
