import type { PyxClientFxUiHorizontalPicker } from '../../../yarrowui/pickers/PyxClientFxUiHorizontalPicker';

/** What the drawer pane uses of clash detection. */
interface ClashServices {
  CreatePunchlistOrClashesPicker(): PyxClientFxUiHorizontalPicker;
  /** Adds a picture to the form of a clash, if one is open. */
  AddImageToOpenForm(path: string): void;
}

/** Empty until clash detection has started. The pane then has no picker. */
export const clashSlot: { services?: ClashServices } = {};
