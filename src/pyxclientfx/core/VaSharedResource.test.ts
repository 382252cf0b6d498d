/*
 * Checks when a counted resource switches on and off, when it is finalised, and in which order its
 * callbacks run. The subclass writes to `calls` from its finaliser and its overridden hooks, so
 * one array shows the whole order.
 */
import { describe, expect, it } from 'vitest';
import { VaSharedResource } from './VaSharedResource';

class Resource extends VaSharedResource {
  readonly calls: string[] = [];

  /**
   * Each flag is the active state that the callback returns, so `deactivates = true` gives a
   * resource that stays active.
   */
  constructor(activates = true, deactivates = false) {
    super(
      () => activates,
      () => deactivates,
      () => this.calls.push(`finaliser, data ${this.Data}`),
    );
    // Has to follow `super`, which sets `Data` to null.
    this.Data = 'payload';
  }
  override OnActivate(): void {
    this.calls.push('activated');
  }
  override OnDeactivate(): void {
    this.calls.push('deactivated');
  }
  override OnFinalize(): void {
    this.calls.push(`finalised, data ${this.Data}`);
  }
}

describe('a shared resource', () => {
  it('is active while it has users, and is finalised when the last one releases it', () => {
    const resource = new Resource();
    for (const count of [1, 2, 1]) resource.ReferenceCount = count;
    expect([resource.Active, resource.calls]).toEqual([true, ['activated']]);
    resource.ReferenceCount = 0;
    expect(resource.calls).toEqual(['activated', 'deactivated', 'finaliser, data payload', 'finalised, data null']);
    expect([resource.Active, resource.ReferenceCount]).toEqual([false, -1]);
  });

  it('waits for its activation threshold, and is finalised even when it stays active', () => {
    const resource = new Resource(true, true);
    resource.ActivationThreshold = 3;
    resource.ReferenceCount = 2;
    expect(resource.Active).toBe(false);
    // A count of 2 is below the threshold of 3; this step activates the resource.
    resource.ReferenceCount = 3;
    resource.ReferenceCount = 0;
    expect([resource.Active, resource.ReferenceCount]).toEqual([true, -1]);
    expect(resource.calls).not.toContain('deactivated');
  });

  it('lives on when a hook takes a new reference', () => {
    const resource = new Resource();
    resource.ReferenceCount = 1;
    resource.OnDeactivate = () => void resource.ReferenceCount++;
    // The hook raises the count from 0 to 1, which activates the resource again. The setter then
    // reads 1 and skips finalising.
    resource.ReferenceCount = 0;
    expect([resource.Active, resource.ReferenceCount, resource.Data]).toEqual([true, 1, 'payload']);
  });

  it('drops hooks set on the instance when it is finalised, but not those of its class', () => {
    const resource = new VaSharedResource();
    const calls: string[] = [];
    resource.OnFinalize = () => calls.push('own');
    resource.Finalize();
    // The instance's own hook is deleted by now, so this call reaches the empty method of the
    // class.
    resource.OnFinalize();
    expect(calls).toEqual(['own']);
  });
});
