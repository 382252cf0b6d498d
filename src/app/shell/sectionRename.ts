import { ConfigurableUiEvent } from '../../pyxclientfx/configurableui/enums';
import { getManager } from '../../pyxclientfx/configurableui/getManager';
import { sendWithoutReply } from '../../pyxclientfx/core/bridge/send';
import { PyxClientFx } from '../../pyxclientfx/core/facade/PyxClientFx';
import { Lifetime } from '../../pyxclientfx/core/lifetime/Lifetime';
import { SingleOpening } from '../../pyxclientfx/core/lifetime/SingleOpening';
import { Promise } from '../../pyxclientfx/core/Promise';
import { screenContainer } from '../../yarrowui/core/uiContext';
import { RenameDialog } from '../../yarrowui/inputs/RenameDialog';
import { YarrowUi } from '../../yarrowui/YarrowUi';
import { MODEL_STAGE } from '../kit/stageIds';

const NAME_KEY = 'SectionTools.SectionName';
const DESCRIPTION_KEY = 'SectionTools.SectionDescription';

const opening = new SingleOpening(new Lifetime());
let openDialog: RenameDialog | null = null;

/** Lets the user change the name and the description of the active section, until that section is left or deleted. */
export function openSectionRenameDialog(): void {
  // The host may ask for it twice, the second time when the dialog is open already.
  if (openDialog && !openDialog.Lifetime.IsEnded) return;
  if (getManager().Frontstage()?.GetFrontstageId() === MODEL_STAGE) return;
  const { AbstractUiState } = PyxClientFx;
  opening
    .Run((lifetime) => {
      onSectionLeft(lifetime, () => opening.Cancel());
      return Promise.All([AbstractUiState.GetValue(NAME_KEY, ''), AbstractUiState.GetValue(DESCRIPTION_KEY, '')]);
    })
    .Then(([name, description]) => {
      const dialog = new RenameDialog(save, YarrowUi.l10n.LABEL_Rename, name, description);
      openDialog = dialog;
      onSectionLeft(dialog.Lifetime, () => dialog.Dismiss());
      dialog.ShowCentered(screenContainer(), null, true);
    });
}

function onSectionLeft(lifetime: Lifetime, leave: () => void): void {
  lifetime.OnMessage('Tessivane.Message.DeleteSection', leave);
  lifetime.Listen(getManager(), ConfigurableUiEvent.FrontstageClosing, () => {
    leave();
    return false;
  });
  // A slow host may ask for the dialog after the section's stage has begun to close.
  lifetime.Listen(getManager(), ConfigurableUiEvent.FrontstageOpened, (stage) => {
    if (stage.GetFrontstageId() === MODEL_STAGE) leave();
    return false;
  });
}

/** The UI state keeps the name as typed; the host gets one that can serve as a file name. */
function save(name: string, description: string): void {
  PyxClientFx.AbstractUiState.SetValue(NAME_KEY, name);
  sendWithoutReply('Tessivane.Method.SetSectionName', { name: YarrowUi.ReplaceFileNameReservedCharsWithSpaces(name) });
  PyxClientFx.AbstractUiState.SetValue(DESCRIPTION_KEY, description);
  sendWithoutReply('Tessivane.Method.SetSectionDescription', { description });
}
