import { measureWidest } from '../../pyxclientfx/text/measureWidest';
import { ColorScheme } from '../../yarrowui/core/ColorScheme';
import { PyxClientFxUiHorizontalPicker } from '../../yarrowui/pickers/PyxClientFxUiHorizontalPicker';
import { smallMargin } from './pageLayout';

const HEIGHT = 32;
const TITLE_SIZE = 14;

/** The switch between a page's two lists. It starts at the first. */
export class ModePicker extends PyxClientFxUiHorizontalPicker {
  private readonly m_leastWidth: number;

  constructor(width: number, titles: [string, string], onPicked: (index: number) => void) {
    super();
    this.m_leastWidth = titles.length * Math.ceil(measureWidest(titles, TITLE_SIZE) + 2 * smallMargin());
    this.SetHeight(HEIGHT);
    this.SetUsualWidth(width);
    this.ConfigureFromTheme(ColorScheme.Light);
    this.SetTitles(...titles);
    this.OnChoicePicked = onPicked;
  }

  /** The picker is wider where its titles need it, as they do in some languages. */
  SetUsualWidth(width: number): void {
    this.SetWidth(Math.max(width, this.m_leastWidth));
  }
}
