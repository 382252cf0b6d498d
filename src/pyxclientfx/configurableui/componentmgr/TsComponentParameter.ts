import type { QxPrimitiveValue } from './QxPrimitiveValue';

/** Whether each placed instance of a component can have its own value of a parameter, or the variation fixes it. */
export enum ParameterVariesPer {
  Instance = 0,
  Variation = 1,
}

/** The parameters of a variation by name, in the host's order. */
export type ParameterSet = Record<string, TsComponentParameter>;

export class TsComponentParameter {
  constructor(
    public Value: QxPrimitiveValue,
    public VariesPer: ParameterVariesPer,
    public IsForScriptOnly: boolean,
  ) {}

  /** Whether an object, such as one from the host, has the fields of a parameter. */
  static IsInstanceOf(candidate: unknown): candidate is TsComponentParameter {
    if (typeof candidate !== 'object' || candidate === null) return false;
    const isComplete = ['Value', 'VariesPer', 'IsForScriptOnly'].every((field) => Object.hasOwn(candidate, field));
    const { VariesPer } = candidate as TsComponentParameter;
    return isComplete && (VariesPer === ParameterVariesPer.Instance || VariesPer === ParameterVariesPer.Variation);
  }

  static VariesPerToString(variesPer: ParameterVariesPer): string {
    return variesPer === ParameterVariesPer.Variation ? 'Variation' : 'instance';
  }

  static VariesPerFromString(text: string): ParameterVariesPer {
    return /^v/i.test(text) ? ParameterVariesPer.Variation : ParameterVariesPer.Instance;
  }
}
