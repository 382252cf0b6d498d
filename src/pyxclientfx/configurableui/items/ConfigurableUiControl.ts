import { reportHostMistake } from '../../core/bridge/hostMistakes';
import { Promise } from '../../core/Promise';
import { ViewGroup } from '../../views/ViewGroup';
import type { ConfigurableUiControlType } from '../enums';
import type { IConfigurableCreateInfo } from './IConfigurable';
import { IStageConfigurable } from './IStageConfigurable';

/** A control that the configuration puts into a frontstage: content, a widget or an external panel. */
export class ConfigurableUiControl extends IStageConfigurable {
  private m_configurableUiControlId: string;

  constructor(createInfo?: IConfigurableCreateInfo | null, options?: unknown) {
    super(createInfo, options);
    if (createInfo) this.m_configurableUiControlId = createInfo.id;
  }

  Initialize(): void {
    this._Initialize();
  }

  /**
   * Creates the control's views. Constructors and field initialisers create none: a frontstage that has kept a control
   * from an earlier stage destroys the newly constructed one without initializing it, and unplaced views would leak.
   */
  _Initialize(): void {
    this.SetPlatformTargetId(this.m_configurableUiControlId);
  }

  /** The control's id in the configuration, by which its stage finds it. */
  GetConfigurableUiControlId(): string {
    return this.m_configurableUiControlId;
  }

  /** To be called after a view group has been loaded by a name that comes from the host. */
  protected _ReportUnknownViewGroup(name: string): void {
    if (ViewGroup.GetRegisteredViewGroupConstructor(name)) return;
    reportHostMistake(`The control "${this.GetConfigurableUiControlId()}" names an unknown view group: "${name}"`);
  }

  GetType(): ConfigurableUiControlType {
    throw new Error('Abstract.');
  }

  /** A stage counts as opened once this promise has resolved for all of its controls. */
  Ready(): Promise<unknown> {
    return Promise.Resolve();
  }
}
