import type { Message } from '../../pyxclientfx/core/bridge/Message';
import { PyxClientFx } from '../../pyxclientfx/core/facade/PyxClientFx';
import { ContainerView } from '../../pyxclientfx/views/ContainerView';
import { destroyView } from '../../pyxclientfx/views/helpers/destroyView';
import { alignEdges } from '../../pyxclientfx/views/helpers/edges';
import { View } from '../../pyxclientfx/views/View';
import { screenContainer } from '../../yarrowui/core/uiContext';
import { PyxClientFxUiSpinnerView } from '../../yarrowui/native/PyxClientFxUiSpinnerView';

const START = 'Tessivane.Message.ActivityStart';
const SPINNER_SIZE = 48;
const WHITE_COVER = 0xffffffff;
const DARK_COVER = 0x000000b2;

const spinnerOfContainer = new WeakMap<ContainerView, Spinner>();

/**
 * Shows a spinner in a container while an activity is announced, optionally over a cover. A container has one at a
 * time, so covers never stack: a new spinner replaces the earlier one. It is destroyed with its container.
 */
export class Spinner extends ContainerView {
  readonly spinnerBase = this.Lifetime.Own(new View());
  readonly spinnerView = this.Lifetime.Own(new PyxClientFxUiSpinnerView());

  constructor(container?: ContainerView | null) {
    super();
    this._TakePlaceIn(container ?? screenContainer());
    const onStart = (message: Message<typeof START>) => this.OnActivityStart(message);
    PyxClientFx.Messages.AddHandlerFunction(START, onStart);
    this.Lifetime.Add(() => PyxClientFx.Messages.RemoveHandlerFunction(START, onStart));
    this.Lifetime.OnMessage('Tessivane.Message.ActivityEnd', () => this.OnActivityEnd());
  }

  private OnActivityStart(message: Message<typeof START>): void {
    const { Modal, WhiteBackground, Dark } = message.GetData() ?? {};
    if (Modal) {
      this.spinnerBase.Show();
      this.spinnerBase.SetBackgroundColor(WhiteBackground ? WHITE_COVER : DARK_COVER);
    } else this.spinnerBase.Hide();
    this.spinnerView.SetDark(Boolean(Dark));
    this.StartAnimating();
  }

  /** Activities are not counted: one end message ends them all. */
  private OnActivityEnd(): void {
    this.spinnerBase.Hide();
    this.StopAnimating();
  }

  StartAnimating(): void {
    this.spinnerBase.BringToFront();
    this.spinnerView.BringToFront();
    this.spinnerView.StartAnimating();
  }

  StopAnimating(): void {
    this.spinnerView.StopAnimating();
  }

  private _TakePlaceIn(container: ContainerView): void {
    const earlier = spinnerOfContainer.get(container);
    if (earlier) destroyView(earlier);
    spinnerOfContainer.set(container, container.Lifetime.Own(this));
    alignEdges(this.spinnerBase, container);
    container.AddView(this.spinnerBase);
    this.spinnerView.SetDimensions(SPINNER_SIZE, SPINNER_SIZE);
    // It stays in its place between activities, and presses there are for what lies below.
    this.spinnerView.SetDisablePointerEvents();
    this.spinnerView.Midpoint().Align(container.Midpoint());
    container.AddView(this.spinnerView);
  }
}
