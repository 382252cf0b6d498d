/*
 * Shows the rows of one legend mode and passes undo presses on to its owner. The rows are not
 * stored here: m_getRows is asked each time, so the list follows arrays that are edited or
 * replaced elsewhere. Only the hidden list supports selection, whose hooks highlight the row and
 * send the preview commands to the host.
 */
import { sendWithoutReply } from '../../../pyxclientfx/core/bridge/send';
import { LOGI } from '../../../pyxclientfx/core/log';
import { ListView } from '../../../pyxclientfx/lists/ListView';
import { onPress } from '../../../yarrowui/helpers/pressByKeyboard';
import { setSelectionHooks } from '../../../yarrowui/selection/pressSelection';
import { GridListSelectionType } from '../../kit/theme/Enums';
import { Theme } from '../../kit/theme/Theme';
import { type DisplayItem, HiddenObjects, LegendMode } from './DisplayItem';
import { ItemContainerView } from './ItemContainerView';

/**
 * Indexed by LegendMode, so the order has to match its values.
 */
const IDS = ['HiddenObjectsList', 'IsolatedObjectsList', 'AppearanceObjectsList'];
const ROW_HEIGHT = 48;

/** One list of the legend, with the newest row on top. In the hidden list, a press on a group previews it. */
export class LegendList extends ListView {
  constructor(
    private readonly m_mode: LegendMode,
    private readonly m_getRows: () => DisplayItem[],
    private readonly m_onUndo: (row: DisplayItem) => void,
  ) {
    super();
    this.Configure({ id: IDS[m_mode], rowHeight: ROW_HEIGHT, background: Theme.bottomDrawerPaneBackgroundColor });
    if (m_mode !== LegendMode.Hidden) return;
    this.SetSelectionType(GridListSelectionType.SingleSelectionWithDeselect);
    setSelectionHooks(this, {
      SelectItem: (_view, position) => this.SelectHiddenItem(position),
      DeselectItem: (_view, position) => this.DeselectHiddenItem(position),
    });
  }

  override CreateItemView(): ItemContainerView {
    const view = new ItemContainerView(this.m_mode);
    // The handlers read the item and the position when the press happens, not when the view is
    // created, because the same view shows different rows over time.
    view.undoButton.OnPressed(() => {
      if (view.item) this.m_onUndo(view.item);
    });
    if (this.m_mode !== LegendMode.Hidden) return view;
    onPress(view, () => this.OnItemPressed(view, view.position));
    return view;
  }

  override ConfigureItemView(view: ItemContainerView, position: number): void {
    const row = this._GetRowAt(position);
    if (!row) {
      LOGI(`Request (${position}) beyond bounds (${this.m_getRows().length})!`);
      return;
    }
    view.ShowItem(row, position);
    // A reused view may still carry the highlight of its former row, so it is set again from the
    // selection.
    view.SetHighlighted(this.IsSelected(position));
  }

  private SelectHiddenItem(position: number): void {
    this._Highlight(position, true);
    const row = this._GetRowAt(position);
    // Any selected row is highlighted, but only element groups carry ids to preview; categories
    // and models send nothing.
    if (row?.type === HiddenObjects.Element)
      sendWithoutReply('Tessivane.Command.PreviewHiddenElements', { elementIds: row.ids ?? [] });
  }

  private DeselectHiddenItem(position: number): void {
    this._Highlight(position, false);
    if (this._GetRowAt(position)?.type === HiddenObjects.Element)
      sendWithoutReply('Tessivane.Command.ClearPreviewHiddenElements', {});
  }

  /** The view that was pressed may show another row by now. */
  private _Highlight(position: number, isHighlighted: boolean): void {
    const view = this.GetItemView(position);
    if (view instanceof ItemContainerView) view.SetHighlighted(isHighlighted);
  }

  /**
   * Turns the order round, as the newest row is stored last: with three rows, position 0 reads
   * index 2. Position 3 reads index -1, which gives undefined.
   */
  private _GetRowAt(position: number): DisplayItem | undefined {
    const rows = this.m_getRows();
    return rows[rows.length - 1 - position];
  }
}
