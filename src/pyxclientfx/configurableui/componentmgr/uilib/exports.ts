// What the component script puts on `vantrel.pyxclientfx.uilib`.
export * from './ApplicationBar';
export * from './OkCancelButton';
export * from './PageButtonControl';
