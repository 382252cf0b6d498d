// The global names of widgets that look and behave the same in both generations of the kit.

export { BasicIconButton as TessivaneBasicIconButton } from './buttons/BasicIconButton';
export { FrontstageBackButton as TessivaneFrontstageBackButton } from './buttons/FrontstageBackButton';
export { OpenBackstageButton as TessivaneOpenBackstageButton } from './buttons/OpenBackstageButton';
export { ContextMenuConfiguration as TessivaneContextMenuConfiguration } from './ContextMenuConfiguration';
export { ColorPicker as TessivaneColorPicker } from './colors/ColorPicker';
export { MultiPageView as TessivaneMultiPageView } from './pages/MultiPageView';
export { SelectableButton as TessivaneSelectableButton } from './pages/SelectableButton';
