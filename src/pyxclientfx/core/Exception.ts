/** The texts that operations throw. */
export class Exception {
  /** Thrown, as it stands, by an abstract operation that a subclass has not replaced. */
  static readonly UnimplementedPureVirtualFunction = 'UnimplementedPureVirtualFunction';
}
