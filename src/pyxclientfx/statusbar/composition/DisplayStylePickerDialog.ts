import { measureWidest } from '../../text/measureWidest';
import { TextView } from '../../text/TextView';
import { LayoutScheme } from '../../theming/LayoutScheme';
import { PlatformColors } from '../../theming/PlatformColors';
import { PlatformTextSizes } from '../../theming/platformStyles';
import type { PyxViewportControl } from '../../viewport/PyxViewportControl';
import type { ContainerView } from '../../views/ContainerView';
import { VerticalScrollView } from '../../views/scrolling/VerticalScrollView';
import type { View } from '../../views/View';
import { LINE_FACTOR } from '../StatusField';
import { StatusFieldDialog } from '../StatusFieldDialog';
import type { DisplayStyleRecord } from './messages';
import { type RenderModeEntry, RenderModePicker } from './RenderModePicker';
import { StyleCheckBoxControl } from './StyleCheckBoxControl';
import { DisplayStyleStrings } from './strings';

const LEAST_WIDTH = 260;
/** Of a check box, with the gaps around it and beside its label. */
const BOX_WIDTH = 52;
/** The greatest height of the content, as a multiple of the body text size. */
const MAX_HEIGHT_FACTOR = 40;
/** The render mode's row counts as this many lines of the content's height. */
const RENDER_MODE_LINES = 2;

/** The render modes that the picker offers. */
const RenderModes: RenderModeEntry[] = [
  createRenderMode('LABEL_Render_Wireframe', 0),
  createRenderMode('LABEL_Render_HiddenLine', 3),
  createRenderMode('LABEL_Render_SolidFill', 4),
  createRenderMode('LABEL_Render_SmoothShade', 6),
];

type Setting = [name: string, label: string, isOn: boolean | undefined];

/** Shows the render mode and the view flags of the active view, and sends each change to the host at once. */
export class DisplayStylePickerDialog extends StatusFieldDialog {
  constructor(title: string | undefined, _viewport: PyxViewportControl, style: Partial<DisplayStyleRecord>) {
    super(title);
    const content = new VerticalScrollView();
    content.SetBackgroundColor(PlatformColors.Background._1);
    const settings = listSettings(style);
    let previous: View | null = style.isSpatialView ? addRenderMode(content, style.flags?.renderMode) : null;
    for (const [name, label, isOn] of settings)
      previous = this.AddCheckBoxControl(name, label, content, previous, isOn);
    const lines = settings.length + (style.isSpatialView ? RENDER_MODE_LINES : 0);
    const labels = settings.map(([, label]) => label);
    content.SetDimensions(widthOfRows(labels, style.isSpatialView), heightOfLines(lines));
    this._SetScrollingContent(content);
  }

  /** Adds a labelled check box below the previous control, or at the top if there is none. */
  private AddCheckBoxControl(
    name: string,
    labelText: string,
    container: ContainerView,
    previous: View | null,
    isOn?: boolean,
  ): StyleCheckBoxControl {
    const { SmallMargin, VerySmallMargin } = LayoutScheme.Current;
    const checkBox = new StyleCheckBoxControl(name);
    const corner = previous ? previous.LeftBottomCorner() : container.LeftTopCorner();
    checkBox.LeftTopCorner().Align(corner, 0, false, VerySmallMargin, false);
    checkBox.SetInternalValue(isOn);
    checkBox.SetTooltip(labelText);
    container.AddView(checkBox);
    const label = createCaption(labelText);
    label.LeftEdgeMidpoint().Align(checkBox.RightEdgeMidpoint(), SmallMargin);
    checkBox.TakePressesOf(label);
    container.AddView(label);
    return checkBox;
  }
}

function listSettings({ isSpatialView, isCameraView, flags, env }: Partial<DisplayStyleRecord>): Setting[] {
  const texts = DisplayStyleStrings.Texts;
  const common: Setting[] = [
    ['fill', texts.LABEL_ViewFlags_Fill, flags?.fill],
    ['grid', texts.LABEL_ViewFlags_Grid, flags?.grid],
    ['acs', texts.LABEL_ViewFlags_Acs, flags?.acs],
  ];
  if (!isSpatialView) return common;
  const spatial: Setting[] = [
    ['visEdges', texts.LABEL_ViewFlags_VisibleEdges, flags?.visEdges],
    ['hidEdges', texts.LABEL_ViewFlags_HiddenEdges, flags?.hidEdges],
    ['shadows', texts.LABEL_ViewFlags_Shadows, flags?.shadows],
  ];
  const environment: Setting[] = [
    ['sky', texts.LABEL_Environment_SkyBox, env?.display && env.sky?.display],
    ['ground', texts.LABEL_Environment_GroundPlane, env?.display && env.ground?.display],
  ];
  return [...common, ...spatial, ...(isCameraView ? environment : [])];
}

/** The label is read when it is shown, because the host's texts arrive after this module has loaded. */
function createRenderMode(textId: keyof typeof DisplayStyleStrings.Texts, value: number): RenderModeEntry {
  return {
    get label() {
      return DisplayStyleStrings.Texts[textId];
    },
    value,
  };
}

function addRenderMode(content: ContainerView, mode?: number): RenderModePicker {
  const { SmallMargin } = LayoutScheme.Current;
  const caption = createCaption(DisplayStyleStrings.Texts.LABEL_Render_Mode);
  caption.LeftTopCorner().Align(content.LeftTopCorner(), SmallMargin, false, SmallMargin, false);
  content.AddView(caption);

  const picker = new RenderModePicker();
  picker.LeftEdgeMidpoint().Align(caption.RightEdgeMidpoint(), SmallMargin);
  picker.AlignRightToRight(content, SmallMargin);
  picker.LoadPickListValues(RenderModes);
  picker.SetVisibleOptionRowsCount(RenderModes.length);
  picker.SetOptionHeight(PlatformTextSizes.Current.Body * LINE_FACTOR);
  picker.SetSelectedMode(mode);
  content.AddView(picker);
  return picker;
}

function createCaption(text: string): TextView {
  const caption = new TextView();
  caption.SetTextColor(PlatformColors.Text.Dark._100);
  caption.SetTextSize(PlatformTextSizes.Current.Caption);
  caption.GetWidthFromPlatformTarget();
  caption.GetHeightFromPlatformTarget();
  caption.SetText(text);
  return caption;
}

/** The check boxes stand to the right of the render mode's caption, and their labels are longer in some languages. */
function widthOfRows(labels: string[], hasRenderMode?: boolean): number {
  const { Caption } = PlatformTextSizes.Current;
  const caption = hasRenderMode ? measureWidest([DisplayStyleStrings.Texts.LABEL_Render_Mode], Caption) : 0;
  return Math.max(LEAST_WIDTH, Math.ceil(caption + BOX_WIDTH + measureWidest(labels, Caption)));
}

/** The content scrolls if its rows need more. */
function heightOfLines(lines: number): number {
  const { SmallMargin, VerySmallMargin } = LayoutScheme.Current;
  const { Body } = PlatformTextSizes.Current;
  return Math.min(lines * (Body + VerySmallMargin) + 4 * SmallMargin, MAX_HEIGHT_FACTOR * Body);
}
