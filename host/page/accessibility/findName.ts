import type { ViewDescription } from '../../../src/pyxclientfx/views/ViewDescription';
import { callScripts } from '../../bridge/scripts';
import { NativeControl } from '../../views/controls/NativeControl';
import { PortableUiFile } from '../../views/media/PortableUiFile';
import type { NativeView } from '../../views/NativeView';
import { PortableUiEditTextView } from '../../views/text/PortableUiEditTextView';
import { PortableUiTextView } from '../../views/text/PortableUiTextView';

/** How many ancestors are searched for a control's label. */
const LABEL_DEPTH = 3;
/** How far a label may be from its control. */
const LABEL_DISTANCE = 400;
/** Words in the names of icons that say nothing about their meaning. */
const FILLER_WORDS = /^(ic|icon|img|tool|button|btn|white|black|\d+(dp|px)?)$/;

/** Returns the accessible name of a view: its text, else its tooltip, its icon's name or the label beside it. */
export function findName(view: NativeView, role: string, { name: givenName, tooltip }: ViewDescription): string | null {
  if (givenName) return givenName;
  if (role === 'dialog') return findTitle(view);
  if (role === 'field' || role === 'combobox') return findLabel(view) || tooltip || textOf(view) || null;
  const name = textOf(view) || tooltip;
  if (name || role === 'listitem' || role === 'separator') return name || null;
  return (role === 'checkbox' ? null : findIconName(view)) || findLabel(view);
}

function visibleWithin(view: NativeView, enters: (view: NativeView) => boolean = () => true): NativeView[] {
  const children = view.children.filter((child) => child.isVisible && enters(child));
  return [view, ...children.flatMap((child) => visibleWithin(child, enters))];
}

/** What users typed is a value, not a name. */
function isLabel(view: NativeView): view is PortableUiTextView {
  return view instanceof PortableUiTextView && !(view instanceof PortableUiEditTextView) && view.text.trim() !== '';
}

function textOf(view: NativeView): string {
  return visibleWithin(view)
    .filter(isLabel)
    .map((label) => label.text.trim())
    .join(' ');
}

function hasNoRole(view: NativeView): boolean {
  return !(view instanceof NativeControl) && !callScripts('__describePyxClientFxJsView', view.id)?.role;
}

/** The topmost text that belongs to no control. */
function findTitle(dialog: NativeView): string | null {
  const labels = visibleWithin(dialog, hasNoRole).filter(isLabel);
  return labels.sort((a, b) => a.windowPosition.y - b.windowPosition.y)[0]?.text ?? null;
}

/** Turns "toolbar/icon_zoom_in_32.png" into "Zoom in". */
function findIconName(view: NativeView): string | null {
  const icon = visibleWithin(view).find((part) => part instanceof PortableUiFile && part.resourceName);
  if (!(icon instanceof PortableUiFile)) return null;
  const file = icon.resourceName.replace(/^.*\/|\.\w+$/g, '').replace(/([a-z])([A-Z])/g, '$1 $2');
  const words = file.toLowerCase().split(/[\s_-]+/);
  const name = words.filter((word) => !FILLER_WORDS.test(word)).join(' ');
  return name.replace(/^./, (letter) => letter.toUpperCase());
}

/** The nearest text that belongs to no control, within the closest ancestor that has one. */
function findLabel(view: NativeView): string | null {
  let holder = view.parent;
  for (let depth = 0; holder && depth < LABEL_DEPTH; depth++, holder = holder.parent) {
    const [nearest] = visibleWithin(holder, (other) => other !== view && hasNoRole(other))
      .filter(isLabel)
      .map((label) => ({ text: label.text.trim(), distance: labelDistance(label, view) }))
      .sort((a, b) => a.distance - b.distance);
    if (nearest && nearest.distance <= LABEL_DISTANCE) return nearest.text;
  }
  return null;
}

/** A label is level with its control or just above it. Text below the control belongs to something else. */
function labelDistance(label: NativeView, control: NativeView): number {
  const [from, to] = [label.windowPosition, control.windowPosition];
  if (from.y >= to.y + control.frame.height) return Number.POSITIVE_INFINITY;
  const across = Math.max(0, to.x - from.x - label.frame.width, from.x - to.x - control.frame.width);
  const above = to.y - from.y - label.frame.height;
  return above < 0 ? across / 10 : LABEL_DISTANCE / 2 + across + 5 * above;
}
