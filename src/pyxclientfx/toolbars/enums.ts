/** Where an item's view is shown. History trays count as part of the toolbar. */
export enum ToolbarItemType {
  Toolbar = 0,
  GroupPanel = 1,
}

export enum ToolbarDirection {
  Vertical = 0,
  Horizontal = 1,
}

/** The corner of the toolbar's frame to which its strip of buttons is pinned. */
export enum ToolbarCorner {
  LeftTop = 0,
  RightTop = 1,
  LeftBottom = 2,
  RightBottom = 3,
}

/** A view's place in the strip. */
export enum ToolbarViewPosition {
  Single = 0,
  Start = 1,
  Middle = 2,
  End = 3,
}
