import { HorizontalScrollView } from '../../views/scrolling/HorizontalScrollView';
import { scrollingCollection } from './scrollingCollection';

/** A collection that scrolls sideways. */
export class HorizontalScrollingCollectionView extends scrollingCollection(HorizontalScrollView, 'horizontal') {}
