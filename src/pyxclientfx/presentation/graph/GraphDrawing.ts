import type { TreeNodeItem } from '../../trees/model/TreeNodeItem';
import { ContainerView } from '../../views/ContainerView';
import { HorizontalScrollView } from '../../views/scrolling/HorizontalScrollView';
import { VerticalScrollView } from '../../views/scrolling/VerticalScrollView';
import { View } from '../../views/View';
import { GraphNodeView, LINE_COLOR, LINE_WIDTH } from './GraphNodeView';
import type { GraphView } from './GraphView';
import { boxOf, type GraphLayout, type GraphViewEdge, isDrawn } from './graphLayouts';

const H_INNER_OFFSET = 5;
const V_INNER_OFFSET = 5;
/** The room for the scroll bars. */
const VSB_WIDTH = 15;
const HSB_HEIGHT = 15;

/** The views of one layout of a graph: boxes and lines, in a vertical scroll view inside a horizontal one. */
export class GraphDrawing {
  private readonly m_content = new ContainerView();
  private readonly m_HSV = new HorizontalScrollView();
  private readonly m_VSV = new VerticalScrollView();
  private readonly m_boxes: GraphNodeView[];

  /** Adds the views to the graph, which then owns them. The padding is added on the left and on the right. */
  constructor(
    private readonly m_graph: GraphView,
    layout: GraphLayout,
    private readonly m_padding: number,
  ) {
    const nodes = m_graph.GetDisplayList().GetAllLoadedDisplayNodes().filter(isDrawn);
    this.m_boxes = nodes.map((node) => this._AddBox(node));
    for (const edge of layout.edges) this._AddLine(edge);
    this._AddScrollViews(layout.width + 2 * m_padding, Math.max(layout.height, m_graph.GetHeight()));
  }

  get HorizontalOffset(): number {
    return this.m_HSV.GetScrollOffset();
  }

  ScrollTo(x: number, y: number): void {
    this.m_HSV.ScrollToHorizontalOffset(Math.trunc(x));
    this.m_VSV.ScrollToVerticalOffset(Math.trunc(y));
  }

  /** The node whose box has the keyboard focus. */
  get FocusedNode(): TreeNodeItem | undefined {
    return this.m_boxes.find((box) => box === View.GetFocusedView())?.GetNodeData();
  }

  /** Falls back to the first box if the node has none. */
  FocusNode(node: TreeNodeItem): void {
    (this.m_boxes.find((box) => box.GetNodeData() === node) ?? this.m_boxes[0])?.SetFocus();
  }

  private _AddBox(node: TreeNodeItem): GraphNodeView {
    const box = new GraphNodeView(this.m_graph, node);
    if (node === this.m_graph.GetSelectedNode()) box.ShowAsSelected();
    const { x, y } = boxOf(node);
    place(box, this.m_content, x + this.m_padding, y);
    return box;
  }

  private _AddLine({ x0, y0, x1, y1 }: GraphViewEdge): void {
    const line = new ContainerView();
    line.SetDimensions(x1 - x0 + LINE_WIDTH, y1 - y0 + LINE_WIDTH);
    line.SetBorderWidth(LINE_WIDTH);
    line.SetBorderColor(LINE_COLOR);
    place(line, this.m_content, x0 + this.m_padding, y0);
  }

  private _AddScrollViews(contentWidth: number, contentHeight: number): void {
    const graph = this.m_graph;
    const holder = new ContainerView();
    this.m_content.SetDimensions(contentWidth, contentHeight);
    for (const view of [this.m_VSV, holder]) {
      view.SetDimensions(contentWidth + H_INNER_OFFSET + VSB_WIDTH, graph.GetHeight() - HSB_HEIGHT);
    }
    this.m_HSV.SetDimensions(graph.GetWidth(), graph.GetHeight());
    place(this.m_content, this.m_VSV, H_INNER_OFFSET, V_INNER_OFFSET);
    place(this.m_VSV, holder, 0, 0);
    place(holder, this.m_HSV, 0, 0);
    place(this.m_HSV, graph, 0, 0);
  }
}

function place(view: View, parent: ContainerView, left: number, top: number): void {
  view.AlignLeftToLeft(parent, left);
  view.AlignTopToTop(parent, top);
  parent.AddView(view);
}
