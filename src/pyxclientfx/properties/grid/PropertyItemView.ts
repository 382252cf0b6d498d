/*
 * Lays out a label and a value side by side or stacked, and can cover the value with an editor.
 * Positions are fixed once in the constructor, while widths are shared out again whenever the
 * row's width changes, through SetWidth or a layout callback. The grid begins a request on
 * Configuration, sets the texts, and then either shows the value or hands over an editor. The
 * hidden value view stays in the layout, because the editor is aligned to its edges.
 */
import {
  Borders,
  type FontWeight,
  HorizontalAlignment,
  PropertyGridLayoutType,
  VerticalAlignment,
} from '../../core/enums';
import { LatestRequest } from '../../core/lifetime/LatestRequest';
import { TextView } from '../../text/TextView';
import { ColorScheme } from '../../theming/ColorScheme';
import { LayoutScheme } from '../../theming/LayoutScheme';
import { BubblingContainerView } from '../../views/BubblingContainerView';
import { ContainerView } from '../../views/ContainerView';
import { alignEdges } from '../../views/helpers/edges';
import { EnumPropertyEditor } from '../editors/choices/EnumPropertyEditor';
import { findFocusedEditor, PropertyEditor } from '../editors/PropertyEditor';
import { BooleanPropertyEditor } from '../editors/typed/BooleanPropertyEditor';
import { GetMargin, styleAsBoxPart } from './gridLooks';

/**
 * Applies to the stacked layout only; side by side, the label is inset by the grid's left margin.
 */
const VERTICAL_LABEL_INSET = 4;

/** One row of a property grid: a label with the value text or an editor, beside or below it. */
export class PropertyItemView extends ContainerView {
  /** The list reuses rows, so only the answers for the newest position may be shown. */
  readonly Configuration = new LatestRequest(this.Lifetime);
  /** Identifies what the grid last showed in this row. */
  ContentKey = '';
  private readonly m_wrapper = new BubblingContainerView();
  private readonly m_label = new TextView();
  private readonly m_value = new TextView();
  /**
   * The two views that share text styling. An editor is not among them, so the text setters below
   * leave it unchanged.
   */
  private readonly m_texts = [this.m_label, this.m_value];
  private m_editor: PropertyEditor | null = null;
  /**
   * The width last split between the fields. It starts at 0, so the first layout with a real width
   * triggers a split.
   */
  private m_sharedWidth = 0;

  /** A maximum label width of 0 means no maximum. */
  constructor(
    private readonly m_layoutType: PropertyGridLayoutType,
    private readonly m_maxLabelWidth = 0,
  ) {
    super();
    styleAsBoxPart(this.m_wrapper, this);
    this.m_label.SetBorderWidth(0);
    this._SetFieldHeights();
    this.LayoutFields();
    for (const text of this.m_texts) this.m_wrapper.AddView(text);
    this.AddView(this.m_wrapper);
    this.RequestLayoutChangedCallback();
    this.m_wrapper.RegisterPlatformTargetLongPressGestureListener();
  }

  /**
   * Stacked, the label spans the wrapper with the value directly beneath it. Side by side, the
   * label's text is right-aligned so that it ends next to its value, whatever its length.
   */
  private LayoutFields(): void {
    const { m_wrapper: wrapper, m_label: label, m_value: value } = this;
    if (this.m_layoutType === PropertyGridLayoutType.Vertical) {
      label.SetTextAlignment(HorizontalAlignment.Left);
      label.SetTextVerticalAlignment(VerticalAlignment.Top);
      label.LeftTopCorner().Align(wrapper.LeftTopCorner(), VERTICAL_LABEL_INSET);
      label.AlignRightToRight(wrapper);
      value.LeftTopCorner().Align(label.LeftBottomCorner());
      value.AlignRightToRight(wrapper);
    } else {
      label.SetTextAlignment(HorizontalAlignment.Right);
      label.LeftEdgeMidpoint().Align(wrapper.LeftEdgeMidpoint(), GetMargin(Borders.Left));
      value.LeftEdgeMidpoint().Align(label.RightEdgeMidpoint());
      value.RightEdgeMidpoint().Align(wrapper.RightEdgeMidpoint(), GetMargin(Borders.Right));
    }
    const [left, top, right, bottom] = LayoutScheme.Current.PropertyGridLabelPadding;
    label.SetTextPadding(left, top, right, bottom);
    // Gives the value the same text padding as the editors, so that the text does not shift when
    // one replaces the other.
    PropertyEditor.SetPropertyEditorTextPadding(value);
  }

  // Texts

  SetText(labelText: string, valueText: string): void {
    // The colon is added here, so callers pass the bare label: "Width" is shown as "Width:".
    this.m_label.SetText(`${labelText}:`);
    this.m_value.SetText(valueText);
  }

  SetTextSize(size: number): void {
    for (const text of this.m_texts) text.SetTextSize(size);
  }

  SetTextWeight(weight: FontWeight): void {
    for (const text of this.m_texts) text.SetTextWeight(weight);
  }

