import type { UiContext } from '../contexts/UiContext';
import { LOGW } from '../log';
import { findView, shared } from '../shared';
import type { IView } from '../viewTypes';
import { KeyEvent } from './KeyEvent';

const KeyEventType = { PreviewDown: 1, PreviewUp: 2, Down: 3, Up: 4 } as const;

interface KeyRoute {
  toView(view: IView, event: KeyEvent): unknown;
  toContext(context: UiContext, event: KeyEvent): unknown;
}

/** On the UI context, preview events go to the hook first, and key events go to the listeners first. */
const routes = new Map<number, KeyRoute>([
  [
    KeyEventType.PreviewDown,
    {
      toView: (view, event) => view._OnPreviewKeyDown(event),
      toContext: (context, event) => context.OnPreviewKeyDown(event) || context.BroadcastMessage('PKD', [event]),
    },
  ],
  [
    KeyEventType.PreviewUp,
    {
      toView: (view, event) => view._OnPreviewKeyUp(event),
      toContext: (context, event) => context.OnPreviewKeyUp(event) || context.BroadcastMessage('PKU', [event]),
    },
  ],
  [
    KeyEventType.Down,
    {
      toView: (view, event) => view._OnKeyDown(event),
      toContext: (context, event) => context.BroadcastMessage('EKD', [event]) || context.OnKeyDown(event),
    },
  ],
  [
    KeyEventType.Up,
    {
      toView: (view, event) => view._OnKeyUp(event),
      toContext: (context, event) => context.BroadcastMessage('EKU', [event]) || context.OnKeyUp(event),
    },
  ],
]);

export const keyboardEntryPoints = {
  /** Delivers a key event to a view, or to the UI context if the id is -1. Returns whether it was handled. */
  __onPyxClientFxJsPlatformContextKeyboardEvent(eventType: number, viewId: number, json: string): boolean {
    const context = shared.s_context;
    if (!context) return false;
    const event = KeyEvent.GetKeyEventFromArgs(JSON.parse(json));
    const view = viewId > -1 ? findView(viewId) : null;
    if (viewId > -1 && !view) return false;
    const route = routes.get(eventType);
    if (!route) {
      LOGW('Portable UI', `Unknown KeyEvent: [${eventType}]`);
      return false;
    }
    context.Keyboard._RecordKeyEvent(event, eventType === KeyEventType.Down, eventType === KeyEventType.Up);
    return Boolean(view ? route.toView(view, event) : route.toContext(context, event));
  },
};
