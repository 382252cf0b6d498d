/*
 * Builds a keypad from cells on a grid of five by five and turns presses into an expression. A
 * character key goes through HandleKey and applyKey into the value line, while Enter sends the
 * whole expression to the host through the virtual mouse. The reply is written into the active
 * field and closes the keypad. That field has to be set before Enter is pressed, and closing
 * clears both it and the expression.
 */
import { Cursor, HorizontalAlignment } from '../../../core/enums';
import { LatestRequest } from '../../../core/lifetime/LatestRequest';
import { VaAssert } from '../../../core/log';
import { TextView } from '../../../text/TextView';
import { ColorScheme } from '../../../theming/ColorScheme';
import { ContainerView } from '../../../views/ContainerView';
import type { View } from '../../../views/View';
import { Icons, localized, nameButton, resourcePath } from '../resources';
import { applyKey, BACKSPACE } from './applyKey';
import { BUTTON_SIZE, CORNER_RADIUS, RegularVirtualMouseButton, TEXT_SIZE } from './buttons';
import { HintedText } from './HintedText';
import type { VirtualMouseNumericEntryTextView } from './VirtualMouseNumericEntryTextView';
import type { VirtualMousePlumbsetPanel } from './VirtualMousePlumbsetPanel';

const KEY_GAP = 6;
/**
 * The distance between the starts of neighbouring cells: 42 + 6 = 48.
 */
const KEY_PITCH = BUTTON_SIZE + KEY_GAP;
/** The rows below the value line. "Enter" fills the corner that the last two leave free. */
const KEY_ROWS = ['789/+', '456*-', '123', '0.:'];

/** The keypad. It edits an arithmetic expression, which the host evaluates. */
export class VirtualMouseNumericEntryPanel extends ContainerView {
  private m_plumbsetPanel: VirtualMousePlumbsetPanel | null;
  private m_activeTextView: VirtualMouseNumericEntryTextView | null = null;
  private readonly m_hint = localized('EnterAValue');
  private readonly m_valueLabel = new TextView();
  /**
   * The initializer reads the two fields above, so it has to stay below them.
   */
  private readonly m_text = new HintedText(this.m_valueLabel, this.m_hint, TEXT_SIZE);
  private readonly m_evaluation = new LatestRequest(this.Lifetime);

  constructor(plumbsetPanel: VirtualMousePlumbsetPanel) {
    super();
    this.m_plumbsetPanel = plumbsetPanel;
    this.SetCursor(Cursor.None);
    this._AddValueLine();
    this._AddKeys();
  }

  /** Leaves the value line as it is. An evaluation that is under way for another field is dropped. */
  SetActiveTextView(field: VirtualMouseNumericEntryTextView): void {
    if (field !== this.m_activeTextView) this.m_evaluation.Cancel();
    this.m_activeTextView = field;
  }

  HandleKey(key: string): void {
    // With "12" on the line, "+" gives "12 +", and a following "3" gives "12 + 3".
    this.m_text.Set(applyKey(this.m_text.Get(), key));
  }

  /** Writes the host's result into the active field and closes the keypad. Without a result the keypad stays open. */
  private Submit(): void {
    // Both are captured at the press, so the callback does not depend on what the members hold
    // when the reply arrives.
    const { m_activeTextView: field, m_plumbsetPanel: panel } = this;
    VaAssert(!!field, 'Expected to have active text view');
    const finish = this.m_evaluation.Begin().Bind((value: string) => {
      if (!field) return;
      // A text that differs from the old one runs the field's OnChange, through which the compass
      // panel sends the value on to the host.
      field.SetText(value);
      panel?.CloseNumericEntryPanel();
    });
    // Without a panel or a virtual mouse nothing is requested, and the keypad stays open.
    panel?.GetVirtualMouse()?.EvaluateTextFieldValue(finish, this.m_text.Get());
  }

  /** Called by the compass panel when it closes the keypad. */
  OnClose(): void {
    this.m_evaluation.Cancel();
    this.m_text.Set('');
    this.m_activeTextView = null;
  }

  override OnDestroy(): void {
    this.m_plumbsetPanel = null;
    this.m_activeTextView = null;
    super.OnDestroy();
  }

  private _AddValueLine(): void {
    this.m_valueLabel.SetTextAlignment(HorizontalAlignment.Right);
    this.m_valueLabel.SetBackgroundColor(ColorScheme.Current.VirtualMouseTextViewBackground);
    this.m_valueLabel.SetCornerRadius(CORNER_RADIUS);
    this._AddCell(this.m_valueLabel, { column: 0, row: 0, columns: 4 });

    const backspace = new RegularVirtualMouseButton();
    backspace.SetIcon(resourcePath(Icons.Backspace));
    backspace.OnPressed(() => this.HandleKey(BACKSPACE));
    nameButton(backspace, 'Backspace');
    this._AddCell(backspace, { column: 4, row: 0 });
  }

  private _AddKeys(): void {
    for (const [index, keys] of KEY_ROWS.entries()) {
      for (const [column, key] of [...keys].entries()) {
        const button = createKey(key, () => this.HandleKey(key));
        this._AddCell(button, { column, row: index + 1 });
      }
    }
    const enter = createKey('Enter', () => this.Submit());
    // This covers columns 3 and 4 of rows 3 and 4: it starts at 3 * 48 = 144 in both directions
    // and is 2 * 48 - 6 = 90 wide and high.
    this._AddCell(enter, { column: 3, row: 3, columns: 2, rows: 2 });
  }

  private _AddCell(view: View, { column = 0, row = 0, columns = 1, rows = 1 }): void {
    // A cell that spans several columns or rows includes the gaps between them but not the one
    // after it: four columns are 4 * 48 - 6 = 186 wide.
    view.SetDimensions(columns * KEY_PITCH - KEY_GAP, rows * KEY_PITCH - KEY_GAP);
    view.LeftTopCorner().Align(this.LeftTopCorner(), column * KEY_PITCH, false, row * KEY_PITCH, false);
    this.AddView(view);
  }
}

function createKey(label: string, onPressed: () => void): RegularVirtualMouseButton {
  const button = new RegularVirtualMouseButton();
  button.SetLabel(label);
  button.OnPressed(onPressed);
  return button;
}
