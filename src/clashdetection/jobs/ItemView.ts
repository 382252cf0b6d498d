/*
 * Draws one row with a check box, a name with an optional marker, and captions that appear when
 * they have text. The horizontal layout is fixed once, in the constructor. The setters for the
 * texts and the marker store their value and then run one shared layout step, which shows the
 * stored values and places the lines by how many there are, so they can be called in any order.
 * The checked state takes a separate path: it swaps an image and feeds the description of the
 * view.
 */
import type { Button } from '../../pyxclientfx/controls/buttons/Button';
import { HorizontalAlignment, VerticalAlignment } from '../../pyxclientfx/core/enums';
import { ResourcePath } from '../../pyxclientfx/images/paths/ResourcePath';
import { TextView } from '../../pyxclientfx/text/TextView';
import { ColorScheme } from '../../pyxclientfx/theming/ColorScheme';
import { LayoutScheme } from '../../pyxclientfx/theming/LayoutScheme';
import { PlatformTextSizes } from '../../pyxclientfx/theming/platformStyles';
import { ContainerView } from '../../pyxclientfx/views/ContainerView';
import { setShown } from '../../pyxclientfx/views/helpers/setShown';
import type { ViewDescription } from '../../pyxclientfx/views/ViewDescription';
import { CreateResourceIconView } from '../../yarrowui/helpers/views';
import { Icons } from '../kit/Icons';

const CHECK_BOX_SIZE = 32;
const MARKER_SIZE = 20;
const NAME_HEIGHT = 22;
const CAPTION_HEIGHT = 16;
/**
 * `LINE_TOPS` is measured within this height. A lone name, 22 high, starts at 19 and leaves 19
 * below it; with two captions the last one ends at 36 + 16 = 52.
 */
const TEXTS_HEIGHT = 60;
/** The tops of the name and of the captions below it, by the number of captions. */
const LINE_TOPS = [[19], [9, 30], [4, 22, 36]];

/** A row of the jobs list: a check box, the job's name, and up to two captions below it. It only displays. */
export class ItemView extends ContainerView {
  isShared = false;
  name = '';
  date = '';
  count = '';
  /** The display position that the row shows at present. */
  position = -1;
  contextMenu?: Button;
  /**
   * Starts with the unchecked image, to agree with the initial `m_isChecked`.
   */
  private readonly selectedImage = createIcon(
    Icons.Checkbox_Off,
    ColorScheme.Current.ListRowForegroundColor,
    CHECK_BOX_SIZE,
  );
  private readonly textContainer = new ContainerView();
  private readonly sharedImage = createIcon(Icons.Share, ColorScheme.Current.ForegroundColor, MARKER_SIZE);
  readonly nameLabel = createLabel(PlatformTextSizes.Current.Body, NAME_HEIGHT);
  private readonly lastRunLabel = createLabel(PlatformTextSizes.Current.Caption, CAPTION_HEIGHT);
  private readonly clashCountLabel = createLabel(PlatformTextSizes.Current.Caption, CAPTION_HEIGHT);
  private m_isChecked = false;

  constructor() {
    super();
    const { ListRowBackgroundColor: background, TableBorderColor: color } = ColorScheme.Current;
    this.Configure({ background, border: { color, width: LayoutScheme.Current.TableBorderWidth } });
    this.SetDisablePointerEvents();
    this.selectedImage.LeftEdgeMidpoint().Align(this.LeftEdgeMidpoint());
    this.AddView(this.selectedImage);
    this._AddTexts();
    // `_AddTexts` gives the labels no tops. This first call, with empty texts, places the name
    // alone and hides both captions.
    this.UpdateLabelAlignment();
  }

  get isDestroyed(): boolean {
    return this.Lifetime.IsEnded;
  }

  SetTitle(name: string): void {
    this.name = name;
    this.UpdateLabelAlignment();
  }

