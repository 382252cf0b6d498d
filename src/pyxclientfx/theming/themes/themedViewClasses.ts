import type { ConstructorOf } from '../../core/shared';
import type { IView } from '../../core/viewTypes';

/** The view classes that themes tell apart. The installer of each class enters it here. */
export const themedViewClasses: Partial<Record<'View' | 'Button' | 'SwitchControl', ConstructorOf<IView>>> = {};
