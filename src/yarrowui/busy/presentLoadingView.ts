import { LoadingView, type LoadingViewOptions, type LoadingViewPresentation } from './LoadingView';

/** Presents and starts a loading view, and returns the function that removes it: the shape that `BusyCover` takes. */
export function presentLoadingView(
  options?: LoadingViewOptions,
  presentation?: LoadingViewPresentation,
  delayMs?: number,
): () => void {
  const view = new LoadingView(options);
  view.PresentCentered(presentation);
  view.StartAnimating(delayMs);
  return () => view.Dismiss();
}
