import { VerticalScrollView } from '../../views/scrolling/VerticalScrollView';
import { scrollingCollection } from './scrollingCollection';

/** A collection that scrolls up and down. */
export class VerticalScrollingCollectionView extends scrollingCollection(VerticalScrollView, 'vertical') {}
