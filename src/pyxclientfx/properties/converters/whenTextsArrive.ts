import type { Lifetime } from '../../core/lifetime/Lifetime';
import { BooleanTypeConverter } from './BooleanTypeConverter';
import { TypeConverterManager } from './TypeConverterManager';

/** If the type's converter still waits for its localized words, calls back once they have arrived. */
export function whenTextsArrive(lifetime: Lifetime, typename: string | null | undefined, relabel: () => void): void {
  const converter = TypeConverterManager.GetConverter(typename);
  if (converter instanceof BooleanTypeConverter && converter.m_l10nTrue === undefined) {
    converter.GetL10NStrings().Then(lifetime.Bind(relabel));
  }
}
