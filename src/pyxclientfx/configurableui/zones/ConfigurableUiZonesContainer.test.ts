/*
 * Checks when the container of a stage's zones lays them out, and how it takes part in merging and
 * unmerging. Layout passes are counted with a spy while an action runs. The zones are plain
 * substitutes and the stage only records merge requests, so each test plays the host's answer
 * itself, by calling back or by handing over a merged zone. Every test starts with a new container
 * in the root view, with its delayed work done.
 */
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { rootView } from '../../../../test/screen';
import { startFramework } from '../../../../test/startFramework';
import { openStage, PlainMergedZone, PlainZone } from '../../../../test/widgets/zones';
import type { ListenerCode } from '../../core/UiObject';
import { ContainerView } from '../../views/ContainerView';
import { ConfigurableUiEvent } from '../enums';
import { getManager } from '../getManager';
import { ConfigurableUiZonesContainer } from './ConfigurableUiZonesContainer';
import { WidgetLayoutManagerImpl } from './layout/WidgetLayoutManagerImpl';

const host = startFramework({ width: 900, height: 600 });
/**
 * The mock never answers, so a merge stays pending until the test refuses or completes it.
 */
const stage = { MergeZones: vi.fn() };
/**
 * The spy sits on the prototype because the container creates another layout manager each time it
 * gets a parent. The real method still runs.
 */
const layoutPass = vi.spyOn(WidgetLayoutManagerImpl.prototype, 'UpdateLayout');

let container: ConfigurableUiZonesContainer;

/** The layout passes that an action causes. */
function passesOf(action: () => void): number {
  // Only passes during the action count. Delayed ones are included only if the action runs the
  // host.
  layoutPass.mockClear();
  action();
  return layoutPass.mock.calls.length;
}

function announceChange(event: ListenerCode = ConfigurableUiEvent.ZoneStateChanged): void {
  // No arguments are needed, since the container looks at none of them.
  getManager().BroadcastMessage(event);
}

function addZone(location: string): PlainZone {
  const zone = new PlainZone(container, location);
  container.AddZone(zone);
  return zone;
}

function merge(...members: PlainZone[]): PlainMergedZone & { AddZone: ReturnType<typeof vi.fn> } {
  // The mocked AddZone records the request without doing anything, so the merge stays pending.
  const merged = Object.assign(new PlainMergedZone(members), { AddZone: vi.fn() });
  container.OnZonesMerged(merged as never);
  return merged;
}

beforeEach(() => {
  // A container left from the previous test would go on answering events, and the shared spy would
  // count its passes, too.
  rootView().RemoveAllViews();
  openStage(stage);
  stage.MergeZones.mockClear();
  container = new ConfigurableUiZonesContainer();
  rootView().AddView(container);
  // Finishes the layouts that were delayed while the container was being added, so they don't turn
  // up in a test's count.
  host.run();
});

describe('a layout pass', () => {
  it('follows each change of the zones, and does not consume the event', () => {
    const later = vi.fn();
    const events = [
      ConfigurableUiEvent.ZoneMerged,
      ConfigurableUiEvent.ZoneUnmerged,
      ConfigurableUiEvent.ZoneStateChanged,
      ConfigurableUiEvent.StackActiveWidgetChanged,
      ConfigurableUiEvent.ZoneSettingsOpened,
      ConfigurableUiEvent.ZoneSettingsClosed,
    ];
    // These listeners come after the container's own, so they are reached only if the container
    // lets the event pass.
    for (const event of events) getManager().RegisterMessageListener(event, later);
    for (const event of events) expect(passesOf(() => announceChange(event))).toBe(1);
    expect(later).toHaveBeenCalledTimes(events.length);
  });

  it('waits for the cells after a change of size', () => {
    // A width of 800 is new to the container, so it delays the layout until the cells have their
    // new size.
    expect(passesOf(() => container.OnLayoutChanged(0, 0, 800, 600))).toBe(0);
    expect(passesOf(() => host.run())).toBe(1);
    // The size is the same as before and only the position differs, so there is nothing to wait
    // for.
    expect(passesOf(() => container.OnLayoutChanged(5, 0, 800, 600))).toBe(1);
  });

  it('waits while the stage sets its zones up', () => {
    container.SetIsInitializing(true);
    expect(passesOf(announceChange)).toBe(0);
    // Ending the set-up causes no layout by itself. The caller has to request it afterwards.
    container.SetIsInitializing(false);
    expect(passesOf(() => container.UpdateLayout())).toBe(1);
  });

  it('still runs after a move to another screen, and stops when the container is destroyed', () => {
    const shelf = new ContainerView();
    rootView().AddView(shelf);
    // The new parent brings a new layout manager, while the event listeners remain from the
    // constructor.
    container.ChangeParent(shelf);
    expect(passesOf(announceChange)).toBe(1);
    // Leaves a delayed layout pending, which must be dropped when the container is destroyed.
    container.OnLayoutChanged(0, 0, 700, 600);
    shelf.RemoveView(container);
    expect(
      passesOf(() => {
        announceChange();
        host.run();
      }),
    ).toBe(0);
  });
});

