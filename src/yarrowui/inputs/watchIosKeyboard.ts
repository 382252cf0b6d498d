import { defaultContainer } from '../../pyxclientfx/core/contexts/defaultContainer';
import type { Release } from '../../pyxclientfx/core/lifetime/Lifetime';
import { shared } from '../../pyxclientfx/core/shared';
import type { View } from '../../pyxclientfx/views/View';

interface KeyboardAwareView extends View {
  OnAdjustForKeyboard(adjustAmount: number): void;
}

/** Notifies a view of how much of it the iOS keyboard covers, until released. Does nothing on other hosts. */
export function watchIosKeyboard(view: KeyboardAwareView): Release {
  const context = shared.s_context;
  if (!context?.IsIosPlatform()) return () => {};
  const onKeyboardShown = (_width: number, height: number) => {
    const bottom = view.GetTopPositionRelativeToScreen() + view.GetHeight();
    const covered = bottom + height - (defaultContainer()?.GetHeight() ?? 0);
    if (height > 0 && covered > 0) view.OnAdjustForKeyboard(covered);
  };
  context.RegisterShowKeyboardIosMessageListener(onKeyboardShown);
  return view.Lifetime.Add(() => context.UnregisterShowKeyboardIosMessageListener(onKeyboardShown));
}
