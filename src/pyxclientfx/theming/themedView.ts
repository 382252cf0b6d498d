/*
 * Adds members to the core's `IView` by declaration merging, so that theme code can use them on
 * any view. It has no effect at run time: the view classes must implement the members themselves.
 */
import type { PointerArguments, ViewPointerArguments } from '../core/input/listenerCodes';
import type { Theme } from './themes/Theme';

type PointerListener = (...args: PointerArguments) => unknown;
/**
 * Pointer-down listeners receive a different argument list from the other pointer listeners, hence
 * the separate type.
 */
type PointerDownListener = (...args: ViewPointerArguments) => unknown;

// What themes and gradients need of a view, beyond what the core needs.
declare module '../core/viewTypes' {
  interface IView {
    m_views: IView[];
    /**
     * In ascending precedence: the last theme that has a setting wins.
     */
    _GetThemes(): (Theme | null)[];
    _OnBackgroundSet(): void;
    RegisterPointerDownMessageListener(listener: PointerDownListener): void;
    UnregisterPointerDownMessageListener(listener: PointerDownListener): void;
    RegisterPointerUpMessageListener(listener: PointerListener): void;
    UnregisterPointerUpMessageListener(listener: PointerListener): void;
    RegisterPointerCancelMessageListener(listener: PointerListener): void;
    UnregisterPointerCancelMessageListener(listener: PointerListener): void;
    RegisterPointerEnterMessageListener(listener: PointerListener): void;
    UnregisterPointerEnterMessageListener(listener: PointerListener): void;
    RegisterPointerLeaveMessageListener(listener: PointerListener): void;
    UnregisterPointerLeaveMessageListener(listener: PointerListener): void;
  }
}
