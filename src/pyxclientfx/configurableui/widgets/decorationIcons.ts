/** Icons on widgets and in their settings; each names a resource of the framework. */
export const WidgetIcons = {
  Pin: 'widget/widget_pin_16.png',
  Unpin: 'widget/widget_unpin_16.png',
  AddZone: 'widget/widget_zoneadd_24.png',
  RemoveZone: 'widget/widget_zoneremove_24.png',
  ZoneArrow: 'widget/widget_zonearrow_16.png',
} as const;

/** The buttons in the corners of widgets: small ones for a mouse, large ones for fingers. */
export const GadgetIcons = {
  Mouse: {
    BackgroundFocus: 'gadget/gadgetmouse_focus_28.png',
    BackgroundNormal: 'gadget/gadgetmouse_normal_28.png',
    BackgroundPress: 'gadget/gadgetmouse_press_28.png',
    Settings: 'gadget/gadgetmouse_settings_10.png',
    Minimize: 'gadget/gadgetmouse_minimize_10.png',
  },
  Touch: {
    BackgroundFocus: 'gadget/gadgettouch_focus_48.png',
    BackgroundNormal: 'gadget/gadgettouch_normal_48.png',
    BackgroundPress: 'gadget/gadgettouch_press_48.png',
    Settings: 'gadget/gadgettouch_settings_16.png',
    Minimize: 'gadget/gadgettouch_minimize_16.png',
  },
} as const;
