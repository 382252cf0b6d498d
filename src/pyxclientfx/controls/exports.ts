export * from './buttons/ActionButton';
export * from './buttons/Button';
export * from './buttons/ButtonControl';
export * from './buttons/DialogButton';
export * from './buttons/IrregularButton';
export * from './buttons/ShadowIconButton';
