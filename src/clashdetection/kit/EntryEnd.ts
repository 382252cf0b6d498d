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