describe('merging', () => {
  it('asks the host once and defers the layout until the zones are merged', () => {
    const zones = [addZone('centerLeft'), addZone('bottomLeft')];
    container.MergeZones(zones[0], zones[1]);
    expect(stage.MergeZones).toHaveBeenCalledExactlyOnceWith(...zones, expect.any(Function));
    // The request has set the merging flag, which holds back every layout until an answer comes.
    expect(passesOf(announceChange)).toBe(0);

    const merged = new PlainMergedZone(zones);
    // Makes the second member the one with the visible widget, so it has to be moved into the
    // merged zone first.
    merged.activeIndex = 1;
    // Completing the merge only lifts the flag. The layout comes with the next event.
    expect(passesOf(() => container.OnZonesMerged(merged as never))).toBe(0);
    expect(merged.GetViews()).toEqual([zones[1], zones[0]]);
    expect(merged.GetParent()).toBe(container);
    expect(passesOf(announceChange)).toBe(1);

    // Both cells of the merge lead to the merged zone, and only a lookup that ignores merges finds
    // the member.
    expect([container.GetZone(0, 1), container.GetZone(0, 2)]).toEqual([merged, merged]);
    expect(container.GetZone(0, 1, true)).toBe(zones[0]);
    // The middle cell is free for the content, so it has no zone.
    expect(container.GetZone(1, 1)).toBeNull();
  });

  it('resumes the layout when the host refuses, or when the stage reopens', () => {
    const zones = [addZone('topLeft'), addZone('topCenter')];
    container.MergeZones(zones[0], zones[1]);
    // The third argument is the callback for a merge that did not happen. It lifts the flag and
    // lays out at once.
    expect(passesOf(stage.MergeZones.mock.lastCall![2])).toBe(1);

    container.MergeZones(zones[0], zones[1]);
    // Starting a set-up gives up the pending merge. Otherwise the flag would block the layout in
    // the reopened stage, too.
    container.SetIsInitializing(true);
    container.SetIsInitializing(false);
    expect(passesOf(announceChange)).toBe(1);
  });

  it('ignores zones that are not neighbours or don’t allow merging', () => {
    // In columns and rows, the zones are at 0,0, at 2,1 and at 1,0. The first and second don't
    // touch, but the first and third do.
    const [topLeft, centerRight, topCenter] = ['topLeft', 'centerRight', 'topCenter'].map(addZone);
    container.MergeZones(topLeft, centerRight);
    topCenter.allowsMerging = false;
    container.MergeZones(topLeft, topCenter);
    expect(stage.MergeZones).not.toHaveBeenCalled();
    // A request that is turned down early must not set the merging flag, or the layout would stay
    // blocked.
    expect(passesOf(announceChange)).toBe(1);
  });

  it.each([false, true])('adds a zone to a merged one, whichever is named first', (isMergedFirst) => {
    const merged = merge(addZone('centerLeft'), addZone('bottomLeft'));
    const zone = addZone('topLeft');
    // The request goes to the merged zone in either order, with the plain zone as the one to add.
    if (isMergedFirst) container.MergeZones(merged, zone);
    else container.MergeZones(zone, merged);
    expect(merged.AddZone).toHaveBeenCalledExactlyOnceWith(zone, expect.any(Function));
    expect(passesOf(announceChange)).toBe(0);
    // Plays the host's consent. This moves the zone and lifts the flag, but leaves the layout to
    // the next event.
    container.OnZoneAddedToMerge(zone as never, merged as never);
    expect([zone.GetParent(), passesOf(announceChange)]).toEqual([merged, 1]);
  });

  it('lays out once after an unmerge', () => {
    const members = [addZone('centerLeft'), addZone('bottomLeft')];
    const merged = merge(...members);
    container._BeginUnmerge();
    // Plays what a merged zone does while it releases its members. They must be out of it before
    // it is removed, because it is destroyed with whatever it still holds.
    for (const member of members) {
      member.ChangeParent(container);
      member.isMerged = false;
    }
    expect(passesOf(announceChange)).toBe(0);
    // Removing the merged zone ends the unmerge, and the single layout comes from that call,
    // without a further event.
    expect(passesOf(() => container._RemoveMergedZone(merged as never))).toBe(1);
    expect([merged.__destroyed, members[0].__destroyed]).toEqual([true, false]);
  });
});
