/** The strings that the framework's methods throw. */
export class Exception {
  /** Thrown as a plain string by an abstract method that a subclass has not overridden. */
  static readonly UnimplementedPureVirtualFunction = 'UnimplementedPureVirtualFunction';
}
