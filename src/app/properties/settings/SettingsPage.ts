/*
 * Provides the common frame of a settings page: a toolbar, and a list whose rows show a name and
 * can be highlighted. The list asks for a row by position, the subclass answers through
 * `_GetRowContent`, and the row paints that answer. Rows hold no settings of their own, so a
 * subclass decides from its own data what is highlighted.
 */
import { VerticalAlignment } from '../../../pyxclientfx/core/enums';
import { ListView } from '../../../pyxclientfx/lists/ListView';
import { TextView } from '../../../pyxclientfx/text/TextView';
import { PlatformTextStyles } from '../../../pyxclientfx/theming/platformStyles';
import { ContainerView } from '../../../pyxclientfx/views/ContainerView';
import type { ViewDescription } from '../../../pyxclientfx/views/ViewDescription';
import { LayoutScheme } from '../../kit/theme/LayoutScheme';
import { paintRow, ROW_HEIGHT } from '../rows/highlight';

export const TOOLBAR_INSET = 5;

export interface LabelledProperty {
  DisplayLabel: string;
  FullLabel: string;
}

export interface RowContent {
  label: string;
  tooltip: string;
  isHighlighted: boolean;
}

class NameRow extends ContainerView {
  readonly nameLabel = new TextView();
  /**
   * Kept from the last `ShowContent`, because `_Describe` is called separately and has to report
   * the same state that was painted.
   */
  private m_isHighlighted = false;

  constructor() {
    super();
    this.nameLabel.Configure({
      text: { style: PlatformTextStyles.Current.Body2, verticalAlignment: VerticalAlignment.Middle },
    });
    this.nameLabel.FitInView(this, LayoutScheme.mediumMargin, 0, LayoutScheme.mediumMargin, 0);
  }

  ShowContent({ label, tooltip, isHighlighted }: RowContent): void {
    this.m_isHighlighted = isHighlighted;
    this.nameLabel.SetText(label);
    this.SetTooltip(tooltip);
    paintRow(this, isHighlighted);
  }

  /**
   * The role and selection come after the spread, so they replace whatever the base class gives
   * for them.
   */
  override _Describe(): ViewDescription {
    return { ...super._Describe(), role: 'option', isSelected: this.m_isHighlighted };
  }
}

/** A page of the property settings: a toolbar above a list of names, in which a press toggles a row's selection. */
export abstract class SettingsPage extends ContainerView {
  readonly toolbar = new ContainerView();
  readonly listView = new ListView();

  /**
   * A subclass's own fields are set only after this constructor returns. It therefore just stores
   * callbacks and doesn't ask for row content itself.
   */
  constructor() {
    super();
    const list = this.listView;
    list.SetRowHeight(ROW_HEIGHT);
    list.SelectItemsOnViewPressGesture = true;
    list.ToggleItemSelectionOnViewPressGesture = true;
    list.CreateItemView = () => new NameRow();
    list.ConfigureItemView = (row: NameRow, position) => {
      // The position can lie beyond the subclass's data. The row then keeps what it showed before
      // instead of failing on missing content.
      const content = this._GetRowContent(position);
      if (content) row.ShowContent(content);
    };
    this.toolbar.SetHeight(LayoutScheme.toolbarSize);
    this.FillV([this.toolbar, list]);
  }

  /** Returns nothing for a position beyond the list. */
  protected abstract _GetRowContent(position: number): RowContent | undefined;
}
