import { withDecimalPoint, withNormalWidth } from '../../core/locale';
import { readTypedNumber } from '../../core/typed/readTypedNumber';
import type { TextInputView } from '../../text/TextInputView';

/** After other letters, digits make no other number: "1e3", "5 ft 6" and "5 m 20" mean something. */
const LETTER_IN_NUMBER = /[efm]$/i;
/** In an empty field, the user can't end a refused entry by deleting something. */
const PAUSE_MS = 3000;

interface Edit {
  text: string;
  caret: number;
}

/**
 * What a user types into a field that undoes each refused change. The keys that follow a refused one belong to the same
 * entry: on their own, those of "5'6" would make 56 of the 5 that is left, and those of ".5" would make 5.
 */
export class TypedEntry {
  private m_refused: Edit | null = null;
  /** What the field had after the refusal. */
  private m_restored: Edit = { text: '', caret: 0 };
  private m_isContinued = false;
  /** How many digits had been typed when the first key of the entry was refused. */
  private m_digitCount = 0;
  private m_isWriting = false;

  constructor(private readonly m_field: TextInputView) {}

  /** Whether the field lacks digits that followed a refused key, so that it has another number than was typed. */
  get HasLostDigits(): boolean {
    return this.m_refused !== null && countDigits(this.m_refused.text) > this.m_digitCount;
  }

  /**
   * Call after each change, before the text is tested. It puts back what was refused of the same entry. Returns false
   * for the change that this causes, which needs no test.
   */
  Resume(): boolean {
    if (this.m_isWriting) return false;
    const text = this.m_field.GetText();
    // Hosts may report late what a script has written.
    if (!this.m_refused || text === this.m_restored.text) return true;
    const entry = continueEntry(this.m_refused, this.m_restored, text);
    this.Forget();
    if (!entry) return true;
    this.m_isContinued = true;
    this.m_isWriting = true;
    this.m_field.SetText(entry.text);
    this.m_field.SetTextSelectionIndices(entry.caret, entry.caret);
    this.m_isWriting = false;
    return true;
  }

  /** Calls `restore`, which undoes a refused change, and returns its result. */
  Refuse<Result>(restore: () => Result): Result {
    const refused = this._GetEdit();
    const [typed, after] = splitAt(refused);
    const isMistake = !this.m_isContinued && isSlip(typed);
    const kept = typed.slice(0, -1) + after;
    // A number that is refused is out of range. The field then keeps the digits before.
    const isOutOfRange = !Number.isNaN(readTypedNumber(refused.text));
    if (!this.m_isContinued) this.m_digitCount = countDigits(isOutOfRange ? refused.text : kept);
    this.Forget();
    const result = restore();
    const restored = this._GetEdit();
    if ((isMistake && beginsLike(kept, restored.text)) || restored.text === refused.text) return result;
    this.m_refused = refused;
    this.m_restored = restored;
    if (restored.text === '') this.m_field.Lifetime.Delay(PAUSE_MS, () => this.m_refused === refused && this.Forget());
    return result;
  }

  /** Call when the user has finished. What follows is another entry. */
  Forget(): void {
    this.m_refused = null;
    this.m_isContinued = false;
  }

  private _GetEdit(): Edit {
    return { text: this.m_field.GetText(), caret: this.m_field.GetTextSelectionEnd() };
  }
}

/** Whether the user has hit the last key by mistake, and goes on without it, as after the second point of "12..5". */
function isSlip(typed: string): boolean {
  if (/[a-z]$/i.test(typed)) return !LETTER_IN_NUMBER.test(typed);
  return /--$|[.,]{2}$/.test(typed);
}

/**
 * Whether the user can go on typing a number in the text that has taken its place. If that is another number, or has a
 * point where they typed a comma, the next digits would change its value.
 */
function beginsLike(typed: string, restored: string): boolean {
  const digitsOf = (text: string) =>
    withDecimalPoint(text)
      .replace(/[^\d-]/g, '')
      .replace(/^(-?)0+/, '$1');
  const markOf = (text: string) => /[.,](?=[^.,]*$)/.exec(withNormalWidth(text))?.[0];
  const mark = markOf(typed);
  return digitsOf(restored).startsWith(digitsOf(typed)) && (!mark || mark === markOf(restored));
}

function countDigits(text: string): number {
  return text.replace(/\D/g, '').length;
}

/** Returns null if the text differs from the restored one by more than what was typed at its caret. */
function continueEntry(refused: Edit, restored: Edit, text: string): Edit | null {
  const [before, after] = splitAt(restored);
  if (text.length <= restored.text.length || !text.startsWith(before) || !text.endsWith(after)) return null;
  const typed = text.slice(before.length, text.length - after.length);
  const [start, end] = splitAt(refused);
  return { text: start + typed + end, caret: refused.caret + typed.length };
}

function splitAt({ text, caret }: Edit): [string, string] {
  return [text.slice(0, caret), text.slice(caret)];
}
