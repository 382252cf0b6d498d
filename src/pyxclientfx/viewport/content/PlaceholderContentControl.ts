/*
 * Builds the two manager panels, which differ only in their heading. The shared base class does
 * all the work in its constructor: it nests a title and a scroll area in one wrapper and ties them
 * together with alignments. The scroll area hangs from the title's bottom edge, so the title's
 * position and height decide where it starts.
 */
import type { ContentControlOptions } from '../../configurableui/items/ConfigurableUiContentControl';
import { ConfigurableUiCustomContentControl } from '../../configurableui/items/ConfigurableUiCustomContentControl';
import type { IConfigurableCreateInfo } from '../../configurableui/items/IConfigurable';
import { FontWeight, HorizontalAlignment, VerticalAlignment } from '../../core/enums';
import { TextView } from '../../text/TextView';
import { ColorScheme } from '../../theming/ColorScheme';
import { PlatformTextSizes } from '../../theming/platformStyles';
import { BubblingContainerView } from '../../views/BubblingContainerView';
import { VerticalScrollView } from '../../views/scrolling/VerticalScrollView';

const TITLE_HEIGHT = 48;
const TITLE_GAP = 40;
const MARGIN = 8;

/** Reserves a content area for controls that don't exist yet: a heading above an empty scroll area. */
class PlaceholderContentControl extends ConfigurableUiCustomContentControl {
  /**
   * Field initializers run after super() returns and before the rest of the constructor, so the
   * base constructor can't reach these views yet.
   */
  private m_wrapper = new BubblingContainerView();
  m_title = new TextView();
  m_content = new VerticalScrollView();

  constructor(createInfo: IConfigurableCreateInfo, options: ContentControlOptions, heading: string) {
    super(createInfo, options);
    this.AddView(this.m_wrapper);
    // The title goes into the wrapper first, since the scroll area is then aligned to it.
    this._AddTitle(heading);
    this.m_content.AlignLeftToLeft(this.m_wrapper, MARGIN);
    // The title is offset by 40 and is 48 high, so with this gap the scroll area starts 40 + 48 +
    // 40 = 128 below the wrapper's top.
    this.m_content.AlignTopToBottom(this.m_title, TITLE_GAP);
    this.m_content.RightBottomCorner().Align(this.m_wrapper.RightBottomCorner(), MARGIN, false, MARGIN, false);
    this.SetBackgroundColor(ColorScheme.Current.WidgetBackground);
    this.m_wrapper.AddView(this.m_content);
  }

  override OnSetParent(): void {
    this.m_content.Show();
    this.m_content.FlashScrollIndicators();
  }

  private _AddTitle(heading: string): void {
    const title = this.m_title;
    title.LeftTopCorner().Align(this.m_wrapper.LeftTopCorner(), 0, false, TITLE_GAP, false);
    title.AlignRightToRight(this.m_wrapper);
    // The alignments fix the left, top and right edges; the height settles the remaining one, from
    // which the scroll area hangs.
    title.SetHeight(TITLE_HEIGHT);
    // The colour scheme and the text size are read once, during construction.
    title.SetTextColor(ColorScheme.Current.WidgetForeground);
    title.SetTextAlignment(HorizontalAlignment.Center);
    title.SetTextVerticalAlignment(VerticalAlignment.Middle);
    title.SetTextSize(PlatformTextSizes.Current.Title);
    title.SetTextWeight(FontWeight.Bold);
    title.SetText(heading);
    this.m_wrapper.AddView(title);
  }
}

export class ModelManagerContentControl extends PlaceholderContentControl {
  constructor(createInfo: IConfigurableCreateInfo, options: ContentControlOptions) {
    super(createInfo, options, 'TODO - Add Controls to Define Models');
  }
}

export class CategoryManagerContentControl extends PlaceholderContentControl {
  constructor(createInfo: IConfigurableCreateInfo, options: ContentControlOptions) {
    super(createInfo, options, 'TODO - Add Controls to Define Categories');
  }
}
