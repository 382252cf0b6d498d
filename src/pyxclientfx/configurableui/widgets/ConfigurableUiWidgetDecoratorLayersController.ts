import { ContainerView } from '../../views/ContainerView';
import { alignEdges } from '../../views/edges';

/**
 * What lies over a widget without being its content, such as the button of its zone settings: a pile of layers of which
 * the top one shows. It stands beside the widget while that is shown, because no pointer reaches what juts out of the
 * view that holds it.
 */
export class ConfigurableUiWidgetDecoratorLayersController extends ContainerView {
  m_widget: ContainerView;
  m_decoratorContainers: ContainerView[];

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
  GetActiveLayer(): ContainerView | null {
    return this.m_decoratorContainers.at(-1) ?? null;
  }

  /** Covers the layers so far with a new one. */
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

  /** Moves beside the widget. */
  Attach(): void {
    this.ChangeParent(this.m_widget.GetParent() as ContainerView | null);
  }

  /** Moves into the widget. */
  Detach(): void {
    this.ChangeParent(this.m_widget);
  }
}
