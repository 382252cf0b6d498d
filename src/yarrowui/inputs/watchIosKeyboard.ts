/*
 * Turns the keyboard messages of the iOS host into a covered height for one view. The listener is
 * registered at once, and its removal is handed to the view's `Lifetime`, whose release the caller
 * gets back.
 */
import { defaultContainer } from '../../pyxclientfx/core/contexts/defaultContainer';
import type { Release } from '../../pyxclientfx/core/lifetime/Lifetime';
import type { View } from '../../pyxclientfx/views/View';
import { uiContext } from '../core/uiContext';

interface KeyboardAwareView extends View {
  OnAdjustForKeyboard(adjustAmount: number): void;
}

/** Notifies a view of how much of it the iOS keyboard covers, until released. Does nothing on other hosts. */
export function watchIosKeyboard(view: KeyboardAwareView): Release {
  const context = uiContext();
  if (!context.IsIosPlatform()) return () => {};
  const onKeyboardShown = (_width: number, height: number) => {
    const bottom = view.GetTopPositionRelativeToScreen() + view.GetHeight();
    // With a view that ends at 700, a keyboard of 300 and a container of 800, 700 + 300 - 800 =
    // 200 is covered. A view that ends at 450 gives -50 and is not told.
    const covered = bottom + height - (defaultContainer()?.GetHeight() ?? 0);
    if (height > 0 && covered > 0) view.OnAdjustForKeyboard(covered);
  };
  context.RegisterShowKeyboardIosMessageListener(onKeyboardShown);
  return view.Lifetime.Add(() => context.UnregisterShowKeyboardIosMessageListener(onKeyboardShown));
}
