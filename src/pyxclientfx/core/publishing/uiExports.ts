// What the core puts on `vantrel.pyxclientfx.ui`.

export * from '../bridge/MsgDetails';
export { UiContext } from '../contexts/UiContext';
export { ViewContext } from '../contexts/ViewContext';
export * from '../Exception';
export { KeyEvent } from '../input/KeyEvent';
export * from '../PickListDataType';
export { JavaClassFunctionWrapper } from '../platform/JavaClassFunctionWrapper';
export { JavaClassWrapper } from '../platform/JavaClassWrapper';
export { PlatformInterface } from '../platform/PlatformInterface';
export * from '../Utils';
