/*
 * Sends the manager the messages of a simulated host and checks which items come to exist and what
 * reaches them. Test classes register a listener for `say` and write what they hear to `heard`,
 * whose order is part of the expectations. The framework is started once, so items and open stages
 * outlive a test; the tests therefore use different unique ids, and those about stages build on
 * each other.
 */
import { beforeEach, describe, expect, test } from 'vitest';
import { startFramework } from '../../../../test/startFramework';
import { ConfigurableUiContentControl } from '../items/ConfigurableUiContentControl';
import { ConfigurableUiControl } from '../items/ConfigurableUiControl';
import { type IConfigurable, IConfigurableCreateInfo } from '../items/IConfigurable';
import { NamedCommand } from '../items/NamedCommand';
import { ConfigurableUiManager } from './ConfigurableUiManager';

/**
 * Makes the invented notification and requests known to the type checker.
 */
declare module '../messages' {
  interface Notifications {
    say: string;
  }
  interface ControlRequests {
    plain: object;
    full: object;
  }
}

const host = startFramework();
// Every control request fails, so that the error callbacks can be observed.
host.onAction('handleUiControlRequest', () => {
  throw new Error('refused');
});
const manager = ConfigurableUiManager.GetManager();

/** What reached the listeners, in order. */
let heard: string[] = [];

class Listening extends NamedCommand {
  /**
   * The listener is registered during construction because the manager delivers the waiting
   * notifications right after it; a later listener would miss them.
   */
  constructor(createInfo: IConfigurableCreateInfo, options: unknown) {
    super(createInfo, options);
    this.RegisterMessageListener('say', (text) => {
      heard.push(`${this.GetUniqueId()} ${JSON.stringify(text)}`);
    });
  }
}

class Content extends ConfigurableUiContentControl {
  constructor(createInfo: IConfigurableCreateInfo, options: { defaultLayoutIndex: number }) {
    super(createInfo, options);
    // `push` returns the new length, which is never below 0, so the listener returns false, as the
    // manager's own listener does.
    this.RegisterMessageListener('say', (text) => heard.push(`${this.GetUniqueId()} ${text}`) < 0);
  }
  override _OnActivated(): void {}
  override _OnDeactivated(): void {}
}

class Broken extends NamedCommand {
  constructor(createInfo: IConfigurableCreateInfo, options: unknown) {
    super(createInfo, options);
    // The manager catches this, logs an error and stores no item.
    throw new Error('no such part');
  }
}

manager.RegisterControl('Listening', Listening);
manager.RegisterControl('Content', Content);
manager.RegisterControl('Broken', Broken);

function tell(uniqueId: string, message: string, rest: object = {}): void {
  host.send('PyxClientFx.Message.IConfigurable', { uniqueId, message, ...rest });
}

function say(uniqueId: string, text: unknown): void {
  tell(uniqueId, 'notification', { notification: 'say', notificationArgs: text });
}

/**
 * `isFrontstageControl` has to be an explicit false, since an item that leaves it out is not
 * created.
 */
function announce(uniqueId: string, classId = 'Listening', options: object = {}): void {
  tell(uniqueId, 'initialized', { classId, options, isFrontstageControl: false });
}

function warnings(): string[] {
  return host.log.filter(({ level }) => level === 'warning' || level === 'error').map(({ message }) => message);
}

// Only the records are emptied; the manager keeps its items, stages and waiting notifications.
beforeEach(() => {
  heard = [];
  host.log.length = 0;
  host.sent.length = 0;
});

// The first two find no item and are queued under the id, then creation sends them in order. The
// third goes straight to the item, and its null still arrives as an argument.
test('notifications wait for their item to exist, and are then delivered at once and in order', () => {
  say('early', 1);
  say('early', { deep: [2] });
  announce('early');
  say('early', null);
  host.run();
  expect(heard).toEqual(['early 1', 'early {"deep":[2]}', 'early null']);
});

