/*
 * Narrows a value to a specific class by a mark on the object or by the type that a control
 * reports. The classes are imported as types only, so using these guards loads none of their
 * modules. The guards that read marks accept null and undefined, while those for controls call a
 * method and need an actual control.
 */
import type { ConfigurableUiContentControl } from './ConfigurableUiContentControl';
import type { ConfigurableUiControl } from './ConfigurableUiControl';
import type { ConfigurableUiExternalPanelControl } from './ConfigurableUiExternalPanelControl';
import { ConfigurableUiControlType } from './enums';
import type { ConfigurableUiWidgetControl } from './widgets/ConfigurableUiWidgetControl';
import type { TabbedMergedWidgetStack } from './widgets/TabbedMergedWidgetStack';
import type { ConfigurableUiMergedZone } from './zones/ConfigurableUiMergedZone';
import type { ConfigurableUiZone } from './zones/ConfigurableUiZone';
import type { ConfigurableUiZonesContainer } from './zones/ConfigurableUiZonesContainer';

/** The classes that modules must tell apart without importing them. Each sets its mark in `_InitFields`. */
interface Branded {
  m_isZone?: true;
  m_isMergedZone?: true;
  m_isZonesContainer?: true;
  m_isTabbedMergedWidgetStack?: true;
}

/**
 * Plain objects are allowed, so callers can pass a value of unrelated type; the guards then cast
 * it to read the mark.
 */
type Candidate = Branded | object | null | undefined;

/** Whether it is a plain zone, which a merged zone is not. */
export function isZone(candidate: Candidate): candidate is ConfigurableUiZone {
  // A missing value or a missing mark gives undefined, which the comparison with true turns into
  // false.
  return (candidate as Branded | null)?.m_isZone === true;
}

export function isMergedZone(candidate: Candidate): candidate is ConfigurableUiMergedZone {
  return (candidate as Branded | null)?.m_isMergedZone === true;
}

/** Whether it is the zone grid of a frontstage. */
export function isZonesContainer(candidate: Candidate): candidate is ConfigurableUiZonesContainer {
  return (candidate as Branded | null)?.m_isZonesContainer === true;
}

export function isTabbedMergedWidgetStack(candidate: Candidate): candidate is TabbedMergedWidgetStack {
  return (candidate as Branded | null)?.m_isTabbedMergedWidgetStack === true;
}

/**
 * A control of type ControlHost fails this guard and the two below, so a chain of them needs a
 * branch for what is left.
 */
export function isContent(control: ConfigurableUiControl): control is ConfigurableUiContentControl {
  return control.GetType() === ConfigurableUiControlType.Content;
}

export function isWidget(control: ConfigurableUiControl): control is ConfigurableUiWidgetControl {
  return control.GetType() === ConfigurableUiControlType.Widget;
}

export function isPanel(control: ConfigurableUiControl): control is ConfigurableUiExternalPanelControl {
  return control.GetType() === ConfigurableUiControlType.ExternalPanel;
}
