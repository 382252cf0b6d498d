export * from './AlertDialog';
export * from './DialogContainerView';
export * from './DraggableDialogTitleContainer';
export * from './native/Dialog';
export * from './native/VaPortableUiDialog';
export { PopupContainerView } from './PopupContainerView';
export * from './ResizeControl';
