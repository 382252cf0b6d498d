// The ways to connect a widget class to its adapter. They change prototypes once, and only on a portable host.
import type { ViewMethods } from '../../core/platform/PlatformViewProxy';
import { portableUiAdapters, portableUiViewMethods } from '../../core/portableUi';
import type { View } from '../../views/View';
import type { Operation } from '../compat/forwards';

type WidgetClass<Widget extends View> = { prototype: Widget };
type Method = (this: View, ...args: unknown[]) => unknown;

/** Functions that take a view and then the arguments of the like-named method. */
type Calls<Methods, Widget> = {
  [Name in keyof Methods]?: Methods[Name] extends (...args: infer Args) => unknown
    ? (view: Widget, ...args: Args) => unknown
    : never;
};

/**
 * Returns the view that owns a view's region, or null if there is no region. On this host a view is its own proxy, and a
 * view that shares another's native view has that one as its proxy.
 */
export function ownerOf({ m_viewProxy }: Pick<View, 'm_viewProxy'>): View | null {
  const owner = m_viewProxy as View | null;
  return owner?.m_platformTarget ? owner : null;
}

function findOperation(owner: View, name: string): Operation | undefined {
  const adapter = portableUiAdapters.get((owner.constructor as typeof View).PortableUiAdapter);
  return adapter && Reflect.get(adapter, name);
}

/** Calls an operation of the view's adapter. It does nothing if the view has no region or the adapter lacks the name. */
export function callAdapter(view: View, name: string, ...args: unknown[]): unknown {
  const owner = ownerOf(view);
  return owner ? findOperation(owner, name)?.(owner, ...args) : undefined;
}

function wrap(widgetClass: WidgetClass<View>, name: string, wrapper: (own: Method) => Method): void {
  Reflect.set(widgetClass.prototype, name, wrapper(Reflect.get(widgetClass.prototype, name)));
}

/** After each of these methods has run, the given function runs too, if the view has a region. */
export function extend<Widget extends View>(widgetClass: WidgetClass<Widget>, calls: Calls<Widget, Widget>): void {
  for (const [name, call] of Object.entries(calls) as [string, Operation][]) {
    wrap(widgetClass, name, (own) => {
      return function (...args) {
        const result = own.apply(this, args);
        if (ownerOf(this)) call(this, ...args);
        return result;
      };
    });
  }
}

/** After each of these methods has run, the adapter's operation of the same name runs with the same arguments. */
export function alsoCallAdapter<Widget extends View>(
  widgetClass: WidgetClass<Widget>,
  ...names: (keyof Widget & string)[]
): void {
  const calls = names.map((name) => [name, (view: View, ...args: unknown[]) => callAdapter(view, name, ...args)]);
  extend(widgetClass, Object.fromEntries(calls));
}

/** The adapter's operation of the same name replaces each of these methods, for the views that have one. */
export function leaveToAdapter<Widget extends View>(
  widgetClass: WidgetClass<Widget>,
  ...names: (keyof Widget & string)[]
): void {
  for (const name of names) {
    wrap(widgetClass, name, (own) => {
      return function (...args) {
        const owner = ownerOf(this);
        const operation = owner && findOperation(owner, name);
        return operation ? operation(owner, ...args) : own.apply(this, args);
      };
    });
  }
}

/** Replaces methods of a class. */
export function replace<T extends object>(type: { prototype: T }, methods: Partial<T> & ThisType<T>): void {
  Object.assign(type.prototype, methods);
}

/** Defines functions of `PlatformViewProxy`. Each gets the region's owner, and is skipped for a view without a region. */
export function routeProxyCalls(calls: Calls<ViewMethods, View>): void {
  for (const [name, call] of Object.entries(calls) as [string, Operation][]) {
    portableUiViewMethods.set(name, (view: View, ...args: unknown[]) => {
      const owner = ownerOf(view);
      return owner ? call(owner, ...args) : undefined;
    });
  }
}

/** For `routeProxyCalls`: a call to this operation of the view's adapter. */
export function toAdapter(name: string): Operation {
  return (view, ...args) => callAdapter(view, name, ...args);
}
