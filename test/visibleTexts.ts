import type { Host } from '../host/createHost';
import type { NativeView } from '../host/views/NativeView';
import { PortableUiTextView } from '../host/views/text/PortableUiTextView';

/**
 * The non-empty texts on the screen, or within one view, from top to bottom and left to right. Throws if one of them
 * is or contains "undefined".
 */
export function visibleTexts(host: Host, within?: { GetId(): number }): string[] {
  return findTextViews(host, within).map(({ text }) => text);
}

/** Taps where a text shows, and runs what is due. */
export function tapText(host: Host, text: string): void {
  const view = findTextViews(host).find((candidate) => candidate.text === text);
  if (!view) throw new Error(`"${text}" is not on the screen`);
  host.input.tap(view);
  host.run();
}

function findTextViews(host: Host, within?: { GetId(): number }): PortableUiTextView[] {
  host.run();
  const visible = (view: NativeView): NativeView[] => (view.isVisible ? [view, ...view.children.flatMap(visible)] : []);
  const found = visible(within ? host.nativeOf(within) : host.defaultScreen!.container)
    .filter((view): view is PortableUiTextView => view instanceof PortableUiTextView && view.text !== '')
    .filter((view) => within || !isInClosedDrawer(view))
    .sort((a, b) => a.windowPosition.y - b.windowPosition.y || a.windowPosition.x - b.windowPosition.x);
  const faulty = found.find(({ text }) => /\bundefined\b/.test(text));
  if (faulty) throw new Error(`The screen shows "${faulty.text}"`);
  return found;
}

/** A closed drawer waits below the screen. */
export function isInClosedDrawer(view: NativeView): boolean {
  return view.windowPosition.y >= view.host.screen.height;
}
