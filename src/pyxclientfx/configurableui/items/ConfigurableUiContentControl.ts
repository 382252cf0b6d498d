import type { Borders } from '../../core/enums';
import { ConfigurableUiControlType } from '../enums';
import { ConfigurableUiControl } from './ConfigurableUiControl';
import type { IConfigurable, IConfigurableCreateInfo } from './IConfigurable';

export interface ContentControlOptions {
  /** The control's index among the content controls of its stage. */
  defaultLayoutIndex: number;
}

/** What a stage shows in its middle, such as a 3D viewport. */
export abstract class ConfigurableUiContentControl extends ConfigurableUiControl {
  private m_defaultLayoutIndex: number;

  constructor(createInfo: IConfigurableCreateInfo, options: ContentControlOptions) {
    super(createInfo, options);
    this.m_defaultLayoutIndex = options.defaultLayoutIndex;
  }

  GetDefaultLayoutIndex(): number {
    return this.m_defaultLayoutIndex;
  }

  /** Content has its own state, so it can only adopt the same control of the configuration. */
  override _CanAdopt(other: IConfigurable): boolean {
    return super._CanAdopt(other) && this._HasSameId(other as ConfigurableUiControl);
  }
  private _HasSameId(other: ConfigurableUiControl): boolean {
    return other.GetConfigurableUiControlId() === this.GetConfigurableUiControlId();
  }

  /** Called with the sides on which the control reaches the edge of the content area. */
  OnOuterBordersChanged(_outerBorders: Borders): void {}

  override GetType(): ConfigurableUiControlType {
    return ConfigurableUiControlType.Content;
  }

  /** Called as the control becomes the active content of its stage. */
  abstract _OnActivated(): void;
  /** Called as another control becomes the active content. */
  abstract _OnDeactivated(): void;
}
