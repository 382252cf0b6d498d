import type { TextInputView } from '../../text/TextInputView';

/** A letter that begins neither a unit nor an exponent. The user has hit it by mistake, and goes on without it. */
const SLIP = /^(?![cdefikmy])[a-z]$/i;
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
  private m_isWriting = false;

  constructor(private readonly m_field: TextInputView) {}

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
    const isSlip = !this.m_isContinued && SLIP.test(refused.text.charAt(refused.caret - 1));
    this.Forget();
    const result = restore();
    const restored = this._GetEdit();
    if (isSlip || restored.text === refused.text) return result;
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
