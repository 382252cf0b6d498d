import { ConfigurableUiCustomContentControl } from '../../src/pyxclientfx/configurableui/ConfigurableUiCustomContentControl';
import type { IConfigurableCreateInfo } from '../../src/pyxclientfx/configurableui/IConfigurable';
import { DialogButton } from '../../src/pyxclientfx/controls/buttons/DialogButton';
import { ButtonState, ImageStretchMode } from '../../src/pyxclientfx/core/enums';
import { ImageView } from '../../src/pyxclientfx/images/ImageView';
import { AssetPath } from '../../src/pyxclientfx/images/paths/AssetPath';
import { LayoutScheme } from '../../src/pyxclientfx/theming/LayoutScheme';
import { PlatformColors } from '../../src/pyxclientfx/theming/PlatformColors';
import { PlatformTextSizes } from '../../src/pyxclientfx/theming/platformStyles';
import { ContainerView } from '../../src/pyxclientfx/views/ContainerView';
import { GAP, MARGIN, place } from './looks';
import { WIDGET_WIDTH } from './PlantWidget';
import { PARTS, type Part, type Place } from './plant';
import { review } from './review';
import { PLANT_STAGES } from './uiConfiguration';

const { Accent, Background, Primary, Text } = PlatformColors;

/** Of every drawing, in its own units. */
const SHEET = { width: 800, height: 560 };
const TAG = { width: 54, height: 24 };
const DOT = { width: 18, height: 18 };
/** On smaller sheets tags would cover one another. */
const LEAST_SCALE_FOR_TAGS = 0.6;

type DrawingName = 'plan' | 'section';

/** A drawing of the plant with a mark at each part. A press on a mark chooses the part. */
export class Drawing extends ContainerView {
  private readonly m_sheet = new ImageView();
  private readonly m_marks: PartMark[];

  constructor(name: DrawingName) {
    super();
    this.m_sheet.SetImageStretchMode(ImageStretchMode.Stretch);
    this.m_sheet.SetPath(new AssetPath(`drawings/${name}.svg`));
    this.AddView(this.m_sheet);
    this.m_marks = PARTS.flatMap((part) => (part[name] ? new PartMark(part, part[name]) : []));
    for (const mark of this.m_marks) this.AddView(mark);
    this.RequestLayoutChangedCallback();
    review.ShowIn(this, () => this._Arrange());
  }

  override OnLayoutChanged(): void {
    this._Arrange();
  }

  /** Fits the sheet into the view and puts the marks where their parts are on it. */
  private _Arrange(): void {
    const [width, height] = [this.GetWidth(), this.GetHeight()];
    const scale = Math.min(width / SHEET.width, height / SHEET.height);
    const left = (width - scale * SHEET.width) / 2;
    const top = (height - scale * SHEET.height) / 2;
    place(this.m_sheet, this, left, top, scale * SHEET.width, scale * SHEET.height);
    this.m_sheet.SetOpacity(review.strength / 100);
    const hasTags = review.showsTags && scale >= LEAST_SCALE_FOR_TAGS;
    for (const mark of this.m_marks) {
      const { width: markWidth, height: markHeight } = hasTags ? TAG : DOT;
      const [x, y] = mark.m_place;
      // A mark stands with its foot at its place.
      place(mark, this, left + scale * x - markWidth / 2, top + scale * y - markHeight, markWidth, markHeight);
      mark.Update(hasTags);
    }
  }
}

/** Shows by its colour whether its part is chosen or reviewed: as a tag or, where that has no room, as a dot. */
class PartMark extends DialogButton {
  private m_isTag: boolean;

  constructor(
    readonly m_part: Part,
    readonly m_place: Place,
  ) {
    super();
    this.SetBorderWidth(1);
    this.SetTooltip(m_part.name);
    this.OnPressed(() => review.Choose(m_part));
  }

  Update(isTag: boolean): void {
    this.m_isTag = isTag;
    this.SetCornerRadius((isTag ? TAG : DOT).height / 2);
    this.SetButtonLabel(isTag ? this.m_part.tag : '');
    this.GetLabelView()?.SetTextSize(PlatformTextSizes.Current.Caption);
  }

  /** Its colours say the same in every state. */
  override _OnApplyStyle(): void {
    super._OnApplyStyle(ButtonState.Normal);
  }

  override _ApplyEnabledStyle(): void {
    if (!this.m_part) return; // Its base styles it while it is being made.
    const plain = this.m_isTag ? Background._1 : Background._4;
    const isChosen = this.m_part === review.chosen;
    const isMarked = isChosen || review.IsReviewed(this.m_part);
    this.SetBackgroundColor(isChosen ? Primary.Tone : isMarked ? Accent.Tone : plain);
    this.SetBorderColor(isMarked || !this.m_isTag ? Background._1 : Background._5);
    this.m_labelView?.SetTextColor(isMarked ? Text.Light._100 : Text.Dark._100);
  }
}

/** A drawing of the plant, clear of the widgets that stand over the content. */
export class PlantPane extends ConfigurableUiCustomContentControl {
  m_drawingName: DrawingName;
  private m_drawing?: Drawing;

  constructor(createInfo: IConfigurableCreateInfo, options: { defaultLayoutIndex: number; drawing: DrawingName }) {
    super(createInfo, options);
    this.m_drawingName = options.drawing;
  }

  override _Initialize(): void {
    super._Initialize();
    this.SetBackgroundColor(Background._3);
    this.m_drawing = new Drawing(this.m_drawingName);
    this.m_drawing.FitInView(this);
    this.RequestLayoutChangedCallback();
  }

  /** The plant comes from stage to stage as the window takes another shape. */
  override _OnStageChanged(): void {
    this._KeepClearOfWidgets();
  }
  override OnLayoutChanged(): void {
    this._KeepClearOfWidgets();
  }

  private _KeepClearOfWidgets(): void {
    const { WidgetTabActiveWidth, WidgetTabMinimizedWidth, ZoneMargin } = LayoutScheme.Current;
    const tabs = WidgetTabMinimizedWidth + GAP;
    const widgets = ZoneMargin + WIDGET_WIDTH + WidgetTabActiveWidth + GAP;
    const stage = this.CurrentStage?.GetFrontstageId();
    const side = stage === PLANT_STAGES.wide ? widgets : stage === PLANT_STAGES.low ? tabs : MARGIN;
    const end = stage === PLANT_STAGES.narrow ? tabs : MARGIN;
    this.m_drawing?.SetLeftInset(side);
    this.m_drawing?.SetRightInset(side);
    this.m_drawing?.SetTopInset(end);
    this.m_drawing?.SetBottomInset(end);
  }
}
