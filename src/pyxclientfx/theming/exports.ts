export * from './ColorScheme';
export * from './CompositeTheme';
export * from './configurable/CompositeConfigurableTheme';
export * from './configurable/ConfigurableButtonTheme';
export * from './configurable/ConfigurableTheme';
export * from './configurable/VantrelStandardDarkTheme';
export * from './configurable/VantrelStandardLightTheme';
export * from './configurable/VaStdButtonTheme';
export * from './Gradient';

import './GetStandardColor';

export * from './LayoutScheme';
export * from './LinearGradient';
export * from './PlatformColors';
export * from './platformStyles';
export * from './Theme';
export * from './ThemeManager';
export * from './ViewPointerMessageListeners';
