/*
 * Routes each operation of a view context to the `ViewContextImpl` that belongs to it.
 * `Initialize` creates that object, and the other operations look it up with `Obtain` on each
 * call, skipping the work if there is none.
 */
import type { ViewContext } from '../../core/contexts/ViewContext';
import type { View } from '../../views/View';
import { ViewContextImpl } from './ViewContextImpl';

/**
 * Taken off the class and called on its own, so `Obtain` must work without `this`.
 */
const { Obtain } = ViewContextImpl;

/** The platform operations of a view context. They do nothing once it has been removed. */
export const viewContextAdapter = {
  // The new object isn't returned or stored here. Later operations reach it only through `Obtain`.
  Initialize: (context: ViewContext) => void new ViewContextImpl(context),
  SetParent: (context: ViewContext, parent: View) => Obtain(context)?.SetParent(parent),
  Hide: (context: ViewContext) => Obtain(context)?.Hide(),
  Show: (context: ViewContext) => Obtain(context)?.Show(),
  // Without an implementation the answer is false rather than undefined, so a removed context
  // counts as not visible.
  IsVisible: (context: ViewContext) => Obtain(context)?.IsVisible() ?? false,
  Attach: (context: ViewContext) => Obtain(context)?.Attach(),
  Detach: (context: ViewContext) => Obtain(context)?.Detach(),
  Add: (context: ViewContext) => Obtain(context)?.Add(),
  Remove: (context: ViewContext) => Obtain(context)?.Remove(),
  BeginBackButtonTransactionAndroid: (context: ViewContext) => Obtain(context)?.BeginBackButtonTransactionAndroid(),
  CommitBackButtonTransactionAndroid: (context: ViewContext) => Obtain(context)?.CommitBackButtonTransactionAndroid(),
};
