/** The icon files of the model browser. */
export const Icons = {
  Classification: 'classification_light_32.png',
  Close: 'close_24.png',
  CollapseAll: 'collapse_all.png',
  Components: 'tree.png',
  Details: 'item_list.png',
  ElementInfo: 'propertieslist_light_32.png',
  Grayout: 'grayout.png',
  Grayout_off: 'grayout_off.png',
  IsolateHierarchy: 'isolate.png',
  UnisolateHierarchy: 'isolate_remove_24.png',
  Right_16: 'chevronright_dark_16.png',
  Settings: 'cog.png',
  WidgetState: 'more_vertical.png',
} as const;
