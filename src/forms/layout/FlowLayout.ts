import type { Lifetime } from '../../pyxclientfx/core/lifetime/Lifetime';
import { uiContext } from '../../yarrowui/core/uiContext';
import { Panel } from '../controls/Panel';
import type { ElementDefinition } from '../definitions';
import type { FormBuilder } from '../FormBuilder';
import { isSet, readNumber } from '../values';
import type { FormParent, PlacedView } from './layoutTypes';
import { shareOf } from './placement';

/** An element that is too wide for its row by no more than this still fits. */
const TOLERANCE = 1;
const SCROLL_BAR_ROOM = 10;
const SCROLL_ESTIMATE_MARGIN = 15;
const DELAY = { reflow: 5, nextReflow: 10 };

/** Lines up the children of flow containers in rows. */
export class FlowLayout {
  m_flowRowNumber = 0;
  /** Cleared for a moment after a layout change, so that a burst of changes causes one reflow. */
  private m_shouldReflow = true;
  /** Once an element has been flowed, layout changes no longer flow the form again. */
  private m_hasFlowed = false;

  constructor(private readonly m_builder: FormBuilder) {}

  /** Takes over the container's layout hook until the lifetime ends. */
  Watch(container: FormParent, lifetime: Lifetime): void {
    const formerHook = container.OnLayoutChanged;
    container.OnLayoutChanged = () => this._OnLayoutChanged(lifetime);
    container.RequestLayoutChangedCallback();
    lifetime.Add(() => {
      container.OnLayoutChanged = formerHook;
    });
  }

  LayoutInFlow(element: PlacedView, definition: Pick<ElementDefinition, 'IsPercent'>, parent: FormParent): void {
    this.m_hasFlowed = true;
    const { ContentPadding: padding = 0, ContentSpacing: spacing = 0 } = parent;
    fitOrWrap(element, isSet(definition.IsPercent), parent);
    const { leftElement, topElement } = parent;
    if (leftElement) {
      element.AlignLeftToRight(leftElement, spacing);
      element.AlignTopToBottom(leftElement, -element.GetHeight());
    } else {
      element.AlignLeftToLeft(parent, padding);
      if (topElement) element.AlignTopToBottom(topElement, spacing);
      else element.AlignTopToTop(parent, padding);
      this.m_flowRowNumber++;
    }
    element.elementToLeft = leftElement ?? null;
    element.rowNumber = this.m_flowRowNumber;
    parent.leftElement = element;
  }

  /** Flows every flow panel again for its present width. */
  ResetFlow(): void {
    if (uiContext().IsWpfPlatform()) return;
    for (const panel of this.m_builder.m_elementDic.values()) {
      if (!(panel instanceof Panel) || !panel.IsFlow) continue;
      panel.absoluteWidth = panel.GetWidth();
      panel.leftElement = panel.topElement = null;
      // Quick-text buttons and date pickers lie over their text controls, and have no place in a row.
      const children = panel.GetViews().filter((view: PlacedView) => view.rowNumber !== undefined) as PlacedView[];
      for (const child of children) {
        if (child.IsPercent) child.absoluteWidth = shareOf(panel, child.Width ?? 0);
        this.m_builder.LayoutInFlow(child, child, panel);
      }
    }
  }

  /** Estimates whether a panel's rows are taller than the form, so that the desktop host shows a scroll bar. */
  NeedsScrollPadding(children: ElementDefinition[]): boolean {
    let rowShare = 0;
    let height = SCROLL_ESTIMATE_MARGIN;
    for (const child of children) {
      const share = readNumber(child?.Width) ?? 0;
      rowShare += share;
      if (rowShare < 100) continue;
      height += readNumber(child.Height) ?? 0;
      rowShare = share;
    }
    return height > (this.m_builder.m_formView?.GetHeight() ?? 0);
  }

  private _OnLayoutChanged(lifetime: Lifetime): void {
    if (this.m_hasFlowed) this.m_builder.m_media.FitWindowToContainer();
    else if (this.m_shouldReflow) {
      this.m_shouldReflow = false;
      // A form that has been built in the meantime was flowed for the new size already.
      lifetime.Delay(DELAY.reflow, () => this.m_hasFlowed || this.m_builder.ResetFlow());
    } else return;
    lifetime.Delay(DELAY.nextReflow, () => {
      this.m_shouldReflow = true;
    });
  }
}

/** Ends the current row if the element does not fit into it. */
function fitOrWrap(element: PlacedView, isPercent: boolean, parent: FormParent): void {
  const { leftElement, absoluteWidth: width = 0, ContentPadding: padding = 0, ContentSpacing: spacing = 0 } = parent;
  if (!leftElement) return;
  let remaining = width - padding - (element.absoluteWidth ?? 0);
  for (let view: PlacedView | null | undefined = leftElement; view; view = view.elementToLeft) {
    remaining -= spacing + (view.absoluteWidth ?? 0);
  }
  const rightPadding = padding + (parent.needsScrollPadding ? SCROLL_BAR_ROOM : 0);
  if (remaining < -TOLERANCE) {
    leftElement.AlignRightToRight(parent, rightPadding);
    parent.topElement = leftElement;
    parent.leftElement = null;
  } else if (isPercent) {
    if (remaining < 0 || width === 0) element.AlignRightToRight(parent, rightPadding);
    else element.AlignRightToRight(parent, (remaining / width) * 100, true);
  }
}
