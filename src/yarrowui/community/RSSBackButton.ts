/*
 * Colours a back button from the news feed's theme, and gives it an optional page name and
 * tooltip.
 */
import { BackButtonBase } from '../buttons/BackButtonBase';
import { setToolButtonStyle } from '../buttons/toolButtonStyle';
import type { NewsFeedTheme } from './NewsFeedTheme';

/** The back button of an article. The owner sets its action. */
export class RSSBackButton extends BackButtonBase {
  constructor(theme: NewsFeedTheme, backPageName?: string | null, tooltip?: string | null) {
    super(theme.foregroundColor, backPageName);
    this.SetTooltip(tooltip);
    const palette = {
      foreground: theme.foregroundColor,
      activeForeground: theme.activeForegroundColor,
      disabledForeground: theme.disabledForegroundColor,
    };
    setToolButtonStyle(palette, this);
  }

  /**
   * Fits the width as soon as the page name is measured, without any condition of its own.
   */
  protected override _OnPageNameMeasured(fitWidth: () => void): void {
    fitWidth();
  }
}
