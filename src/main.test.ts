/*
 * Runs the built scripts in fresh script contexts, to prove that they need nothing beyond what
 * their host defines. The first test uses a host of bare native functions that records calls,
 * look-ups and errors, and follows a script from loading through a touch to the end of its
 * context. The second puts the framework on a portable object model and checks the resulting view
 * tree and its disposal.
 */
import { createContext, Script } from 'node:vm';
import { expect, it } from 'vitest';
import { buildScript } from '../test/app/buildScript';
import { FakePortableHost } from '../test/widgets/FakePortableHost';

/** An object that scripts may hold and pass back, but never look into. */
function createOpaqueObject(): object {
  // One function serves as all three traps. Reading, writing or an "in" test throws, while passing
  // or comparing the reference triggers no trap.
  const refuse = () => {
    throw new Error("A script looked into the host's object");
  };
  return new Proxy({}, { get: refuse, set: refuse, has: refuse });
}

/** A minimal host: it has the globals that scripts rely on, but returns only opaque objects and arbitrary numbers. */
function createForeignHost() {
  const calls: string[] = [];
  const lookUps: string[] = [];
  const errors: unknown[] = [];
  const results: Record<string, () => unknown> = { V: () => undefined, Z: () => true, 'Ljava/lang/String;': () => '' };
  const ignore = () => {};
  const scope = createContext({
    __PYXCLIENTFXJS_SCREEN_DISPLAY_DENSITY: 2,
    __sendMessageToWorkThread: ignore,
    __sendMessageToUiThread: ignore,
    executePyxClientFxPluginAction: () => '{"responseType":0}',
    executeJavaScriptFromFile: ignore,
    getJsValueFromFile: () => null,
    __logv: ignore,
    __logd: ignore,
    __logi: ignore,
    __logw: ignore,
    __loge: (_namespace: string, message: unknown) => errors.push(message),
    releaseV8NativeObjectWrapper: ignore,
    // The class wrapper is simply the class name, which is how the function wrapper below gets a
    // string to record.
    createUiContextJavaClassWrapper: (name: string) => name,
    createUiContextJavaClassFunctionWrapper: (
      className: string,
      name: string,
      signature: string,
      _inputSignature: string,
      returnSignature: string,
    ) => {
      lookUps.push(`${className}.${name}${signature}`);
      // The return signature picks the answer: the table comes first, then any longer signature
      // gives an opaque object and any other single letter gives 0. So 'Z' gives true, and 'I'
      // gives 0.
      const result = results[returnSignature] ?? (returnSignature.length > 1 ? createOpaqueObject : () => 0);
      return {
        Call() {
          calls.push(`${className}.${name}`);
          return result();
        },
      };
    },
  });
  // All snippets share one global scope, so a variable declared with var in one run is there in
  // the next.
  const run = (code: string) => new Script(code).runInContext(scope);
  return { run, calls, lookUps, errors };
}

it.each([
  ['pyxclientfx', false],
  ['tessivane', true],
] as const)(
  '%s.js runs alone in a bare script context until the host destroys it',
  async (name, hasApp) => {
    const host = createForeignHost();
    const code = await buildScript(name);
    // The framework's script must not contain the app's UI layer, and the app's script must.
    expect(code.includes('YarrowUi')).toBe(hasApp);
    host.run(code);

    expect(host.errors).toEqual([]);
    expect(host.calls).toContain('com/vantrel/android/pyx/JavaScriptUiContext.setDefaultViewContext');

    host.run(`
    var ui = vantrel.pyxclientfx.ui;
    var pressed = 0;
    var view = new ui.View();
    view.OnPressGesture = function () { pressed++; };
    UiContext.GetContext().GetDefaultViewContext().GetContainerView().AddView(view);
  `);
    expect(host.calls).toContain('com/vantrel/android/pyx/PortableUiView.createPortableUiView');
    const touch = (code: number) =>
      host.run(`__onPyxClientFxJsPlatformContextPointerEvent(${code}, 1, 1, 0, view.GetId(), 7, 1, 1)`);
    // The three events together make a single press, as the count below shows.
    expect([touch(0), touch(2), touch(7)]).toEqual([1, 1, undefined]);
    expect(host.run('pressed')).toBe(1);

    // The look-up turns the dots of the class into slashes and 'int, int' into (II). As no return
    // type is named, it ends in V.
    host.run("ui.PlatformInterface.GetAndroidInterface().GetClass('com.example.Sums').GetFunction('add', 'int, int')");
    expect(host.lookUps.at(-1)).toBe('com/example/Sums.add(II)V');

    // After this message the context is gone. The same touch that returned 1 before must now
    // return undefined without throwing, although the script's view variable still exists.
    expect(host.run('__onMessageForPyxClientFxJsUiContext(-7, 0, 0, 0, -1)')).toBe(0);
    expect(host.run('UiContext.GetContext()')).toBeNull();
    expect(touch(0)).toBeUndefined();
  },
  60_000,
);

it('portableui.js puts the framework on a host that has only the portable object model', async () => {
  const host = new FakePortableHost();
  const scope = createContext({ VantrelApi: host.VantrelApi });
  const run = (code: string) => new Script(code).runInContext(scope);
  run(await buildScript('portableui'));
  // Loading alone adds just one thing, inside VantrelApi. No new global may appear before
  // Initialize() is called.
  expect(Object.keys(scope)).toEqual(['VantrelApi']);
  run('VantrelApi.PyxClientFx.PortableUi.Initialize()');
  run(await buildScript('pyxclientfx'));

  run(`
    var label = new vantrel.pyxclientfx.ui.TextView();
    label.SetText('Pump');
    UiContext.GetContext().GetDefaultViewContext().GetContainerView().AddView(label);
  `);
  const [label] = host.mainWindow.children[0].children[0].children;
  expect([label.kind, label.GetDelegate().GetText()]).toEqual(['TextBlock', 'Pump']);

  // Disposal must leave no region behind and log no error.
  host.context.OnDispose();
  expect([host.regions.size, host.errors]).toEqual([0, []]);
}, 60_000);
