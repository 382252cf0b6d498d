/*
 * Lays out the description of a search above a row of buttons and the list of hits, for both the
 * drawer pane and the widget. The owner passes itself in to receive the button commands, and
 * replaces the list's selection callbacks with its own. Hits are not kept here: rows look them up
 * in `SearchRequestManager` by position, so the owner has to call `CountHits` and update the list
 * when the results change. The description's height is worked out again whenever its text or the
 * layout changes.
 */
import { LineBreakMode, VerticalAlignment } from '../../../pyxclientfx/core/enums';
import { ListView } from '../../../pyxclientfx/lists/ListView';
import { TextView } from '../../../pyxclientfx/text/TextView';
import { ContainerView } from '../../../pyxclientfx/views/ContainerView';
import { setShown } from '../../../pyxclientfx/views/helpers/setShown';
import { VerticalScrollView } from '../../../pyxclientfx/views/scrolling/VerticalScrollView';
import { View } from '../../../pyxclientfx/views/View';
import { IconToolButton } from '../../kit/buttons/IconToolButton';
import { ListItemSubtitleView } from '../../kit/lists/ListItemSubtitleView';
import { Theme } from '../../kit/theme/Theme';
import { SearchRequestManager } from '../SearchRequestManager';
import { SearchUi } from '../strings';

const DESCRIPTION = { lineHeight: 24, extraHeight: 40, textSize: 14, margin: [10, 0, 10, 0], topPadding: 8 } as const;
const BUTTON_ROW_HEIGHT = 44;
const ROW_HEIGHT = 48;
/** What a long description leaves to the list. It scrolls then. */
const LEAST_LIST_HEIGHT = 2 * ROW_HEIGHT;
const LABEL_INSET = 16;

interface ResultsCommands {
  OnSelectAllPressed(): void;
  OnClearAllPressed(): void;
  OnEditQuery(): void;
}

/** The description of the last search, three buttons and the hits. Its owner decides what selecting a row means. */
export class ResultsView extends ContainerView {
  readonly description = new TextView();
  readonly list = new ListView();
  private readonly m_descriptionArea = new VerticalScrollView();
  /**
   * The height that the number of conditions asks for, without regard to wrapped lines. It is one
   * line until the first `SetDescription`.
   */
  private m_descriptionHeight: number = DESCRIPTION.lineHeight;
  private readonly m_selectAll: IconToolButton;
  private readonly m_clear: IconToolButton;
  private readonly m_edit: IconToolButton;

  constructor(owner: ResultsCommands) {
    super();
    const { lineHeight: height, textSize: size, margin } = DESCRIPTION;
    this.description.SetIsMultiline(true);
    this.description.Configure({
      height,
      margin,
      text: { size, color: Theme.foregroundColor, verticalAlignment: VerticalAlignment.Top },
    });
    this.description.SetTextPadding(0, DESCRIPTION.topPadding, 0, 0);
    // The measured height depends on the width of the text, which is known only after layout, so
    // the fit is repeated then. The view's own `OnLayoutChanged` covers changes of the room
    // available.
    this.description.OnLayoutChanged = () => this._FitDescription();
    this.description.RequestLayoutChangedCallback();
    // The command is looked up on the owner at the press, not here. An owner may create this view
    // while its own construction is still under way, so nothing in this constructor may call a
    // command.
    const button = (icon: string, tooltip: string, command: keyof ResultsCommands) =>
      new IconToolButton(() => owner[command](), icon, tooltip, true);
    this.m_selectAll = button('select_all.png', SearchUi.TOOLTIP_SelectAllResults, 'OnSelectAllPressed');
    this.m_clear = button('clear_search.png', SearchUi.TOOLTIP_ClearSearch, 'OnClearAllPressed');
    this.m_edit = button('edit.png', SearchUi.TOOLTIP_EditSearch, 'OnEditQuery');
    const buttonRow = new ContainerView();
    buttonRow.SetHeight(BUTTON_ROW_HEIGHT);
    buttonRow.FillH([this.m_selectAll, this.m_clear, this.m_edit], 0, 0, null, 0);
    this._SetUpList();
    this.m_descriptionArea.FillV([this.description], 0, 0, 0, null);
    this._FitDescription();
    this.FillV([this.m_descriptionArea, buttonRow, this.list], 0, 0, 0, 0);
    this.RequestLayoutChangedCallback();
  }

