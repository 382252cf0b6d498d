import { isUnfinishedNumber } from '../../pyxclientfx/core/locale';
import { readTypedLength } from '../../pyxclientfx/core/typed/readTypedLength';
import { explainAmbiguity } from '../../pyxclientfx/properties/inputs/explainAmbiguity';
import type { TextInputView } from '../../pyxclientfx/text/TextInputView';

const PAUSE_MS = 1500;

/**
 * Delays what is to be said about an entry until the user pauses, or leaves the field or its dialog: "3 mm" begins as 3 m,
 * and "1,234.5" as a number that can mean two things.
 */
export class EntryEnd {
  private m_onEnd?: () => void;

  /** Takes the field's hook `OnBlur`. */
  constructor(private readonly m_field: TextInputView) {
    const finish = () => this.m_onEnd?.();
    m_field.OnBlur = () => {
      finish();
      return false;
    };
    m_field.Lifetime.Add(finish);
  }

  /** Replaces what still waits. */
  Await(run: () => void): void {
    const finish = () => {
      if (this.m_onEnd !== finish) return;
      this.m_onEnd = undefined;
      run();
    };
    this.m_onEnd = finish;
    const { Lifetime } = this.m_field;
    if (Lifetime.IsEnded) finish();
    else Lifetime.Delay(PAUSE_MS, finish);
  }
}

/**
 * Returns what to say at the end of an entry that is no distance yet, or null for any other text. It is the given message,
 * unless the number can mean two things.
 */
export function explainUnfinished(text: string, message: string): string | null {
  if (!isUnfinishedNumber(text) || !Number.isNaN(readTypedLength(text, 'm'))) return null;
  return explainAmbiguity(text) ?? message;
}