  /**
   * The text is shown as given, so formatting is up to the caller. An empty string removes the
   * line.
   */
  SetLastRun(date: string): void {
    this.date = date;
    this.UpdateLabelAlignment();
  }

  SetClashCount(count: string): void {
    this.count = count;
    this.UpdateLabelAlignment();
  }

  SetShared(isShared: boolean): void {
    this.isShared = isShared;
    this.UpdateLabelAlignment();
  }

  /** Shows the check box's image for the state, and tells screen readers the state. */
  SetChecked(isChecked: boolean): void {
    this.m_isChecked = isChecked;
    this.SetSelectedImage(new ResourcePath(isChecked ? Icons.Checkbox_On : Icons.Checkbox_Off));
  }

  private SetSelectedImage(path: ResourcePath): void {
    this.selectedImage.SetPath(path);
  }

  /** Adds a button at the right end. The texts end before it. */
  AddContextMenu(button: Button): void {
    this.contextMenu = button;
    button.RightEdgeMidpoint().Align(this.RightEdgeMidpoint());
    // `_AddTexts` tied this edge to the row's right edge. The labels end where the container ends,
    // so they give way to the button as well.
    this.textContainer.AlignRightToLeft(button);
    this.AddView(button);
  }

  /** Shows the current values. An empty caption, and the marker of a job that is not shared, take no room. */
  private UpdateLabelAlignment(): void {
    // The name begins at the marker's right edge, so a width of 0 moves it left to where the
    // captions begin.
    this.sharedImage.SetWidth(this.isShared ? MARKER_SIZE : 0);
    this.nameLabel.SetText(this.name);
    // The name is in the list even when it is empty, so the index into `LINE_TOPS` below stays
    // between 0 and 2.
    const lines = [this.nameLabel];
    const showCaption = (label: TextView, text: string) => {
      label.SetText(text);
      setShown(label, text !== '');
      if (text) lines.push(label);
    };
    showCaption(this.lastRunLabel, this.date);
    showCaption(this.clashCountLabel, this.count);
    // The tops go by the number of lines, not by which caption it is: with an empty date and a
    // count of "3", the count takes the top 30 of `[9, 30]`, not 36. A hidden label keeps its old
    // top until it is shown again.
    const tops = LINE_TOPS[lines.length - 1];
    for (const [index, line] of lines.entries()) line.AlignTopToTop(this.textContainer, tops[index]);
  }

  override _Describe(): ViewDescription {
    // The role and state come after the spread, so they win over what the base describes.
    return { ...super._Describe(), role: 'checkbox', isChecked: this.m_isChecked };
  }

  private _AddTexts(): void {
    const texts = this.textContainer;
    texts.LeftEdgeMidpoint().Align(this.selectedImage.RightEdgeMidpoint());
    texts.AlignRightToRight(this);
    texts.SetHeight(TEXTS_HEIGHT);
    this.AddView(texts);
    this.sharedImage.AlignLeftToLeft(texts);
    // Follows the name, whose top changes with the number of captions; the marker needs no top of
    // its own.
    this.sharedImage.VerticalAxisCenterline().Align(this.nameLabel.VerticalAxisCenterline());
    texts.AddView(this.sharedImage);
    this.nameLabel.AlignLeftToRight(this.sharedImage);
    for (const caption of [this.lastRunLabel, this.clashCountLabel]) caption.AlignLeftToLeft(texts);
    for (const label of [this.nameLabel, this.lastRunLabel, this.clashCountLabel]) {
      label.AlignRightToRight(texts);
      texts.AddView(label);
    }
  }
}

function createIcon(name: string, color: number, size: number) {
  return CreateResourceIconView(name, color, size, size);
}

function createLabel(size: number, height: number): TextView {
  const label = new TextView();
  const placement = { alignment: HorizontalAlignment.Left, verticalAlignment: VerticalAlignment.Middle };
  label.Configure({ height, text: { size, color: ColorScheme.Current.ListRowForegroundColor, ...placement } });
  label.SetDisablePointerEvents();
  return label;
}
