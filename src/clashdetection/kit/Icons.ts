/** Names of packaged resources. */
export const Icons = {
  Folder: 'ClashDetection/folder.png',
  Checkbox_Off: 'ClashDetection/checkbox_off.png',
  Checkbox_On: 'ClashDetection/checkbox_on.png',
  Share: 'ClashDetection/community.png',
  ContextMenu: 'ClashDetection/more_vertical.png',
  Search: 'ClashDetection/magnifier.png',
  OrderBy: 'ClashDetection/reorder_24.png',
} as const;
