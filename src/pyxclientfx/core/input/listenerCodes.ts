import type { IView } from '../viewTypes';
import type { KeyEvent } from './KeyEvent';

/** A pointer event on a view, in the view's coordinates. `ignoreCompatEvent` is true when a child passed it on. */
export type PointerArguments = [x: number, y: number, pointerId: number, ignoreCompatEvent: boolean, isTouch: boolean];

/** A pointer event together with the view that it happened on. */
export type ViewPointerArguments = [view: IView, x: number, y: number, pointerId: number, isTouch: boolean];

declare module '../UiObject' {
  interface ListenerCodes {
    /** Pointer down, on a view and on the UI context. */
    EPD: ViewPointerArguments;
    /** Pointer up: the first form on a view, the second on the UI context. */
    EPU: PointerArguments | ViewPointerArguments;
    /** Pointer cancel: the first form on a view, the second on the UI context. */
    EPC: PointerArguments | ViewPointerArguments;
    /** Pointer move. */
    EPM: PointerArguments;
    /** Pointer enter. */
    EPE: PointerArguments;
    /** Pointer leave. */
    EPL: PointerArguments;
    /** Pointer up anywhere in the window, on the UI context. */
    PUP: [x: number, y: number, pointerId: number];
    /** Preview of key down. */
    PKD: [event: KeyEvent];
    /** Preview of key up. */
    PKU: [event: KeyEvent];
    /** Key down. */
    EKD: [event: KeyEvent];
    /** Key up. */
    EKU: [event: KeyEvent];
    /** Focus change. */
    EFC: [isFocused: boolean];
  }
}
