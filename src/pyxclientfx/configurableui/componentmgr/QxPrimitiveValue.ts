/** A value as text, and the name of its type. */
export class QxPrimitiveValue {
  constructor(
    public Value: string,
    public Type: string,
  ) {}
}
