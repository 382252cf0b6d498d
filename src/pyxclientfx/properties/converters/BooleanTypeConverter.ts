import { Promise } from '../../core/Promise';
import { Utils } from '../../core/Utils';
import { TypeConverterBase } from './TypeConverterBase';

/** Yes and no, in the words of the device's language. */
export class BooleanTypeConverter extends TypeConverterBase {
  m_l10nTrue: string | undefined;
  private m_l10nFalse: string | undefined;
  private m_request: Promise<void> | null = null;

  /** Fetches the two words once per run. Callers that showed a value earlier should refresh it when this resolves. */
  GetL10NStrings(): Promise<void> {
    this.m_request ??= Promise.All([Utils.GetTrueString(), Utils.GetFalseString()]).Then(([trueText, falseText]) => {
      this.m_l10nTrue = trueText;
      this.m_l10nFalse = falseText;
    });
    return this.m_request;
  }

  /** Returns undefined until the words have arrived. */
  override ConvertToString(value: unknown): string | undefined {
    this.GetL10NStrings();
    return value ? this.m_l10nTrue : this.m_l10nFalse;
  }

  override ConvertFromString(text: string): boolean {
    this.GetL10NStrings();
    if (this.m_l10nTrue === undefined) return false;
    return text.toLocaleLowerCase().localeCompare(this.m_l10nTrue.toLocaleLowerCase()) === 0;
  }

  override IsBooleanType(): boolean {
    return true;
  }
}
