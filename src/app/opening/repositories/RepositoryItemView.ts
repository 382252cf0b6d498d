/*
 * Shows a repository record as two lines of text, both as an option in the connection dialog's
 * drop-down and as the fixed display in its edit mode. The constructor sets up the layout once,
 * and Update changes only the texts, so a view can be given another record.
 */
import type { RepositoryRecord } from '../../../larkspur/repositories/records';
import { Borders, FontWeight, VerticalAlignment } from '../../../pyxclientfx/core/enums';
import { TextView } from '../../../pyxclientfx/text/TextView';
import { ContainerView } from '../../../pyxclientfx/views/ContainerView';
import { LayoutScheme } from '../../../yarrowui/core/LayoutScheme';
import { uiContext } from '../../../yarrowui/core/uiContext';
import { BLACK, smallMargin } from '../pageLayout';

const LABEL_HEIGHT = 28;
const DESCRIPTION_SCALE = 0.75;
const SEPARATOR_COLOR = 0xc0c0c0ff;

/** A repository's name above its description. */
export class RepositoryItemView extends ContainerView {
  /**
   * The two lines share this height: 28 for the name and 54 - 28 = 26 for the description. The
   * dialog also uses it as the option height.
   */
  static readonly Height = 54;

  private readonly m_labelView = new TextView();
  private readonly m_descriptionView = new TextView();

  constructor() {
    super();
    const size = LayoutScheme.current.DefaultFontSize;
    this.m_labelView.Configure({
      height: LABEL_HEIGHT,
      text: { size, color: BLACK, weight: FontWeight.Bold, verticalAlignment: VerticalAlignment.Bottom },
    });
    this.m_descriptionView.Configure({
      height: RepositoryItemView.Height - LABEL_HEIGHT,
      text: { size: DESCRIPTION_SCALE * size, color: BLACK, verticalAlignment: VerticalAlignment.Top },
    });
    this.FillV([this.m_labelView, this.m_descriptionView], smallMargin(), 0, 0, null);
    // Only on WPF does the view draw a line along its bottom edge.
    if (!uiContext().IsWpfPlatform()) return;
    this.SetBorderWidth(1, Borders.Bottom);
    this.SetBorderColor(SEPARATOR_COLOR);
  }

  Update({ Label, Description }: RepositoryRecord): void {
    this.m_labelView.SetText(Label);
    this.m_descriptionView.SetText(Description);
  }
}
