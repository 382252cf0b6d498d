export * from './ColorScheme';
export * from './Gradient';
export * from './themes/CompositeTheme';
export * from './themes/configurable/CompositeConfigurableTheme';
export * from './themes/configurable/ConfigurableButtonTheme';
export * from './themes/configurable/ConfigurableTheme';
export * from './themes/configurable/VantrelStandardDarkTheme';
export * from './themes/configurable/VantrelStandardLightTheme';
export * from './themes/configurable/VaStdButtonTheme';

import './GetStandardColor';

export * from './LayoutScheme';
export * from './LinearGradient';
export * from './PlatformColors';
export * from './platformStyles';
export * from './themes/Theme';
export * from './themes/ThemeManager';
export * from './themes/ViewPointerMessageListeners';
