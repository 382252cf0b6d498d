import type { ConstructorOf } from '../../core/shared';
import type { IView } from '../../core/viewTypes';

/** The view classes that themes distinguish. Each class's installer registers it here. */
export const themedViewClasses: Partial<Record<'View' | 'Button' | 'SwitchControl', ConstructorOf<IView>>> = {};
