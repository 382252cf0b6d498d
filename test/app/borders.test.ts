import { expect, it } from 'vitest';
import type { IConfigurable } from '../../src/pyxclientfx/configurableui/items/IConfigurable';
import { untypedMessageType } from '../../src/pyxclientfx/core/bridge/messageTypes';
import { requestPluginAction } from '../../src/pyxclientfx/core/bridge/pluginActions';
import { sendRequest } from '../../src/pyxclientfx/core/bridge/send';
import { UiContext } from '../../src/pyxclientfx/core/contexts/UiContext';
import { PyxClientFx } from '../../src/pyxclientfx/core/facade/PyxClientFx';
import { getClass } from '../../src/pyxclientfx/core/platform/PlatformInterface';
import { PlatformViewProxy } from '../../src/pyxclientfx/core/platform/PlatformViewProxy';
import { IconView } from '../../src/pyxclientfx/images/IconView';
import { PlatformResourcePath } from '../../src/pyxclientfx/images/paths/PlatformResourcePath';
import type { View } from '../../src/pyxclientfx/views/View';
import { takeMissing } from '../missing';
import { rootView } from '../screen';
import { startWidgets } from '../startWidgets';

const host = startWidgets();

/** Never called: the type check fails if one of these mistakes compiles. */
function _mistakesThatMustNotCompile(view: View, control: IConfigurable): void {
  // @ts-expect-error misspelt message type
  sendRequest('PyxClientFx.Message.SendUISyncMesage', { uiSyncMessage: 'a' });
  // @ts-expect-error misspelt member
  sendRequest('PyxClientFx.Message.SendUISyncMessage', { uiSyncMesage: 'a' });
  // @ts-expect-error the reply is a list of names
  sendRequest('PyxClientFx.Message.ComponentMgr.QueryVariationNames', { component: 'a' }).Then((n: number) => n);
  // @ts-expect-error misspelt message type in the host
  host.onWork('PyxClientFx.Message.StartTol', () => null);
  // @ts-expect-error wrong reply in the host
  host.onWork('PyxClientFx.Message.ComponentMgr.QueryVariationNames', () => [1]);
  // @ts-expect-error misspelt native view method
  PlatformViewProxy.SetChekced(view, true);
  // @ts-expect-error wrong argument of a native view method
  PlatformViewProxy.SetChecked(view, 1);
  // @ts-expect-error misspelt listener code
  view.RegisterMessageListener('EKX', () => {});
  // @ts-expect-error a view broadcasts this code only to those who subscribe through its lifetime or the named method
  view.RegisterMessageListener('EPD', () => {});
  // @ts-expect-error wrong argument of a listener
  view.Lifetime.Listen(view, 'EFC', (isFocused: string) => isFocused);
  // @ts-expect-error misspelt plug-in action
  requestPluginAction('getLastPiont', {});
  // @ts-expect-error misspelt option of a control request
  control.Request('setActiveContent', { newContent: 'a' });
}

it('refuses a request without a handler and logs an error', async () => {
  const outcome = sendRequest(untypedMessageType('Nobody.Listens')).Catch((reason) => reason);
  await host.settle();
  const message = 'There is no handler for "Nobody.Listens"';
  expect(await outcome).toEqual({ message });
  expect(host.log.at(-1)).toMatchObject({ level: 'error', message });
  expect(takeMissing()).toEqual([message]);
});

it('rounds a fraction only where a host method takes a whole number', () => {
  const received: unknown[] = [];
  host.define('com.example.Ruler', { mark: (...args: number[]) => received.push(...args) });
  getClass('com.example.Ruler').GetStaticFunction('mark', 'int, float').Call(1.6, 1.6);
  const target = { mark: (...args: number[]) => received.push(...args) };
  getClass('com.example.Tape').GetFunction('mark', 'double, long').Call(target, 2.4, 2.4);
  expect(received).toEqual([2, 1.6, 2.4, 2]);
});

it('lets a lifetime listen to codes that are broadcast only on request', () => {
  const view = rootView().AddView(new IconView())!;
  const heard: string[] = [];
  view.SetForceEnablePointerEvents();
  view.Lifetime.Listen(view, 'EPD', () => void heard.push('down'));
  view.Lifetime.Listen(UiContext.GetContext()!, 'CBA', () => void heard.push('back'));
  host.input.tap(view);
  host.lifecycle('back');
  view._RemoveFromParent();
  host.lifecycle('back');
  expect(heard).toEqual(['down', 'back']);
});

it('reports a string and an icon that the assets lack', async () => {
  PyxClientFx.GetLocalizedStrings({ nameSpace: 'pyxClientControls_msg', names: ['COMMON_True', 'Nothing'] });
  new IconView().SetPath(new PlatformResourcePath('no_such_icon'));
  await host.settle();
  expect(takeMissing()).toEqual([
    'There is no string "pyxClientControls_msg/Nothing"',
    expect.stringContaining('no_such_icon'),
  ]);
});
