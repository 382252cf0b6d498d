import * as accessors from './accessors';
import { collectionAdapters } from './collectionAdapters';
import { contentAdapters } from './contentAdapters';
import { contextAdapter } from './contextAdapter';
import { controlAdapters } from './controlAdapters';
import { DelayedCallbackQueue } from './DelayedCallbackQueue';
import { fileAdapters } from './fileAdapters';
import { textAdapters } from './textAdapters';
import { ViewContextImpl } from './ViewContextImpl';
import { linearGradientAdapter, viewAdapter } from './viewAdapter';
import { viewContextAdapter } from './viewContextAdapter';

/** The adapters, each under the name of the class that it serves. They keep no state about widgets. */
export const Compat = {
  ...accessors,
  DelayedCallbackQueue,
  ViewContextImpl,
  Context: contextAdapter,
  ViewContext: viewContextAdapter,
  LinearGradient: linearGradientAdapter,
  View: viewAdapter,
  ...textAdapters,
  ...collectionAdapters,
  ...contentAdapters,
  ...fileAdapters,
  ...controlAdapters,
};

export type Compat = typeof Compat;
