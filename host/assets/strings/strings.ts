import { pyxClientControls_msg } from './pyxClientControls_msg';

/** The host's texts in plain English, one table a file, by the name under which the scripts ask for the table. */
export const strings: Record<string, Record<string, string>> = {
  pyxClientControls_msg,
};
