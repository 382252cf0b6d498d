// What the core puts on `vantrel.pyxclientfx.ui`.
export * from './Exception';
export * from './MsgDetails';
export { UiContext } from './contexts/UiContext';
export { ViewContext } from './contexts/ViewContext';
export { KeyEvent } from './input/KeyEvent';
export { JavaClassFunctionWrapper } from './platform/JavaClassFunctionWrapper';
export { JavaClassWrapper } from './platform/JavaClassWrapper';
export { PlatformInterface } from './platform/PlatformInterface';
export * from './Utils';
