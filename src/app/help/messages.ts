export {};

declare module '../../pyxclientfx/core/bridge/messageTypes' {
  interface Events {
    /** Asks the host to open a web or mail address. */
    'Tessivane.Method.OpenURLLink': { pyxLink: { Url?: string } };
  }
}
