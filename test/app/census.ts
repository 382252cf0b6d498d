import { isDeepStrictEqual } from 'node:util';
import { expect } from 'vitest';
import type { Host } from '../../host/createHost';
import { Signal } from '../../host/engine/Signal';
import { getManager } from '../../src/pyxclientfx/configurableui/getManager';
import { PyxClientFx } from '../../src/pyxclientfx/core/facade/PyxClientFx';
import { Lifetime } from '../../src/pyxclientfx/core/lifetime/Lifetime';
import { shared } from '../../src/pyxclientfx/core/shared';
import { UiObject } from '../../src/pyxclientfx/core/UiObject';
import { ViewGroup } from '../../src/pyxclientfx/views/ViewGroup';

/** After this time, the scripts no longer wait for the host to open what it has agreed to open. */
export const LONGEST_WAIT_MS = 15_000;

/** What lifetimes have still to release, by the source text of the release. */
const heldReleases = new Map<string, number>();
const { Add } = Lifetime.prototype;

// Loading this module starts the count: a lifetime tells nobody what it holds.
Lifetime.prototype.Add = function (release) {
  const kind = `release ${release}`;
  const count = (change: number) => heldReleases.set(kind, (heldReleases.get(kind) ?? 0) + change);
  count(1);
  return Add.call(this, () => {
    count(-1);
    release();
  });
};

/** Where each registered view was created. Only a leak makes the engine format these stacks, which is slow. */
const creations = new WeakMap<object, Error>();
const views = shared.s_views!;
const { set } = views;
Error.stackTraceLimit = 50;

views.set = (id, view) => {
  creations.set(view, new Error());
  return set.call(views, id, view);
};

interface Census {
  /** How much there is of each kind of thing that the app has to release again. */
  counts: Record<string, number>;
  /** For each registered view, a function that tells where it was created. */
  views: (() => string)[];
}

/** Expects that the app holds what it held at an earlier census. A failure tells where the other views were created. */
export function expectSameCensus(host: Host, earlier: Census): void {
  const now = takeCensus(host);
  if (isDeepStrictEqual(now.counts, earlier.counts)) return;
  const [held, expected] = [withOrigins(now), withOrigins(earlier)];
  for (const kind of Object.keys(held).filter((kind) => held[kind] === expected[kind])) {
    delete held[kind];
    delete expected[kind];
  }
  expect(held).toEqual(expected);
}

function withOrigins({ counts, views }: Census): Record<string, number> {
  const all = { ...counts };
  for (const tellOrigin of views) {
    const origin = tellOrigin();
    all[origin] = (all[origin] ?? 0) + 1;
  }
  return all;
}

/** Names the functions that led to the view, without the constructors of its own class and base classes. */
function originOf(view: object, creation?: Error): string {
  const own = new Set<string>();
  for (let type = view.constructor; type.name; type = Object.getPrototypeOf(type)) own.add(`new ${type.name}`);
  const calls = (creation?.stack ?? '').split('\n').slice(2);
  const callers = calls.map((call) => call.replace(/^ *at /, '').replace(`${process.cwd()}/`, ''));
  const first = callers.findIndex((caller) => !own.has(caller.split(' (')[0]));
  return `${view.constructor.name} created by ${callers.slice(first, first + 3).join(', called by ')}`;
}

/** Counts, by kind, everything that the app has to release again. */
export function takeCensus(host: Host): Census {
  const counts: Record<string, number> = {};
  const add = (kind: string, count = 1) => {
    if (count > 0) counts[kind] = (counts[kind] ?? 0) + count;
  };
  const registered = [...shared.s_views!.values()];
  for (const view of registered) add(`script ${view.constructor.name}`);
  for (const view of host.views.values()) add(`native ${view.constructor.name}`);
  for (const source of [shared.s_context, getManager(), ViewGroup._GetMessageHandler(), ...registered]) {
    if (!(source instanceof UiObject)) continue;
    for (const code of source.m_messageListenerEvents) add(`listener ${code} on ${source.constructor.name}`);
  }
  const messages = PyxClientFx.Messages;
  for (const table of [messages.m_specificMessageHandlers, messages.m_specificMessageHandlerFunctions]) {
    for (const [type, handlers] of table) add(`handler ${type}`, handlers.length);
  }
  add('handler of all messages', messages.m_commonMessageHandlers.length);
  add('pending request', messages.m_pendingCallbacks.size);
  add('object interface', shared.s_objectInterfaces.size);
  add('clock task', host.clock.taskCount);
  for (const [kind, count] of heldReleases) add(kind, count);
  const { viewing, models, forms, collaboration } = host;
  const { scene, viewports, tools, aids, virtualMouse } = viewing;
  const ofScene = scene && [scene, scene.selection, scene.display, scene.paints];
  for (const part of [
    host,
    viewing,
    viewports,
    tools,
    aids,
    virtualMouse,
    models,
    forms,
    collaboration,
    ...(ofScene ?? []),
  ]) {
    for (const [name, signal] of Object.entries(part)) {
      if (signal instanceof Signal)
        add(`listener in the host's ${part.constructor.name}.${name}`, signal.listenerCount);
    }
  }
  return { counts, views: registered.map((view) => () => originOf(view, creations.get(view))) };
}
