import { sendWithoutReply } from '../../pyxclientfx/core/bridge/send';
import { PyxClientFx } from '../../pyxclientfx/core/facade/PyxClientFx';
import { screenContainer } from '../../yarrowui/core/uiContext';
import { RenameDialog } from '../../yarrowui/inputs/RenameDialog';
import { YarrowUi } from '../../yarrowui/YarrowUi';

const NAME_KEY = 'SectionTools.SectionName';
const DESCRIPTION_KEY = 'SectionTools.SectionDescription';

/** Lets the user change the name and the description of the active section. */
export function openSectionRenameDialog(): void {
  const state = PyxClientFx.AbstractUiState;
  state.GetValue(NAME_KEY, '').Then((name) =>
    state.GetValue(DESCRIPTION_KEY, '').Then((description) => {
      new RenameDialog(save, YarrowUi.l10n.LABEL_Rename, name, description).ShowCentered(screenContainer(), null, true);
    }),
  );
}

/** The UI state keeps the name as typed; the host gets one that can serve as a file name. */
function save(name: string, description: string): void {
  PyxClientFx.AbstractUiState.SetValue(NAME_KEY, name);
  sendWithoutReply('Tessivane.Method.SetSectionName', { name: YarrowUi.ReplaceFileNameReservedCharsWithSpaces(name) });
  PyxClientFx.AbstractUiState.SetValue(DESCRIPTION_KEY, description);
  sendWithoutReply('Tessivane.Method.SetSectionDescription', { description });
}
