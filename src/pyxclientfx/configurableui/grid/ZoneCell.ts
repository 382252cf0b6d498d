import type { ContainerView } from '../../views/ContainerView';
import type { ZonesContainer } from './ZonesContainer';

/** Where something lies in a zone grid: its top left cell, and how many cells it covers from there. */
export interface ZonePlace {
  GetColumnIndex(): number;
  GetRowIndex(): number;
  GetColumnSpan(): number;
  GetRowSpan(): number;
  /** The grid that holds it. */
  GetContainer(): ZonesContainer;
}

/** What the cells of a zone grid can hold: zones, merged zones, and the buttons by which zones are merged. */
export interface ZoneCell extends ZonePlace, ContainerView {
  AllowsMerging(): boolean;
}
