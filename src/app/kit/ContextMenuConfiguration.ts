/** The colours of a choice picker that serves as a context menu. Pass the whole record to the picker's `Configure`. */
export const ContextMenuConfiguration = {
  picker: {
    inactiveBackgroundColor: 0x000000ff,
    inactiveForegroundColor: 0xffffffff,
    inactiveMouseOverBackgroundColor: 0x0073baff,
    inactiveMouseOverForegroundColor: 0xffffffff,
    borderColor: 0x000000ff,
  },
};