  SetTextColor(color: number): void {
    for (const text of this.m_texts) text.SetTextColor(color);
  }

  SetIsMultiline(isMultiline: boolean): void {
    for (const text of this.m_texts) text.SetIsMultiline(isMultiline);
  }

  /** Colours the part of the row that lies inside the section's box. */
  override SetBackgroundColor(redOrPacked: number, green?: number, blue?: number, alpha?: number): void {
    // A theme may set a colour while the base class is constructed, before the wrapper exists.
    this.m_wrapper?.SetBackgroundColor(redOrPacked, green, blue, alpha);
  }

  // Sizes

  GetLabelWidth(): number {
    return this.m_label.GetWidth();
  }

  /**
   * The fields do not stretch with the row. Their heights are read from the current scheme again,
   * so this is also when a row picks up changed scheme heights.
   */
  override SetHeight(height: number): void {
    super.SetHeight(height);
    this._SetFieldHeights();
  }

  override SetWidth(width: number): void {
    super.SetWidth(width);
    this._ShareWidth(width);
  }

  /** A list stretches its rows instead of setting their width. */
  override OnLayoutChanged(_left: number, _top: number, width: number, _height: number): void {
    // SetWidth records the width that it shares out, so a layout callback reporting that same
    // width does no further work.
    if (width !== this.m_sharedWidth) this._ShareWidth(width);
  }

  private _SetFieldHeights(): void {
    const { PropertyGridLabelHeight, PropertyGridValueHeight } = LayoutScheme.Current;
    this.m_label.SetHeight(PropertyGridLabelHeight);
    this.m_value.SetHeight(PropertyGridValueHeight);
    this.m_editor?.SetHeight(PropertyGridValueHeight);
  }

  private _ShareWidth(width: number): void {
    // In a very narrow row the margins can exceed the available space and make a field width
    // negative, hence the lower limit of 0.
    const [labelWidth, valueWidth] = this._GetFieldWidths(width).map((fieldWidth) => Math.max(0, fieldWidth));
    this.m_sharedWidth = width;
    this.m_label.SetWidth(labelWidth);
    this.m_value.SetWidth(valueWidth);
    this.m_editor?.SetWidth(valueWidth);
  }

  /**
   * Side by side, the two widths add up to the row width less twice both margins and one border
   * width. With a width of 400, margins of 10 and a border of 1, the label gets 200 - 20 - 1 = 179
   * and the value 180.
   */
  private _GetFieldWidths(width: number): [label: number, value: number] {
    const [left, right] = [GetMargin(Borders.Left), GetMargin(Borders.Right)];
    if (this.m_layoutType === PropertyGridLayoutType.Vertical) return [width - left - right, width - left - right];
    const { AccordionBorderWidth, PropertyGridLabelPadding: padding } = LayoutScheme.Current;
    const target = width / 2 - 2 * left - AccordionBorderWidth;
    const label = this.m_maxLabelWidth > 0 ? Math.min(target, this.m_maxLabelWidth + padding[0] + padding[2]) : target;
    // Whatever the maximum takes from the label goes to the value. In the same row, a maximum of
    // 100 with paddings of 5 and 5 gives a label of 110 and a value of 180 + 69 = 249.
    return [label, width / 2 - 2 * right + target - label];
  }

  // The editor

  /** Shows an editor in place of the value, and destroys the previous one. */
  SetEditor(editor: PropertyEditor): void {
    this.RemoveEditor(false);
    this.m_editor = editor;
    editor.SetBorderColor(ColorScheme.Current.PropertyEditorBorderColor);
    editor.SetBackgroundColor(ColorScheme.Current.PropertyEditorBackgroundColor);
    alignEdges(editor, this.m_value);
    // Must follow the general background colour above, which it replaces: these two kinds of
    // editor let the row's own background show through.
    if (editor instanceof BooleanPropertyEditor || editor instanceof EnumPropertyEditor) {
      editor.SetBackgroundColor(ColorScheme.Transparent);
      editor.SetHorizontalAlignment(HorizontalAlignment.Left);
    }
    this.m_wrapper.AddView(editor);
    this.m_value.Hide();
  }

  /** Destroys the editor, if there is one. */
  RemoveEditor(showValue: boolean): void {
    const editor = this.m_editor;
    // Cleared before the view is removed, because an editor may commit its text while it is
    // destroyed. Code that runs during that commit then finds no editor here, so it cannot remove
    // the same one twice.
    this.m_editor = null;
    if (editor) this.m_wrapper.RemoveView(editor);
    // False does not hide the value, it only leaves its visibility as it was; SetEditor hides it
    // itself.
    if (showValue) this.m_value.Show();
  }

  IsEditorFocused(): boolean {
    // Without the null test, a row that has no editor would count as focused if no editor anywhere
    // has the focus and the lookup returns null.
    return this.m_editor !== null && this.m_editor === findFocusedEditor();
  }
}
