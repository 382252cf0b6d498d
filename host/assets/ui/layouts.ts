import type { LayoutConfiguration } from '../../ui/configuration';
import { screenTexts } from './strings';

/** The ways in which a frontstage divides its content area. */
export const layouts: LayoutConfiguration[] = [
  { id: 'SingleContent', label: screenTexts.oneView, priority: 3 },
  {
    id: 'TwoHalvesVertical',
    label: screenTexts.viewsSideBySide,
    priority: 2,
    rootSplit: { splitType: 'Vertical', defaultPercentage: 0.5, leftIndex: 0, rightIndex: 1 },
  },
  {
    id: 'TwoHalvesHorizontal',
    label: screenTexts.viewsStacked,
    priority: 1,
    rootSplit: { splitType: 'Horizontal', defaultPercentage: 0.5, topIndex: 0, bottomIndex: 1 },
  },
];
