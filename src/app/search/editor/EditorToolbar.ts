/*
 * Builds the strip of buttons above the search conditions and passes each press straight to the
 * editor, which does the work. The strip keeps no count of its own: the caller hands the numbers
 * of ticked conditions and of groups to ShowCommands, which decides what is visible. The template
 * toolbar shares the strip from the right edge, is hidden at first, and gives up width so that the
 * button places on the left stay free.
 */
import { ContainerView } from '../../../pyxclientfx/views/ContainerView';
import { setShown } from '../../../pyxclientfx/views/helpers/setShown';
import { View } from '../../../pyxclientfx/views/View';
import { DeviceIsPhone, DismissKeyboard } from '../../../yarrowui/helpers/device';
import { IconButton } from '../../kit/buttons/IconButton';
import { LayoutScheme } from '../../kit/theme/LayoutScheme';
import { Theme } from '../../kit/theme/Theme';
import { SearchUi } from '../strings';
import { SearchTemplateToolbar } from '../templates/SearchTemplateToolbar';
import type { AdvancedSearch } from './AdvancedSearch';

/** Add, delete and the two move buttons can show together. */
const BUTTONS_WIDTH = 4 * LayoutScheme.iconButtonSize;

/** The editor's commands on the left, and its templates on the right. */
export class EditorToolbar extends ContainerView {
  readonly templateToolbar: SearchTemplateToolbar;
  private readonly m_delete: IconButton;
  private readonly m_group: IconButton;
  private readonly m_moveUp: IconButton;
  private readonly m_moveDown: IconButton;

  constructor(editor: AdvancedSearch) {
    super();
    const { width, toolbarHeight } = editor.layout;
    this.Configure({ height: toolbarHeight, background: Theme.listItemBackgroundColor });
    if (DeviceIsPhone()) this._AddKeyboardDismisser();
    const { TOOLTIP_AddCondition, TOOLTIP_DeleteCondition, TOOLTIP_GroupConditions } = SearchUi;
    const { TOOLTIP_RearrangeUp, TOOLTIP_RearrangeDown } = SearchUi;
    this._Add(0, 'add.png', TOOLTIP_AddCondition, () => editor.OnAddQueryButtonPressed());
    this.m_delete = this._Add(1, 'trash.png', TOOLTIP_DeleteCondition, () => editor.OnDeleteConditionsButton());
    this.m_group = this._Add(2, 'group.png', TOOLTIP_GroupConditions, () => editor.OnGroupConditionsButton());
    // It shares place 2 with the group button. They never show together after ShowCommands, since
    // grouping needs at least two ticks and moving needs exactly one.
    this.m_moveUp = this._Add(2, 'reorder_up.png', TOOLTIP_RearrangeUp, () => editor.OnMoveConditionUpButtonPressed());
    this.m_moveDown = this._Add(3, 'reorder_down.png', TOOLTIP_RearrangeDown, () => editor.OnMoveConditionDownButton());

    this.templateToolbar = new SearchTemplateToolbar(editor);
    this.FitToWidth(width);
    this.templateToolbar.RightEdgeMidpoint().Align(this.RightEdgeMidpoint());
    this.templateToolbar.Hide();
    this.AddView(this.templateToolbar);
  }

  /**
   * The constructor must assign templateToolbar before the first call. The templates get their
   * full width, or what is left beside four button places if that is less.
   */
  FitToWidth(width: number): void {
    this.SetWidth(width);
    this.templateToolbar.SetWidth(Math.min(SearchTemplateToolbar.FullWidth, width - BUTTONS_WIDTH));
  }

  /**
   * One tick among three groups shows delete and both move buttons; two ticks show delete and
   * group. A lone group has nowhere to move.
   */
  ShowCommands(tickedCount: number, groupCount: number): void {
    setShown(this.m_delete, tickedCount > 0);
    setShown(this.m_group, tickedCount > 1);
    for (const view of [this.m_moveUp, this.m_moveDown]) setShown(view, tickedCount === 1 && groupCount > 1);
  }

  private _Add(place: number, icon: string, tooltip: string, onPressed: () => void): IconButton {
    const button = new IconButton(onPressed, icon, tooltip, Theme.foregroundColor, Theme.activeForegroundColor);
    button.AlignLeftToLeft(this, place * LayoutScheme.iconButtonSize);
    button.AlignTopToTop(this);
    this.AddView(button);
    return button;
  }

  private _AddKeyboardDismisser(): void {
    const dismisser = new View();
    dismisser.SetForceEnablePointerEvents();
    dismisser.OnPointerUp = () => {
      DismissKeyboard();
      return true;
    };
    dismisser.FitInView(this);
  }
}
