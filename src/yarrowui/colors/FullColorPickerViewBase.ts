/*
 * Lets the user mix an opaque colour with three sliders or take one from a panel of presets. The
 * sliders hold the colour, and `UpdateColorPreview` derives the value labels, the swatch and the
 * framed preset from them. While a slider moves, only that display follows;
 * `UpdateColorOnDragCompleted` reports the colour when a drag ends, the pointer is lifted, a
 * preset is picked or `UpdateSlider` is called. `OnLoad` creates the views and so has to run
 * before `ConfigureLayout`, which places them.
 */
import { SliderControl } from '../../pyxclientfx/controls/native/SliderControl';
import { VerticalAlignment } from '../../pyxclientfx/core/enums';
import type { Path } from '../../pyxclientfx/images/paths/Path';
import { TextView } from '../../pyxclientfx/text/TextView';
import { ContainerView } from '../../pyxclientfx/views/ContainerView';
import type { View } from '../../pyxclientfx/views/View';
import type { TextViewConfiguration } from '../extensions/configure';
import type { ColorRecord } from './colorRecords';
import { PresetDropDown } from './PresetDropDown';

const ARROW_IMAGE = 'dropdownarrow_light.png';
const MAX_CHANNEL_VALUE = 255;
const NAME_WIDTH = 20;
const VALUE_WIDTH = 35;
const LABEL_HEIGHT = 25;
const MARGIN = 10;
const ROW_GAP = 20;

/** What tells the colour mixers of the widget kits apart. */
interface FullColorPickerLook {
  l10nNamespace: string;
  /**
   * Keys within `l10nNamespace`. Their order becomes the order of the rows, on which `GetRGBValue`
   * relies.
   */
  channelNameKeys: readonly [red: string, green: string, blue: string];
  labelText: TextViewConfiguration['text'];
  /**
   * A class and not an instance, because the mixer itself supplies the image's file name.
   */
  ArrowPath: new (name: string) => Path;
  /** Without it the host measures the sliders. */
  sliderHeight?: number;
  /** Whether the view's height follows its last row. Otherwise its parent sizes it. */
  setsOwnHeight: boolean;
}

/**
 * The slider holds the channel's value; the two labels only show its name and its number.
 */
interface ChannelRow {
  textLabel: TextView;
  valueLabel: TextView;
  slider: SliderControl;
}

/** Sliders for red, green and blue, beside a swatch with a drop-down of preset colours. */
export class FullColorPickerViewBase extends ContainerView {
  private readonly colorPreviewWidth = 67;
  private readonly colorPreviewHeight = 48;
  /** Red, green and blue, from top to bottom. */
  channels: ChannelRow[];
  colorPreviewContainer: PresetDropDown;
  /** True once the drop-down was opened; the height no longer changes then. */
  private m_skipSetHeight = false;
  private m_settingHeight = false;

  constructor(private readonly m_look: FullColorPickerLook) {
    super();
    // `m_look` is a parameter property, assigned right after `super()`, so `OnLoad` can already
    // read it.
    this.OnLoad();
    this.ConfigureLayout();
  }

  /**
   * Takes the values by position, so `channels` must stay in the order red, green, blue. The
   * record has no alpha and therefore counts as opaque.
   */
  GetRGBValue(): ColorRecord {
    const [red, green, blue] = this.channels.map(({ slider }) => slider.GetCurrentValue());
    return { red, green, blue };
  }

  /** Shows a colour, and reports it through `UpdateColorOnDragCompleted`. */
  UpdateSlider(red: number, green: number, blue: number): void {
    for (const [index, value] of [red, green, blue].entries()) this.channels[index].slider.SetCurrentValue(value);
    // Reads the sliders back, so the display shows what they hold, while the report below passes
    // on the arguments as given.
    this.UpdateColorPreview();
    this.UpdateColorOnDragCompleted(red, green, blue);
  }

  /** Shows the sliders' colour in the value labels, the swatch and the presets. */
  private UpdateColorPreview(): void {
    const color = this.GetRGBValue();
    this.UpdateValueLabels(color.red, color.green, color.blue);
    // Values of 169, 169, 169 equal the preset 0xa9a9a9ff, which gets the frame. At 170, 169, 169
    // no preset is equal, and the frame is hidden.
    this.colorPreviewContainer.ShowColor(color);
  }

  private UpdateValueLabels(red: number, green: number, blue: number): void {
    for (const [index, value] of [red, green, blue].entries()) this.channels[index].valueLabel.SetText(String(value));
  }

  /** Called with the chosen colour. One drag can report the same colour twice. */
  UpdateColorOnDragCompleted(_red: number, _green: number, _blue: number): void {}

