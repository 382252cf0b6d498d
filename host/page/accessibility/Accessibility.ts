import type { ViewDescription } from '../../../src/pyxclientfx/views/ViewDescription';
import { callScripts } from '../../bridge/scripts';
import { ReadingOrder } from '../../input/readingOrder';
import { findCovered, isOutOfSight, liesOutsideWindow } from '../../input/sight';
import { NativeControl } from '../../views/controls/NativeControl';
import { ItemsView } from '../../views/lists/ItemsView';
import type { NativeView } from '../../views/NativeView';
import { PortableUiTextView } from '../../views/text/PortableUiTextView';
import { findName } from './findName';
import { findHeader, findRole } from './findRole';
import { keepReadingOrder } from './keepReadingOrder';
import type { PageName } from './PageName';

/** The shortest time between two updates, in milliseconds: a moving picture is painted far more often. */
const UPDATE_INTERVAL = 80;

/** The CSS cursors by the scripts' codes. The first is the default, with which a view shows its parent's cursor. */
const CURSORS = [null, 'pointer', 'move', 'text', 'wait', 'help', 'none', 'ns-resize', 'ew-resize', 'nwse-resize'];

/** The elements that painters create for native controls, as seen from the view's box. */
const CONTROL = ':scope > .control:not(.calendar, .pager), :scope > .content > :is(input, textarea)';

/** The roles of controls that a row may contain. */
const CONTROLS = new Set(['button', 'checkbox', 'combobox', 'radio'] as (string | undefined)[]);

/** Roles that are named by their content, or need no name. */
const UNNAMED = new Set(['heading', 'status', 'list', 'tablist', 'row', 'gridcell']);

/** Keeps the roles, names, states, order, tooltips and cursors of the views' boxes up to date. */
export class Accessibility {
  #isWaiting = false;
  #isOutdated = false;
  #descriptions = new Map<NativeView, ViewDescription>();
  #order = new ReadingOrder();
  #covered: ReadonlySet<NativeView> = new Set();
  #heading: string | null = null;
  #idCount = 0;

  constructor(
    readonly root: NativeView,
    private readonly boxOf: (view: NativeView) => HTMLElement | undefined,
    private readonly pageName: PageName,
  ) {}

  /** Updates all visible views, at once or as soon as the interval allows. A name depends on other views, too. */
  update(): void {
    this.#isOutdated = this.#isWaiting;
    if (this.#isWaiting) return;
    this.#isWaiting = true;
    this.#descriptions = new Map();
    this.#order = new ReadingOrder();
    this.#covered = findCovered(this.root);
    this.#heading = null;
    this.#visit(this.root);
    this.pageName.update(this.#heading, this.root.host.engine.modelName);
    setTimeout(() => {
      this.#isWaiting = false;
      if (this.#isOutdated) this.update();
    }, UPDATE_INTERVAL);
  }

  #visit(view: NativeView, isCovered = false): void {
    const box = this.boxOf(view);
    if (!box || !view.isVisible) return;
    // Screen readers announce a message only in a view that they knew while it was still empty.
    const isEmptyStatus = view.frame.height === 0 && this.#describe(view).role === 'status';
    const isUnseen =
      isCovered ||
      this.#covered.has(view) ||
      (isOutOfSight(view) && !isEmptyStatus) ||
      liesOutsideWindow(view, this.root);
    // A field may keep the focus while its own popup covers it. Browsers would then show all that is in a hidden box.
    const isHidden = isUnseen && !box.contains(document.activeElement);
    setAttribute(box, 'aria-hidden', isHidden || null);
    box.inert = isHidden;
    if (isHidden) return;
    this.#present(view, box);
    const ordered = this.#order.sort(view.children);
    for (const child of ordered) this.#visit(child, isUnseen);
    if (ordered.length > 1) keepReadingOrder(ordered.map(this.boxOf).filter((childBox) => childBox !== undefined));
  }

  #present(view: NativeView, box: HTMLElement): void {
    const description = this.#describe(view);
    const control = box.querySelector<HTMLInputElement>(CONTROL);
    const role = control ? null : view === this.root ? 'main' : findRole(view, this.#describe);
    setAttribute(box, 'role', role);
    setAttribute(box, 'data-tooltip', description.tooltip || null);
    setAttribute(box, 'data-cursor', CURSORS[description.cursor ?? 0]);
    setAttribute(box, 'aria-label', role && !UNNAMED.has(role) ? findName(view, role, this.#describe) : null);
    setAttribute(box, 'aria-level', role === 'heading' ? this.#headingLevel(view) : description.level);
    setAttribute(box, 'aria-activedescendant', this.#reachedItem(description));
    const header = role === 'grid' && view instanceof ItemsView && findHeader(view, this.#describe);
    const owned = header ? [header] : this.#controlsInButtons(view);
    setAttribute(box, 'aria-owns', owned.map((other) => this.#idOf(this.boxOf(other))).join(' ') || null);
    showStates(box, role ? description : {});
    if (control) setAttribute(control, 'aria-label', findName(view, 'field', this.#describe));
    // Pages that are turned by keys are what the heading above them announces.
    const pager = box.querySelector(':scope > .pager');
    if (pager) setAttribute(pager, 'aria-label', this.#heading);
  }

  #describe = (view: NativeView): ViewDescription => {
    const known = this.#descriptions.get(view);
    if (known) return known;
    const description = callScripts('__describePyxClientFxJsView', view.id) ?? {};
    this.#descriptions.set(view, description);
    return description;
  };

  /**
   * Returns the controls within buttons of this view, such as the Edit button in a row that can be pressed itself. Screen
   * readers take all that a button contains for its text, so they get these controls beside it.
   */
  #controlsInButtons(view: NativeView): NativeView[] {
    const find = (holder: NativeView): NativeView[] =>
      holder.children
        .filter(({ isVisible }) => isVisible)
        .flatMap((child) => (this.#isControl(child) ? [child] : find(child)));
    return view.children.filter((child) => child.isVisible && this.#describe(child).role === 'button').flatMap(find);
  }

  #isControl(view: NativeView): boolean {
    return view instanceof NativeControl || CONTROLS.has(this.#describe(view).role);
  }

  /** The first heading on the screen names the page. */
  #headingLevel(view: NativeView): number {
    if (this.#heading !== null) return 2;
    this.#heading = view instanceof PortableUiTextView ? view.text : '';
    return 1;
  }

  /** Returns the id of the element for the item that the arrow keys have reached. */
  #reachedItem({ reachedItemId }: ViewDescription): string | null {
    const view = this.root.host.views.get(reachedItemId ?? 0);
    const box = view && this.boxOf(view);
    return this.#idOf(box?.closest('[role]'));
  }

  #idOf(element: Element | null | undefined): string | null {
    if (!element) return null;
    element.id ||= `view-${++this.#idCount}`;
    return element.id;
  }
}

function showStates(box: HTMLElement, description: ViewDescription): void {
  setAttribute(box, 'aria-disabled', description.isDisabled || null);
  setAttribute(box, 'aria-current', description.isCurrent || null);
  setAttribute(box, 'aria-checked', description.isChecked);
  setAttribute(box, 'aria-expanded', description.isExpanded);
  setAttribute(box, 'aria-selected', description.isSelected);
}

/** Leaves an unchanged attribute alone, so that screen readers don't announce it again. */
function setAttribute(element: Element, name: string, value?: string | number | boolean | null): void {
  if (value == null) element.removeAttribute(name);
  else if (element.getAttribute(name) !== String(value)) element.setAttribute(name, String(value));
}
