import type { LayoutConfiguration } from '../../ui/configuration';

/** The ways in which a frontstage divides its content area. */
export const layouts: LayoutConfiguration[] = [
  { id: 'SingleContent', label: 'One view', priority: 3 },
  {
    id: 'TwoHalvesVertical',
    label: 'Two views side by side',
    priority: 2,
    rootSplit: { splitType: 'Vertical', defaultPercentage: 0.5, leftIndex: 0, rightIndex: 1 },
  },
  {
    id: 'TwoHalvesHorizontal',
    label: 'One view above the other',
    priority: 1,
    rootSplit: { splitType: 'Horizontal', defaultPercentage: 0.5, topIndex: 0, bottomIndex: 1 },
  },
];
