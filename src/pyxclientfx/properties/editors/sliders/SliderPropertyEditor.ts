import { SliderControl } from '../../../controls/native/SliderControl';
import { HorizontalAlignment } from '../../../core/enums';
import { TextView } from '../../../text/TextView';
import { LayoutScheme } from '../../../theming/LayoutScheme';
import type { ContainerView } from '../../../views/ContainerView';
import { setAccessibleName } from '../../../views/helpers/setAccessibleName';
import { toText } from '../../converters/comparison';
import { TypeConverterManager } from '../../converters/TypeConverterManager';
import type { PropertyDescription } from '../../PropertyDescription';
import type { PropertyRecord } from '../../PropertyRecord';
import { PropertyEditor, type PropertyEditorHost } from '../PropertyEditor';

const DEFAULT_RANGE = { min: 0, max: 100 };
const LABEL = { width: 30, height: 13 };
/** Keeps the value, which stands above the track, clear of the border. */
const VALUE_TOP_INSET = 2;
/** In a lower editor the track would cross the value, so it lies that much below the middle. */
const LOW_EDITOR = { height: 30, trackShift: 2 };
/** A thumb that is nearer to the middle of the track than this would cover the value, which then moves as far aside. */
const VALUE_SHIFT = 26;

/** Edits a whole number within the record's range. The record follows the thumb, and the release commits. */
export class SliderPropertyEditor extends PropertyEditor {
  protected m_min = DEFAULT_RANGE.min;
  protected m_max = DEFAULT_RANGE.max;
  /** The value as it is shown. The slider's position counts from the minimum. */
  protected m_current = DEFAULT_RANGE.min;
  protected m_selectionLabel: TextView | null = null;
  /** The slider below that label. */
  private m_labelledSlider: SliderControl | null = null;

  /** Commits the value that an editor's slider shows. */
  static handleCommit(
    editor: SliderPropertyEditor,
    host: PropertyEditorHost,
    record: PropertyRecord,
    description: PropertyDescription,
  ): void {
    host.CommitPropertyValue(record, description, editor.m_current);
  }

  override PerformEditorLayout(
    host: PropertyEditorHost,
    description: PropertyDescription,
    record: PropertyRecord,
  ): void {
    const slider = this._CreateSlider(host, description, record);
    this.AddView(slider);
    this._AddLabels(this, slider, record);
    this.SetBorderWidth(LayoutScheme.Current.PropertyEditorBorderWidth);
    this.SetCornerRadius(LayoutScheme.Current.PropertyEditorCornerRadius);
  }

  public GetSliderControl(): SliderControl {
    return new SliderControl();
  }

  ComputeCurrentInternal(): number {
    return this.m_current - this.m_min;
  }

  private ComputeCurrentShown(position: number): number {
    return position + this.m_min;
  }

  private MakeSelectionLabel(value: unknown): TextView {
    return createLabel(value);
  }

  private MakeMaxLabel(max = DEFAULT_RANGE.max): TextView {
    return createLabel(max);
  }

  private MakeMinLabel(min = DEFAULT_RANGE.min): TextView {
    return createLabel(min);
  }

  protected _ReadRecord(record: PropertyRecord): void {
    this.m_min = record.minValue ?? DEFAULT_RANGE.min;
    this.m_max = record.maxValue ?? DEFAULT_RANGE.max;
    const value = TypeConverterManager.GetConverter('int').ConvertFromString(toText(record.Value));
    this.m_current = Number.isNaN(value) ? this.m_min : value;
  }

  protected _CreateSlider(
    host: PropertyEditorHost,
    description: PropertyDescription,
    record: PropertyRecord,
  ): SliderControl {
    this._ReadRecord(record);
    const slider = this.GetSliderControl();
    slider.SetMaxValue(this.m_max - this.m_min);
    slider.SetCurrentValue(this.ComputeCurrentInternal());
    setAccessibleName(slider, description.DisplayLabel);
    slider.OnValueChanged = (position) => this._SetValue(record, this.ComputeCurrentShown(position));
    slider.OnDragCompleted = () => SliderPropertyEditor.handleCommit(this, host, record, description);
    return slider;
  }

  protected _SetValue(record: PropertyRecord, value: number): void {
    this.m_current = value;
    record.Value = value;
    this.m_selectionLabel?.SetText(String(value));
    this._KeepValueClearOfThumb();
  }

  private _KeepValueClearOfThumb(): void {
    const share = this.ComputeCurrentInternal() / Math.max(1, this.m_max - this.m_min);
    const fromMiddle = (share - 0.5) * (this.m_labelledSlider?.GetWidth() ?? 0);
    const shift = fromMiddle > 0 ? -VALUE_SHIFT : VALUE_SHIFT;
    this.m_selectionLabel?.SetXTranslation(Math.abs(fromMiddle) < VALUE_SHIFT ? shift : 0);
  }

  /** Adds the three labels to the slider's holder, and places the slider between the minimum and the maximum. */
  protected _AddLabels(holder: ContainerView, slider: SliderControl, record: PropertyRecord): void {
    const selection = this.MakeSelectionLabel(record.Value);
    const min = this.MakeMinLabel(this.m_min);
    const max = this.MakeMaxLabel(this.m_max);
    selection.TopEdgeMidpoint().Align(holder.TopEdgeMidpoint(), VALUE_TOP_INSET);
    min.LeftEdgeMidpoint().Align(holder.LeftEdgeMidpoint());
    max.RightEdgeMidpoint().Align(holder.RightEdgeMidpoint());
    slider.LeftEdgeMidpoint().Align(min.RightEdgeMidpoint());
    slider.RightEdgeMidpoint().Align(max.LeftEdgeMidpoint());
    if (LayoutScheme.Current.PropertyGridValueHeight < LOW_EDITOR.height) {
      for (const view of [min, max, slider]) view.SetYTranslation(LOW_EDITOR.trackShift);
    }
    this.m_selectionLabel = selection;
    this.m_labelledSlider = slider;
    slider.OnLayoutChanged = () => this._KeepValueClearOfThumb();
    slider.RequestLayoutChangedCallback();
    this._KeepValueClearOfThumb();
    for (const label of [selection, min, max]) holder.AddView(label);
  }
}

function createLabel(value: unknown): TextView {
  const label = new TextView();
  label.SetTextAlignment(HorizontalAlignment.Center);
  label.SetDimensions(LABEL.width, LABEL.height);
  label.SetText(toText(value));
  label.SetTextSize(LayoutScheme.Current.PropertyEditorTextSize);
  label.DisableTextSelection();
  label.SetDisablePointerEvents();
  return label;
}
