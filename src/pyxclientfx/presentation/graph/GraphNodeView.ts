/*
 * Draws one graph node as a focusable, bordered box with its label inside, and forwards presses to
 * the graph. Pointer and keyboard input meet in OnPressGesture, so both focus the box before the
 * graph hears of it. Selection is only a look here, set from outside by ShowAsSelected.
 */
import { isPressKey } from '../../core/input/isPressKey';
import type { KeyEvent } from '../../core/input/KeyEvent';
import { TextView } from '../../text/TextView';
import type { TreeNodeItem } from '../../trees/model/TreeNodeItem';
import { ContainerView } from '../../views/ContainerView';
import type { ViewDescription } from '../../views/ViewDescription';
import type { GraphView } from './GraphView';
import { boxOf } from './graphLayouts';

export const LINE_COLOR = 0x000000ff;
export const LINE_WIDTH = 1;
const SELECTED_COLOR = 0x0000ffff;
const SELECTED_WIDTH = 2;

/** The box of one node in a graph. */
export class GraphNodeView extends ContainerView {
  private m_isSelected = false;

  constructor(
    private readonly m_graphView: GraphView,
    private readonly m_node: TreeNodeItem,
  ) {
    super();
    const { w, h } = boxOf(m_node);
    this.SetDimensions(w, h);
    this.SetBorderWidth(LINE_WIDTH);
    this.SetBorderColor(LINE_COLOR);
    this.SetTooltip(m_node.displayLabel);
    this.SetFocusable(true);
    this.RegisterPlatformTargetPressGestureListener();

    const label = new TextView();
    label.SetIsMultiline(true);
    label.SetText(m_node.displayLabel);
    // The border would cross letters in the very corner.
    label.SetDimensions(w - 2 * SELECTED_WIDTH, h - 2 * SELECTED_WIDTH);
    // Inset by the wider, selected border even while unselected, so the text stays put when
    // ShowAsSelected thickens the border from 1 to 2. A box 100 wide gets a label of 96.
    label.AlignLeftToLeft(this, SELECTED_WIDTH);
    label.AlignTopToTop(this, SELECTED_WIDTH);
    label.SetDisablePointerEvents();
    this.AddView(label);
  }

  GetNodeData(): TreeNodeItem {
    return this.m_node;
  }

  ShowAsSelected(): void {
    this.m_isSelected = true;
    this.SetBorderWidth(SELECTED_WIDTH);
    this.SetBorderColor(SELECTED_COLOR);
  }

  override OnPressGesture(): boolean {
    this.SetFocus();
    return this.m_graphView.OnNodePressed(this);
  }

  override OnKeyDown(event: KeyEvent): boolean {
    if (!isPressKey(event)) return super.OnKeyDown(event);
    // A held key presses only once, yet its repeats still count as handled.
    if (!event.IsRepeat) this.OnPressGesture();
    return true;
  }

  override _Describe(): ViewDescription {
    return { ...super._Describe(), role: 'button', isCurrent: this.m_isSelected };
  }
}