// 'toString' is a name that every plain object inherits, so it would be found if the registered
// classes were kept in one instead of a `Map`.
test.each([
  ['a control of a stage, which is made when the stage opens', { classId: 'Listening', isFrontstageControl: true }],
  ['what does not say whether it is one', { classId: 'Listening' }],
  ['a class that nobody registered', { classId: 'toString', isFrontstageControl: false }],
  ['a class that fails', { classId: 'Broken', isFrontstageControl: false }],
])('ignores %s and continues', (_what, message) => {
  // The notification for 'odd' stays in the queue, as no such item appears; hearing 'next' shows
  // that the failure did not stop later messages.
  tell('odd', 'initialized', message);
  say('odd', 'lost');
  announce('next');
  say('next', 'heard');
  host.run();
  expect(heard).toEqual(['next "heard"']);
});

test('a request carries its id, its sender and the given flags', () => {
  const command = new NamedCommand(new IConfigurableCreateInfo('NamedCommand', 'me', 'me', null));
  let failures = 0;
  command.Request('plain', null, null, () => failures++);
  command.Request('full', { newContentId: 'x' }, null, null, true);
  expect(host.sent.map(({ data }) => data)).toEqual([
    { requestId: 'plain', uniqueId: 'me' },
    { newContentId: 'x', requestId: 'full', uniqueId: 'me', abortUpdate: true },
  ]);
  // Both requests were refused, but only the first passed an error callback.
  expect(failures).toBe(1);
});

describe('in a stage', () => {
  // The stage itself is announced as an item outside any stage; the notification 'opening' then
  // makes it the active one.
  function openStage(id: string): void {
    announce(`stage ${id}`, 'PrimaryStage', { id });
    tell(`stage ${id}`, 'notification', { notification: 'opening' });
  }
  // Unique id and id are the same here, so `GetControl` can be asked with either.
  const openContent = (uniqueId: string) =>
    tell(uniqueId, 'opened', { classId: 'Content', id: uniqueId, type: 'Content', options: { defaultLayoutIndex: 0 } });
  const finish = (id: string) => tell(`stage ${id}`, 'notification', { notification: 'opened' });

  test('controls receive their notifications once their stage has opened', async () => {
    openStage('A');
    say('a1', 'before it exists');
    openContent('a1');
    await host.settle();
    say('a1', 'while the stage opens');
    await host.settle();
    expect(manager.Frontstage('A')!.GetControl('a1')).toBeInstanceOf(Content);
    // The control exists by now, but both notifications wait for the stage's opened promise, the
    // queued one having been moved there when the control was created.
    expect(heard).toEqual([]);

    finish('A');
    say('a1', 'after');
    await host.settle();
    expect(heard).toEqual(['a1 before it exists', 'a1 while the stage opens', 'a1 after']);
  });

  // Stage B's opening has to empty the queue before 'b1' is created, or the old text would be
  // delivered to the new control.
  test('undelivered notifications are dropped when the next stage opens', async () => {
    say('b1', 'of old');
    openStage('B');
    openContent('b1');
    finish('B');
    await host.settle();
    expect(manager.Frontstage('B')!.GetControl('b1')).toBeInstanceOf(Content);
    expect(heard).toEqual([]);
  });

  test('a control that comes without a stage is left out with a warning', async () => {
    // The earlier tests left both stages open, and the warning needs that no stage is active.
    tell('stage B', 'notification', { notification: 'closed' });
    tell('stage A', 'notification', { notification: 'closed' });
    openContent('lost');
    await host.settle();
    expect(warnings()).toEqual(["Control 'lost' was opened while no stage is open"]);
  });
});

describe('adopting another item', () => {
  const make = (classId: string, uniqueId: string) =>
    new ConfigurableUiControl(new IConfigurableCreateInfo(classId, uniqueId, 'id', null));

  // With the same class the kept item takes over the new unique id and the announced one is
  // destroyed; with another class both stay as they were.
  test.each<[string, IConfigurable, boolean]>([
    ['its own class', make('Pane', 'new'), true],
    ['another class', make('Tool', 'new'), false],
  ])('%s', (_which, announced, isAdopted) => {
    const kept = make('Pane', 'old');
    expect(kept.Adopt(announced)).toBe(isAdopted);
    expect([kept.GetUniqueId(), !!announced.__destroyed]).toEqual(isAdopted ? ['new', true] : ['old', false]);
    // Adopting itself succeeds too, but must not destroy the item.
    expect([kept.Adopt(kept), !!kept.__destroyed]).toEqual([true, false]);
  });
});
