import { VaAssert } from '../core/log';
import type { MessageListener } from '../core/UiObject';
import { ConfigurableUiControl } from './ConfigurableUiControl';
import { ConfigurableUiControlType, ExternalPanelEdge } from './enums';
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

/** A panel at one edge of the screen, outside the zones. It opens and closes on the host's word alone. */
export class ConfigurableUiExternalPanelControl extends ConfigurableUiControl {
  m_edge: ExternalPanelEdge | undefined;
  m_openPanelListener: MessageListener | null;
  m_closePanelListener: MessageListener | null;

  constructor(createInfo: IConfigurableCreateInfo, options: ExternalPanelOptions) {
    super(createInfo, options);
    this.ParseOptions(options);
    this.m_openPanelListener = () => {
      this._Open();
      return true;
    };
    this.m_closePanelListener = () => {
      this._Close();
      return true;
    };
    this.RegisterMessageListener('open', this.m_openPanelListener);
    this.RegisterMessageListener('close', this.m_closePanelListener);
  }

  override OnDestroy(): void {
    if (this.m_openPanelListener) this.UnregisterMessageListener('open', this.m_openPanelListener);
    if (this.m_closePanelListener) this.UnregisterMessageListener('close', this.m_closePanelListener);
    this.m_openPanelListener = null;
    this.m_closePanelListener = null;
    super.OnDestroy();
  }

  ParseOptions(options: ExternalPanelOptions): void {
    this.m_edge = EDGES.get(options.position ?? '');
    VaAssert(this.m_edge !== undefined, 'An external panel needs a position');
  }

  /** Called when the host has the panel closed. */
  _Close(): void {}
  /** Called when the host has the panel opened. */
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

  /** Called once the panel stands at its edge. */
  OnAttached(): void {}
}
