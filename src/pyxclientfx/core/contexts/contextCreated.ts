import type { UiContext } from './UiContext';

/**
 * Called with each new UI context, as soon as its default view context stands. Modules of higher layers add
 * themselves as they load, to listen to the UI context before anyone else.
 */
export const contextCreatedCallbacks: ((context: UiContext) => void)[] = [];
