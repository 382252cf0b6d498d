import { ContainerView } from '../../views/ContainerView';
import { alignEdges } from '../../views/helpers/edges';

/**
 * Holds the views that lie over a widget without being its content, such as its zone settings button, as a stack of
 * layers of which only the top one is visible. It is a sibling of the widget while that is shown, because pointer
 * events don't reach the parts of a view that extend beyond its parent.
 */
export class ConfigurableUiWidgetDecoratorLayersController extends ContainerView {
  private m_widget: ContainerView;
  private m_decoratorContainers: ContainerView[];

  override _InitFields(): void {
    super._InitFields();
    this.m_decoratorContainers = [];
  }

  constructor(widget: ContainerView) {
    super();
    this.m_widget = widget;
    this.SetForcePointerEventsPassThrough();
    alignEdges(this, widget);
  }

  GetLayersCount(): number {
    return this.m_decoratorContainers.length;
  }

  GetLayer(index: number): ContainerView | null {
    return this.m_decoratorContainers[index] ?? null;
  }

  /** The top layer. */
  private GetActiveLayer(): ContainerView | null {
    return this.m_decoratorContainers.at(-1) ?? null;
  }

  /** Adds a new layer that covers the existing ones. */
  PushLayer(): ContainerView {
    this.GetActiveLayer()?.Hide();
    const layer = new ContainerView();
    layer.SetForcePointerEventsPassThrough();
    alignEdges(layer, this);
    this.AddView(layer);
    this.m_decoratorContainers.push(layer);
    return layer;
  }

  /** Destroys the top layer, and shows the one beneath. */
  PopLayer(): void {
    const layer = this.m_decoratorContainers.pop();
    if (layer) this.RemoveView(layer);
    this.GetActiveLayer()?.Show();
  }

  /** Becomes a sibling of the widget. */
  Attach(): void {
    this.ChangeParent(this.m_widget.GetParent() as ContainerView | null);
  }

  /** Becomes a child of the widget. */
  Detach(): void {
    this.ChangeParent(this.m_widget);
  }
}
