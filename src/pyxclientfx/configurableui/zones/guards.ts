import type { ConfigurableUiMergedZone } from './ConfigurableUiMergedZone';
import type { ConfigurableUiZone } from './ConfigurableUiZone';
import type { ConfigurableUiZonesContainer } from './ConfigurableUiZonesContainer';

/** The classes that modules must tell apart without importing them. Each sets its mark in `_InitFields`. */
interface Branded {
  m_isZone?: true;
  m_isMergedZone?: true;
  m_isZonesContainer?: true;
}

type Candidate = Branded | object | null | undefined;

/** Whether it is a plain zone, which a merged zone is not. */
export function isZone(candidate: Candidate): candidate is ConfigurableUiZone {
  return (candidate as Branded | null)?.m_isZone === true;
}

export function isMergedZone(candidate: Candidate): candidate is ConfigurableUiMergedZone {
  return (candidate as Branded | null)?.m_isMergedZone === true;
}

/** Whether it is the zone grid of a frontstage. */
export function isZonesContainer(candidate: Candidate): candidate is ConfigurableUiZonesContainer {
  return (candidate as Branded | null)?.m_isZonesContainer === true;
}
