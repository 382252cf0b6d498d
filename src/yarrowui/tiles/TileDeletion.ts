import { Button } from '../../pyxclientfx/controls/buttons/Button';
import { GridView } from '../../pyxclientfx/lists/GridView';
import { ListView } from '../../pyxclientfx/lists/ListView';
import { SectionListView } from '../../pyxclientfx/lists/SectionListView';
import { ContainerView } from '../../pyxclientfx/views/ContainerView';
import { noteClosableView } from '../../pyxclientfx/views/helpers/closableViews';
import { alignEdges } from '../../pyxclientfx/views/helpers/edges';
import type { View } from '../../pyxclientfx/views/View';
import { LayoutScheme } from '../core/LayoutScheme';
import { l10n } from '../core/l10n';

const MARGIN = LayoutScheme.current.SmallMargin;
const BUTTON_LOOK = { background: 0xd30a0aff, corner: { radius: 5 }, width: 80, height: 40 };

/** The delete button of a thumbnail tile, and the layer over the list on which a touch cancels the deletion. */
export class TileDeletion {
  readonly m_deleteButton: Button;
  /** Exists only while it is shown: a recycled tile may be in another list by the next time. */
  private m_cancelDeleteView: ContainerView | null = null;
  /** Lies on that layer, at the place of the tile's own button. */
  private m_otherDeleteButton: Button | null = null;

  constructor(
    private readonly m_tile: ContainerView,
    private readonly m_onPressed: (button: Button) => void,
    /** Called when the button shows, hides or moves. */
    private readonly m_onChanged: () => void,
  ) {
    this.m_deleteButton = this._CreateButton();
    this.m_deleteButton.AlignRightToRight(m_tile, MARGIN);
    this.m_deleteButton.AlignTopToTop(m_tile, MARGIN);
    this.m_deleteButton.Hide();
    this.m_deleteButton.OnLayoutChanged = m_onChanged;
    this.m_deleteButton.RequestLayoutChangedCallback();
    m_tile.AddView(this.m_deleteButton);
  }

  get isShown(): boolean {
    return this.m_deleteButton.m_visible || this.m_cancelDeleteView !== null;
  }

  /** Returns false when the tile's own button is already visible. */
  Show(preventCancel: boolean): boolean {
    if (this.m_deleteButton.m_visible) return false;
    this.Hide();
    if (preventCancel) {
      this.m_deleteButton.BringToFront();
      this.m_deleteButton.Show();
    } else {
      this._ShowOverCancelLayer();
    }
    this.m_onChanged();
    return true;
  }

  Hide(): void {
    this.m_deleteButton.Hide();
    this.m_cancelDeleteView?._RemoveFromParent();
    this.m_cancelDeleteView = null;
    this.m_otherDeleteButton = null;
    this.m_onChanged();
  }

  /** The layer covers the tile, so it carries a second button. */
  private _ShowOverCancelLayer(): void {
    const layer = this._AddCancelLayer();
    const own = this.m_deleteButton;
    const left = own.GetLeftPositionRelativeToScreen() - layer.GetLeftPositionRelativeToScreen();
    const top = own.GetTopPositionRelativeToScreen() - layer.GetTopPositionRelativeToScreen();
    this.m_otherDeleteButton = this._CreateButton();
    this.m_otherDeleteButton.AlignLeftToLeft(layer, left);
    this.m_otherDeleteButton.AlignTopToTop(layer, top);
    layer.AddView(this.m_otherDeleteButton);
    this.m_cancelDeleteView = layer;
    noteClosableView(layer, () => this.Hide());
  }

  private _AddCancelLayer(): ContainerView {
    const layer = this.m_tile.Lifetime.Own(new ContainerView());
    layer.SetClipToBounds(true);
    layer.SetForceEnablePointerEvents();
    let isPointerDown = false;
    layer.OnPointerDown = () => {
      isPointerDown = true;
      return true;
    };
    layer.OnPointerMove = () => true;
    layer.OnPointerUp = () => {
      if (isPointerDown) this.Hide();
      return true;
    };

    const list = findEnclosingList(this.m_tile);
    const listParent = list?.GetParent();
    const isInList = list && listParent instanceof ContainerView;
    alignEdges(layer, isInList ? list : this.m_tile);
    (isInList ? listParent : this.m_tile).AddView(layer);
    return layer;
  }

  private _CreateButton(): Button {
    const button = new Button();
    button.Configure({ ...BUTTON_LOOK, title: { title: l10n.LABEL_Delete, color: 0xffffffff } });
    button.OnPressed(() => {
      this.m_onPressed(button);
      this.Hide();
    });
    return button;
  }
}

function findEnclosingList(view: View): View | null {
  for (let ancestor = view.GetParent(); ancestor; ancestor = ancestor.GetParent()) {
    if ([GridView, SectionListView, ListView].some((listClass) => ancestor instanceof listClass)) return ancestor;
  }
  return null;
}
