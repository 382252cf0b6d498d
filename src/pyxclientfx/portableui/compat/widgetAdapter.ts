import type { View } from '../../views/View';
import { createDelegate, createRegion, type Region, type RegionDelegate } from '../objectModel';
import { GetRegion, GetView, GetViewDelegate } from './accessors';
import { viewAdapter } from './viewAdapter';

/** The handlers for a region's callback slots, by slot. Each takes the region's widget before the host's arguments. */
export type RegionCallbacks<Widget extends View> = Record<string, (widget: Widget, ...args: never[]) => unknown>;

interface RegionKind<Widget extends View> {
  /** The host's class names. The defaults are the plain region and the plain delegate. */
  region?: string;
  delegate?: string;
  /** The static function that creates the region, if it is not `Create`. */
  factory?: string;
  callbacks?: RegionCallbacks<Widget>;
}

/** What every adapter has. Its other operations come from the tables of `forwards.ts`. */
export function widgetAdapter<Widget extends View>(kind: RegionKind<Widget> = {}) {
  const slots = Object.entries(kind.callbacks ?? {}).map(([slot, callback]) => {
    function handler(this: Region, ...args: never[]): unknown {
      return callback(GetView<Widget>(this), ...args);
    }
    return [slot, handler] as const;
  });

  return {
    GetView: GetView<Widget>,
    GetRegion,
    GetDelegate: GetViewDelegate,

    Initialize(view: View, givenRegion?: Region, givenDelegate?: RegionDelegate): void {
      const region = givenRegion ?? createRegion(kind.region, kind.factory);
      const delegate = givenDelegate ?? createDelegate(region, kind.delegate);
      for (const [slot, handler] of slots) Reflect.set(region, slot, handler);
      viewAdapter.Initialize(view, region, delegate);
    },

    Terminate(view: View): void {
      const region = GetRegion(view);
      if (region) for (const [slot] of slots) Reflect.set(region, slot, null);
      viewAdapter.Terminate(view);
    },
  };
}