  OnLoad(): void {
    this.channels = this.m_look.channelNameKeys.map((key) => this._AddChannel(key));
    const dropDown = new PresetDropDown(new this.m_look.ArrowPath(ARROW_IMAGE));
    dropDown.colorPickerView.OnColorPicked = (color) => this._OnColorPicked(color);
    dropDown.dropDownCancelButton.OnPressed(() => this._OnDropDownCancel());
    dropDown.OnOpening = () => {
      this.m_skipSetHeight = true;
    };
    this.colorPreviewContainer = dropDown;
    this.AddView(dropDown);
    // The sliders start at 0, so this shows black. No preset equals 0x000000ff, so the frame that
    // the presets at first put around their first colour goes away.
    this.UpdateColorPreview();
  }

  private ConfigureLayout(): void {
    const preview = this.colorPreviewContainer;
    // For the first row the index is -1, which yields undefined, and `_PlaceRow` then aligns the
    // row to the top of the view.
    for (const [index, row] of this.channels.entries()) this._PlaceRow(row, this.channels[index - 1]?.slider);
    preview.SetDimensions(this.colorPreviewWidth, this.colorPreviewHeight);
    preview.RightEdgeMidpoint().Align(this.RightEdgeMidpoint());
    if (!this.m_look.setsOwnHeight) return;
    const lastRow = this.channels.at(-1)!;
    // The height depends on where the last row ends up, so it is computed in that slider's layout
    // callback and not right here.
    lastRow.slider.OnLayoutChanged = () => this._FitHeightTo(lastRow);
    lastRow.slider.RequestLayoutChangedCallback();
  }

  OnUnload(): void {
    this.RemoveAllViews();
  }

  private _OnDropDownCancel(): void {
    this.colorPreviewContainer.Close();
  }

  /**
   * Leaves out the alpha of the picked colour. The colour is reported before the panel closes.
   */
  private _OnColorPicked({ red, green, blue }: ColorRecord): void {
    this.UpdateSlider(red, green, blue);
    this._OnDropDownCancel();
  }

  private _UpdateColorOnDragCompleted(): void {
    const { red, green, blue } = this.GetRGBValue();
    this.UpdateColorOnDragCompleted(red, green, blue);
  }

  private _AddChannel(nameKey: string): ChannelRow {
    const textLabel = this._AddLabel(NAME_WIDTH);
    textLabel.SetLocalizedText(nameKey, this.m_look.l10nNamespace);
    const valueLabel = this._AddLabel(VALUE_WIDTH);
    const slider = new SliderControl();
    slider.SetMaxValue(MAX_CHANNEL_VALUE);
    slider.SetCurrentValue(0);
    // Otherwise the nearest label, which shows the value, would name the slider.
    slider._Describe = () => ({ name: textLabel.GetText() });
    slider.OnValueChanged = () => this.UpdateColorPreview();
    // This handler and the one for the pointer both report, which is how one drag can give the
    // same colour twice.
    slider.OnDragCompleted = () => this._UpdateColorOnDragCompleted();
    slider.OnPointerUp = () => {
      this._UpdateColorOnDragCompleted();
      return false;
    };
    this.AddView(slider);
    return { textLabel, valueLabel, slider };
  }

  private _AddLabel(width: number): TextView {
    const label = new TextView();
    // The look's settings are spread last, so they may replace the vertical alignment.
    const text = { verticalAlignment: VerticalAlignment.Middle, ...this.m_look.labelText };
    label.Configure({ width, height: LABEL_HEIGHT, text });
    this.AddView(label);
    return label;
  }

  /**
   * The slider anchors the row: the labels take their vertical position from its centre line.
   * Horizontally the chain starts at the left edge with the name (20) and the value (35), so the
   * slider begins at 55 and stretches to 10 before the swatch.
   */
  private _PlaceRow({ textLabel, valueLabel, slider }: ChannelRow, viewAbove: View | undefined): void {
    if (viewAbove) slider.AlignTopToBottom(viewAbove, ROW_GAP);
    else slider.AlignTopToTop(this, MARGIN);
    slider.AlignLeftToRight(valueLabel);
    slider.AlignRightToLeft(this.colorPreviewContainer, MARGIN);
    if (this.m_look.sliderHeight) slider.SetHeight(this.m_look.sliderHeight);
    else slider.GetHeightFromPlatformTarget();
    textLabel.AlignLeftToLeft(this);
    valueLabel.AlignLeftToRight(textLabel);
    for (const label of [textLabel, valueLabel]) label.VerticalAxisCenterline().Align(slider.VerticalAxisCenterline());
  }

  private _FitHeightTo({ slider, valueLabel }: ChannelRow): void {
    // Some hosts report the new layout from within `SetHeight`.
    if (this.m_skipSetHeight || this.m_settingHeight) return;
    this.m_settingHeight = true;
    // The label is 25 high and centred on the slider, so it reaches further down than a lower
    // slider. With a slider from 200 to 215 the label ends at 220; if the view's top is at 40, the
    // height becomes 220 - 40 + 10 = 190.
    const bottom = Math.max(slider.GetBottomPosition(), valueLabel.GetBottomPosition());
    this.SetHeight(bottom - this.GetTopPosition() + MARGIN);
    this.m_settingHeight = false;
  }
}