  override OnLayoutChanged(): void {
    this._FitDescription();
  }

  SetDescription(text: string, conditionCount: number): void {
    this.description.SetText(text);
    // Three conditions ask for 24 * 3 + 40 = 112.
    this.m_descriptionHeight = DESCRIPTION.lineHeight * conditionCount + DESCRIPTION.extraHeight;
    // A longer description may have been scrolled down, which would hide the start of the new one.
    this.m_descriptionArea.ScrollToTop();
    this._FitDescription();
  }

  /** Only a search that came from the editor can be edited. */
  ShowControls(areShown: boolean): void {
    for (const view of [this.list, this.m_selectAll, this.m_clear]) setShown(view, areShown);
    setShown(this.m_edit, areShown && SearchRequestManager.FromAdvancedSearch);
  }

  CountHits(): void {
    // Sets only the number of rows. The hits must already be replaced or cleared in the request
    // manager, or the old count stays.
    this.list.SetItemCount(SearchRequestManager.GetSearchResults().length);
  }

  /** In a narrow panel the text takes more lines than its conditions have. */
  private _FitDescription(): void {
    // At a height of 400, the buttons (44) and two rows of the list (96) leave 260 for the
    // description.
    const room = this.GetHeight() - BUTTON_ROW_HEIGHT - LEAST_LIST_HEIGHT;
    const height = Math.max(this.m_descriptionHeight, this.description.Measure(this.description.GetWidth(), 0).height);
    // The text gets its full height and only the area around it is limited. With room for 260, a
    // text of 300 scrolls inside an area of 260. If the view is so low that little or no room is
    // left, the area still keeps 40, at the cost of the list.
    this.description.SetHeight(height);
    this.m_descriptionArea.SetHeight(Math.min(height, Math.max(DESCRIPTION.extraHeight, room)));
  }

  private _SetUpList(): void {
    const { list } = this;
    list.SetRowHeight(ROW_HEIGHT);
    list.SelectItemsOnViewPressGesture = true;
    list.ToggleItemSelectionOnViewPressGesture = true;
    list.IsArrowKeySelectionNavigationEnabled = true;
    list.SelectionLimit = null;
    list.SetFocusable(true);
    // Arrow keys act on the focused view, so moving the pointer over the list is enough to use
    // them there.
    list.OnPointerEnter = () => {
      View.SetFocusedView(list);
      return false;
    };
    list.CreateItemView = createRow;
    // Text and background are both set on every call, so a row view that is configured for another
    // position keeps nothing of the former hit. A position without a hit gives an empty label.
    list.ConfigureItemView = (row: ListItemSubtitleView, position) => {
      row.label.SetText(SearchRequestManager.GetSearchResult(position)?.QxInstanceLabel ?? '');
      row.SetBackgroundColor(
        list.IsItemSelected(position) ? Theme.highlightBackgroundColor : Theme.listItemBackgroundColor,
      );
    };
    // The list stays hidden until `ShowControls` or the owner shows it.
    list.Hide();
  }
}

function createRow(): ListItemSubtitleView {
  const row = new ListItemSubtitleView();
  row.label.SetTextColor(Theme.foregroundColor);
  // The names of similar elements often differ only at their end.
  row.label.SetTextLineBreakMode(LineBreakMode.TruncateMiddle);
  row.label.LeftEdgeMidpoint().Align(row.LeftEdgeMidpoint(), LABEL_INSET);
  return row;
}
