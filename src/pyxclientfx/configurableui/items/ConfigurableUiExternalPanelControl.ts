import { findNamed } from '../../core/bridge/hostMistakes';
import { ConfigurableUiControlType, ExternalPanelEdge } from '../enums';
import { ConfigurableUiControl } from './ConfigurableUiControl';
import type { IConfigurableCreateInfo } from './IConfigurable';

export interface ExternalPanelOptions {
  position?: string;
}

const EDGES = new Map([
  ['left', ExternalPanelEdge.Left],
  ['right', ExternalPanelEdge.Right],
  ['top', ExternalPanelEdge.Top],
  ['bottom', ExternalPanelEdge.Bottom],
]);

/** A panel at one edge of the screen, outside the zones. Only the host's notifications open and close it. */
export class ConfigurableUiExternalPanelControl extends ConfigurableUiControl {
  private m_edge: ExternalPanelEdge | undefined;

  constructor(createInfo: IConfigurableCreateInfo, options: ExternalPanelOptions) {
    super(createInfo, options);
    this.ParseOptions(options);
    this.RegisterMessageListener('open', () => {
      this._Open();
      return true;
    });
    this.RegisterMessageListener('close', () => {
      this._Close();
      return true;
    });
  }

  protected ParseOptions(options: ExternalPanelOptions): void {
    this.m_edge = findNamed('edge', EDGES, options.position);
  }

  /** Called when the host closes the panel. */
  _Close(): void {}
  /** Called when the host opens the panel. */
  _Open(): void {}

  override GetType(): ConfigurableUiControlType {
    return ConfigurableUiControlType.ExternalPanel;
  }
  /** Undefined for a panel that is configured without a proper position; such a panel is never shown. */
  GetEdge(): ExternalPanelEdge | undefined {
    return this.m_edge;
  }

  Open(): void {
    this.Request('open');
  }
  Close(): void {
    this.Request('close');
  }

  /** Called once the panel has been placed at its edge. */
  OnAttached(): void {}
}
