/*
 * Shows a flat list in the native list view; counting, configuring and scrolling come from the
 * base classes.
 */
import { PortableUiListView } from '../../../views/lists/PortableUiListView';
import type { RegionHost } from '../../RegionHost';
import { FlatCollectionRegion } from './FlatCollectionRegion';

/** Rows, one below the other. */
export class ListRegion extends FlatCollectionRegion<PortableUiListView> {
  constructor(owner: RegionHost) {
    super(owner, PortableUiListView);
  }
}
