/*
 * Stacks two text lines at the left of a row and puts an image at its right. The lines end where
 * the image begins, so the width set by SetAccessoryIcon also decides how much room the text has.
 * The owner sets the texts through the two public labels.
 */
import { FontWeight, VerticalAlignment } from '../../../pyxclientfx/core/enums';
import { ImageView } from '../../../pyxclientfx/images/ImageView';
import { ResourcePath } from '../../../pyxclientfx/images/paths/ResourcePath';
import { TextView } from '../../../pyxclientfx/text/TextView';
import { ContainerView } from '../../../pyxclientfx/views/ContainerView';
import { uiContext } from '../../../yarrowui/core/uiContext';

const ICON_WIDTH = 32;
const ICON_RIGHT_INSET = 8;
const ICON_VERTICAL_INSET = 6;
const LINE_HEIGHT = 24;
const LINE_LEFT_INSET = 16;
const TOP_INSET = 2;
const TEXT_SIZE = 14;

/** A list row with a bold title, a detail line below it and an optional icon on the right. */
export class ListItemSubtitleView extends ContainerView {
  private readonly accessoryIcon = new ImageView();
  readonly label: TextView;
  readonly detailLabel: TextView;

  constructor() {
    super();
    // Starts the icon at width 0, so a row that never gets an icon name leaves that room to the
    // text.
    this.SetAccessoryIcon();
    this.FillH([this.accessoryIcon], null, ICON_VERTICAL_INSET, ICON_RIGHT_INSET, ICON_VERTICAL_INSET);
    this.label = this._AddLine('Label');
    this.label.SetTextWeight(FontWeight.Bold);
    // The lines end at 2 + 24 + 24 = 50 from the top, so a lower row would cut into the detail
    // line.
    this.label.AlignTopToTop(this, TOP_INSET);
    this.detailLabel = this._AddLine('DetailLabel');
    this.detailLabel.AlignTopToBottom(this.label);
  }

  /** Without a name the icon takes no room. */
  SetAccessoryIcon(iconName?: string | null): void {
    // Without a name the old path stays set, and the zero width alone hides the image.
    if (iconName) this.accessoryIcon.SetPath(new ResourcePath(iconName));
    this.accessoryIcon.SetWidth(iconName ? ICON_WIDTH : 0);
  }

  private _AddLine(id: string): TextView {
    const line = new TextView();
    line.Configure({ id, height: LINE_HEIGHT, text: { size: TEXT_SIZE, verticalAlignment: VerticalAlignment.Middle } });
    line.AlignLeftToLeft(this, LINE_LEFT_INSET);
    line.AlignRightToLeft(this.accessoryIcon);
    if (uiContext().IsWpfPlatform()) line.SetDisablePointerEvents();
    this.AddView(line);
    return line;
  }
}
