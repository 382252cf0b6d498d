export {};

declare module '../../pyxclientfx/core/bridge/messageTypes' {
  interface Events {
    /** Asks the Universal Windows host to open a web address. */
    'Tessivane.Method.OpenURLLink': { pyxLink: { Url: string } };
  }
}
