/** The namespace of the editors' texts in the host's string tables. */
export const CONTROL_STRINGS = 'pyxClientControls_msg';
