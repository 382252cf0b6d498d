/**
 * Maps icon names to image paths in two tables, the second of them for the legend's toolbar and
 * its status bar button. With `as const` a path's type is its exact string, and assigning to an
 * entry fails to compile.
 */
export const Icons = {
  PlusIconName: 'DataViz/add.png',
  MagnifierIconName: 'DataViz/magnifier.png',
  CheckboxOffIconName: 'DataViz/checkbox_off.png',
  CheckboxOnIconName: 'DataViz/checkbox_on.png',
  CollaborationIconName: 'DataViz/collaboration.png',
  SplitterVerticalIconName: 'DataViz/more_vertical.png',
} as const;

export const LegendIcons = {
  IsolateIconName: 'DataViz/isolate.png',
  IsolateRemoveIconName: 'DataViz/isolate_remove.png',
  EyeVisibleIconName: 'DataViz/eye_visible.png',
  EyeNotVisibleIconName: 'DataViz/eye_not_visible.png',
  EyeHalfAndHalfIconName: 'DataViz/eye_half_and_half.png',
  DataVizIconName: 'DataViz/data_viz.png',
} as const;
