import { type Describe, findSelectedTab } from '../../input/tabs';
import { NativeControl } from '../../views/controls/NativeControl';
import { PortableUiFile } from '../../views/media/PortableUiFile';
import type { NativeView } from '../../views/NativeView';
import { PortableUiPyxView } from '../../views/PortableUiPyxView';
import { PortableUiEditTextView } from '../../views/text/PortableUiEditTextView';
import { PortableUiTextView } from '../../views/text/PortableUiTextView';
import { pageTexts } from '../strings';

/** How many ancestors are searched for a control's label. */
const LABEL_DEPTH = 3;
/** How far a label may be from its control. */
const LABEL_DISTANCE = 400;
/** Words in the names of icons that say nothing about their meaning. */
const FILLER_WORDS = /^(ic|icon|img|tool|button|btn|white|black|\d+(dp|px)?)$/;

/** Headings and other parts of the page that are no controls, so that texts in them can label something else. */
const STRUCTURE = new Set<string | undefined>([undefined, 'heading', 'navigation', 'status']);
/** What holds items, and is named like the panel or dialog that it is in. */
const GROUPS = new Set(['tree', 'listbox', 'grid', 'radiogroup']);
/** Without a text of their own these have no name, whatever is beside them. */
const NAMED_BY_TEXT = new Set(['listitem', 'separator', 'columnheader']);

/** Returns the accessible name of a view: its text, else its tooltip, its icon's name or the label beside it. */
export function findName(view: NativeView, role: string, describe: Describe): string | null {
  // The view in a list's slot has the name.
  if (view.id < 0) return null;
  const { name: givenName, tooltip } = describe(view);
  if (givenName) return givenName;
  if (view instanceof PortableUiPyxView) return pageTexts.view3d;
  if (role === 'field' && view instanceof PortableUiEditTextView && view.hint) return view.hint;
  if (role === 'dialog' || role === 'menu') return findTitle(view, describe);
  if (GROUPS.has(role)) return findPanelName(view, describe) ?? findOpener(view, describe) ?? findLabel(view, describe);
  if (role === 'tabpanel') return findPanelName(view, describe);
  if (role === 'main' || role === 'navigation') return null;
  if (role === 'field' || role === 'combobox') return findLabel(view, describe) || tooltip || textOf(view) || null;
  const name = textOf(view) || tooltip;
  if (name || NAMED_BY_TEXT.has(role)) return name || null;
  return (role === 'checkbox' ? null : findIconName(view)) || findLabel(view, describe);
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

function isNoControl(describe: Describe): (view: NativeView) => boolean {
  return (view) => !(view instanceof NativeControl) && STRUCTURE.has(describe(view).role);
}

/** The topmost text that belongs to no control. */
function findTitle(dialog: NativeView, describe: Describe): string | null {
  const labels = visibleWithin(dialog, isNoControl(describe)).filter(isLabel);
  return labels.sort((a, b) => a.windowPosition.y - b.windowPosition.y)[0]?.text ?? null;
}

/** The title of the dialog around a view, or the name of the tab that shows it. */
function findPanelName(view: NativeView, describe: Describe): string | null {
  for (let panel: NativeView | null = view; panel; panel = panel.parent) {
    if (describe(panel).role === 'dialog') return findTitle(panel, describe);
    const tab = findSelectedTab(panel, describe);
    if (tab) return findName(tab, 'tab', describe);
  }
  return null;
}

/** The name of the combo box whose list is open. */
function findOpener(list: NativeView, describe: Describe): string | null {
  const root = list.host.defaultScreen!.container;
  const isOpen = (view: NativeView) => describe(view).role === 'combobox' && describe(view).isExpanded;
  const opener = visibleWithin(root).find(isOpen);
  return opener ? findName(opener, 'combobox', describe) : null;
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
function findLabel(view: NativeView, describe: Describe): string | null {
  const belongsToNoControl = isNoControl(describe);
  let holder = view.parent;
  for (let depth = 0; holder && depth < LABEL_DEPTH; depth++, holder = holder.parent) {
    const [nearest] = visibleWithin(holder, (other) => other !== view && belongsToNoControl(other))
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
