/*
 * Shows one article as a pressable row, with a bold title of a single line and an indented
 * description that fills the rest. The constructor builds and styles the texts from the theme, and
 * `ShowArticle` then fills them. It can be called again to show another article in the same row,
 * since it replaces the index, the id and both texts.
 */
import type { FeedArticle } from '../../larkspur/account/records';
import { Button } from '../../pyxclientfx/controls/buttons/Button';
import { FontWeight, VerticalAlignment } from '../../pyxclientfx/core/enums';
import { TextView } from '../../pyxclientfx/text/TextView';
import { paintState } from '../buttons/stateColors';
import type { NewsFeedTheme } from './NewsFeedTheme';

const INSET = 10;
/** Keeps the title off the row's border. */
const TITLE_TOP_PADDING = 8;
const DESCRIPTION_INDENT = 30;
const BLACK = 0x000000ff;

/** An article in the news feed's list. */
export class ArticleRow extends Button {
  /** The article's index among the feed's items. */
  index = -1;
  private readonly m_title: TextView;
  private readonly m_description: TextView;

  constructor(theme: NewsFeedTheme) {
    super();
    this.m_title = this._AddText(theme, 'name', 20);
    this.m_title.SetTextWeight(FontWeight.Bold);
    this.m_title.SetIsMultiline(false);
    this.m_title.SetTextPadding(0, TITLE_TOP_PADDING, 0, 0);
    this.m_title.GetHeightFromPlatformTarget();
    this.m_title.AlignLeftToLeft(this, INSET);
    this.m_title.AlignTopToTop(this);

    this.m_description = this._AddText(theme, 'desc', 15);
    this.m_description.SetIsMultiline(true);
    this.m_description.SetTextPadding(0, 0, INSET, 0);
    // Counts from the title, which is itself inset by 10, so the description starts 40 from the
    // row's left edge.
    this.m_description.AlignLeftToLeft(this.m_title, DESCRIPTION_INDENT);
    this.m_description.AlignTopToBottom(this.m_title);
    // Fixes the right and the bottom edge at once, so the description takes whatever the title
    // leaves.
    this.m_description.RightBottomCorner().Align(this.RightBottomCorner());

    const backgrounds = { normal: theme.listItemBackgroundColor, pressed: theme.activeForegroundColor };
    this.OnApplyStyle((state) => {
      paintState(backgrounds, state, (color) => this.SetBackgroundColor(color));
      return false;
    });
  }

  ShowArticle({ title, desc }: FeedArticle, index: number): void {
    this.index = index;
    this.Configure({ id: `ListItem_${title}`, border: { width: 1, color: BLACK } });
    this.m_title.SetText(title);
    this.m_description.SetText(desc);
  }

  private _AddText({ listItemForegroundColor }: NewsFeedTheme, id: string, size: number): TextView {
    const text = new TextView();
    text.Configure({ id, text: { size, verticalAlignment: VerticalAlignment.Middle } });
    // Compares with undefined because 0 is a valid packed colour. Without a theme colour the text
    // view keeps its own.
    if (listItemForegroundColor !== undefined) text.SetTextColor(listItemForegroundColor);
    // Presses on the text have to reach the row, which is the button.
    text.SetDisablePointerEvents();
    this.AddView(text);
    return text;
  }
}
