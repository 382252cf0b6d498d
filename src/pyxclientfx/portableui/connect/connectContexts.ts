/*
 * Puts the adapters' functions on the prototypes of the two context classes, so that calls on
 * their instances run adapter code. UI services are assigned unchanged, while view context
 * operations are wrapped to receive the instance as their argument. `Initialize` and `SetParent`
 * are held back from the bulk copy, since they serve methods with other names.
 */
import { UiContext } from '../../core/contexts/UiContext';
import { ViewContext } from '../../core/contexts/ViewContext';
import { DateFormat, TimeFormat } from '../../core/enums';
import type { Compat } from '../compat/Compat';
import { replace } from './connections';

/** Connects the UI context and the view contexts. */
export function connectContexts({ Context, ViewContext: adapter }: Compat): void {
  const { EvaluateScript: _, ...services } = Context;
  Object.assign(UiContext.prototype, services);
  // Must follow the bulk assignment, whose plain `FormatLocalizedDate` this one overwrites to fill
  // in the default formats.
  replace(UiContext, {
    FormatLocalizedDate: (dateTime, dateFormat = DateFormat.Medium, timeFormat = TimeFormat.Short) =>
      Context.FormatLocalizedDate(dateTime, dateFormat, timeFormat) as string,
    _AddDefaultViewContext() {
      this.m_defaultViewContext.Add();
    },
  });

  const { Initialize, SetParent, ...operations } = adapter;
  for (const [name, operation] of Object.entries(operations)) {
    // A plain function, because an arrow function would not see the view context as `this`.
    Reflect.set(ViewContext.prototype, name, function (this: ViewContext) {
      return operation(this);
    });
  }
  replace(ViewContext, {
    _CreateFragment() {
      Initialize(this);
    },
    SetPlatformContainerView(parent) {
      SetParent(this, parent);
    },
    // A container keeps one region, however often its view context is attached and detached.
    _AdoptNativeContainer(container) {
      if (!container.m_platformTarget) container.InitializePortableUi();
    },
    _ForgetNativeContainer() {},
  });
}
