import { DrawerLayout } from './DrawerLayout.mjs';
import { NativeView } from './NativeView.mjs';
import { Screen } from './Screen.mjs';
import { Viewport } from './Viewport.mjs';

/** What a missing method returns, by the JNI signature of its result. Numbers are 0, and objects null. */
const NEUTRAL = { V: undefined, Z: false, 'Ljava/lang/String;': '' };
const TABLET = 2;

/** The classes of native views that do more than others. The scripts write the names of all classes with slashes. */
const VIEW_CLASSES = {
  'com/vantrel/android/pyx/PortableUiDrawerLayoutView': DrawerLayout,
  'com/vantrel/android/pyx/PortableUiPyxView': Viewport,
};

/** The classes of the host that the scripts call by name. */
export class HostClasses {
  /** The screen that fills the window. */
  defaultScreen = null;
  #scripts;
  #messages;
  #size;
  /** The id of the script's object for which the next native one is made. */
  #nextId = 0;

  constructor(scripts, messages, size) {
    this.#scripts = scripts;
    this.#messages = messages;
    this.#size = size;
    scripts.define({
      createUiContextJavaClassWrapper: (className) => className,
      createUiContextJavaClassFunctionWrapper: (className, name, _signature, _inputs, returns, isStatic) => ({
        Call: (...args) => {
          const [object, ...rest] = isStatic ? [this, className, ...args] : args;
          if (typeof object[name] === 'function') return object[name](...rest);
          return returns in NEUTRAL ? NEUTRAL[returns] : returns.length === 1 ? 0 : null;
        },
      }),
      releaseV8NativeObjectWrapper: () => {},
    });
  }

  // The static methods. Each gets the name of its class first.

  setTmpValues(_class, _context, id) {
    this.#nextId = id;
  }

  createPortableUiView(className) {
    const ViewClass = VIEW_CLASSES[className] ?? NativeView;
    return new ViewClass(this.#nextId, this.#scripts, this.#messages);
  }

  createPortableUiViewContext() {
    return new Screen(this.#nextId, this.#scripts);
  }

  requestListViewUpdate(_class, list) {
    setTimeout(() => list.isDestroyed || list.fillRows());
  }

  /** The scripts' only timer. */
  requestDelayedCallback(_class, callback, milliseconds) {
    setTimeout(
      () => this.#scripts.call('__getPyxClientFxJsBooleanObjectInterfaceValueInteger', callback, 0),
      milliseconds,
    );
  }

  getActiveContext() {
    return this;
  }

  getActiveActivity() {
    return this;
  }

  getDeviceIdiom() {
    return TABLET;
  }

  getDeviceScreenWidth() {
    return this.#size.width;
  }

  getDeviceScreenHeight() {
    return this.#size.height;
  }

  // An instance method of the context that `getActiveContext` returns

  setDefaultViewContext(screen) {
    this.defaultScreen = screen;
    screen.container.View_LayoutSetFixedWidth(this.#size.width);
    screen.container.View_LayoutSetFixedHeight(this.#size.height);
    screen.announce();
  }
}
