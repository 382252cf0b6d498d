// What the presentation client puts on `vantrel.pyxclientfx.ui.presentation`.
export * from './ConnectionManager';
export * from './keys/NavNodeKey';
export * from './keys/NavNodeKeySet';
export * from './keys/NavNodeKeysHelper';
export * from './keys/QxInstanceKey';
export * from './selection/RangeSelectionHandler';
export * from './selection/SelectionChangeEvent';
export * from './selection/SelectionHandler';
export * from './selection/SelectionManager';
