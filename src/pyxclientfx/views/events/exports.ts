export * from './MouseEvent';
export * from './TouchEvent';
export * from './UiEvent';
export * from './UiPoint';
export * from './UiPointerEvent';
