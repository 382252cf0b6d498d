// What `vantrel.pyxclientfx.ui.input` holds.
export * from './Keyboard';
