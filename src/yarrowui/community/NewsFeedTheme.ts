/*
 * Names the colours that the news feed's rows and back button take from their owner, with a
 * default set.
 */
import type { PackedColor } from '../../pyxclientfx/core/colors';

export interface NewsFeedTheme {
  foregroundColor: PackedColor;
  activeForegroundColor: PackedColor;
  disabledForegroundColor: PackedColor;
  highlightBackgroundColor?: PackedColor;
  listItemBackgroundColor?: PackedColor;
  listItemForegroundColor?: PackedColor;
  /** Shows until an article has loaded. The foreground colour by default. */
  articleBackgroundColor?: PackedColor;
}

/**
 * Sets no `listItemForegroundColor`, so the rows' texts keep the text view's own colour.
 */
export const DEFAULT_NEWS_FEED_THEME: NewsFeedTheme = {
  foregroundColor: 0xffffffff,
  highlightBackgroundColor: 0x7d9ec0ff,
  listItemBackgroundColor: 0xf8f8ffff,
  activeForegroundColor: 0x008be1ff,
  disabledForegroundColor: 0x677480ff,
};
