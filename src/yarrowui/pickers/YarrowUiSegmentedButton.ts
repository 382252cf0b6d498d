/*
 * Builds a row of buttons from the given labels and keeps one index as the selection. The
 * constructor creates a button for each label and anchors it to the one before. A press and a call
 * to `SetSelectedSegment` take the same path: the old segment is drawn plain, the new one is
 * highlighted, and then the replaceable `OnItemSelected` runs.
 */
import { Button } from '../../pyxclientfx/controls/buttons/Button';
import type { PackedColor } from '../../pyxclientfx/core/colors';
import { Corners, FontWeight, HorizontalAlignment } from '../../pyxclientfx/core/enums';
import { ContainerView } from '../../pyxclientfx/views/ContainerView';

const BORDER = { width: 1, color: 0xaaaaaaff };
const SELECTED_COLOR = 0x008be1ff;
const CORNER_RADIUS = 3;
const TEXT_INSET = 8;

/** A strip of equally wide text segments, of which at most one is selected. */
export class YarrowUiSegmentedButton extends ContainerView {
  readonly _buttons: Button[] = [];
  /** -1 until the first selection. */
  private _selectedIndex = -1;
  /**
   * Kept in a field so that a segment added after `SetForegroundColor` gets the same text colour.
   */
  private _color: PackedColor = 0x000000ff;

  constructor(
    private readonly _segments: readonly string[],
    private readonly _segmentWidth: number,
  ) {
    super();
    for (const [index, label] of _segments.entries()) this._AddSegment(label, index);
    this.SetWidth(_segments.length * _segmentWidth);
  }

  /** Called after each change of the selection, by a press or by `SetSelectedSegment`. */
  OnItemSelected(_index: number): void {}

  public SetSelectedSegment(index: number): void {
    // A repeated index or one without a button, such as -1, changes nothing and reports nothing.
    if (index === this._selectedIndex || !this._buttons[index]) return;
    if (this._selectedIndex >= 0) showSelection(this._buttons[this._selectedIndex], false);
    this._selectedIndex = index;
    showSelection(this._buttons[index], true);
    this.OnItemSelected(index);
  }

  GetSelectedSegment(): number {
    return this._selectedIndex;
  }

  SetSegmentHeight(height: number): void {
    this.SetHeight(height);
  }

  public SetForegroundColor(color: PackedColor): void {
    this._color = color;
    for (const button of this._buttons) button.GetLabelView()?.SetTextColor(color);
  }

  public _AddSegment(text: string, index: number): void {
    const button = new Button();
    button.SetWidth(this._segmentWidth);
    button.SetBorderColor(BORDER.color);
    button.SetBorderWidth(BORDER.width);
    if (index === 0) button.SetCornerRadius(CORNER_RADIUS, Corners.Left);
    else if (index === this._segments.length - 1) button.SetCornerRadius(CORNER_RADIUS, Corners.Right);
    button.SetLabel(text);
    const label = button.GetLabelView();
    label?.SetTextAlignment(HorizontalAlignment.Center);
    label?.SetTextPadding(0, TEXT_INSET, 0, TEXT_INSET);
    label?.SetTextColor(this._color);

    // Neighbours overlap, so that their borders show as one line.
    const previous = this._buttons.at(-1);
    // With a segment width of 100, the left edges come to 0, 99 and 198.
    if (previous) button.LeftTopCorner().Align(previous.RightTopCorner(), -BORDER.width);
    else button.LeftTopCorner().Align(this.LeftTopCorner());
    // `push` returns the new length, so this is the button's own place in `_buttons`. Selection
    // relies on it, while the `index` parameter only decides which corners are round.
    const position = this._buttons.push(button) - 1;
    button.OnPressed(() => this.SetSelectedSegment(position));
    // The selection is read when the description is asked for, so it needs no update on a change.
    button._Describe = () => ({
      ...Button.prototype._Describe.call(button),
      isCurrent: position === this._selectedIndex,
    });
    this.AddView(button);
  }
}

function showSelection(segment: Button, isSelected: boolean): void {
  segment.GetLabelView()?.SetTextWeight(isSelected ? FontWeight.Bold : FontWeight.Normal);
  segment.SetBackgroundColor(isSelected ? SELECTED_COLOR : 0x00000000);
}
