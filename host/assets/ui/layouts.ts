import type { LayoutConfiguration } from '../../ui/configuration';

/** The ways in which a frontstage divides its content area. */
export const layouts: LayoutConfiguration[] = [
  { id: 'SingleContent', priority: 3 },
  {
    id: 'TwoHalvesVertical',
    priority: 2,
    rootSplit: { splitType: 'Vertical', defaultPercentage: 0.5, leftIndex: 0, rightIndex: 1 },
  },
  {
    id: 'TwoHalvesHorizontal',
    priority: 1,
    rootSplit: { splitType: 'Horizontal', defaultPercentage: 0.5, topIndex: 0, bottomIndex: 1 },
  },
];
