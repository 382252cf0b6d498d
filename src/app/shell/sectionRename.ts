import { ConfigurableUiEvent } from '../../pyxclientfx/configurableui/enums';
import { getManager } from '../../pyxclientfx/configurableui/getManager';
import type { FrontstageImpl } from '../../pyxclientfx/configurableui/stages/FrontstageImpl';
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

/** A slow host may pass on a press on "Rename" this long after the user has left the section. */
const LATEST_REQUEST_MS = 3000;
let leftAt = Number.NEGATIVE_INFINITY;

/** Lasts from the request until the dialog has closed, so the host may ask for it twice. */
const renaming = new SingleOpening(new Lifetime());

/** Lets the user change the name and the description of the active section, until that section is left or deleted. */
export function openSectionRenameDialog(): void {
  if (isModelStage(getManager().Frontstage()) && Date.now() - leftAt < LATEST_REQUEST_MS) return;
  renaming.Run((section) => {
    endWithSection(section);
    const { AbstractUiState } = PyxClientFx;
    const texts = Promise.All([AbstractUiState.GetValue(NAME_KEY, ''), AbstractUiState.GetValue(DESCRIPTION_KEY, '')]);
    return section.Guard(texts).Then(([name, description]) => {
      const dialog = section.Own(new RenameDialog(save, YarrowUi.l10n.LABEL_Rename, name, description));
      dialog.ShowCentered(screenContainer(), null, true);
      return new Promise<void>((resolve) => dialog.Lifetime.Add(resolve));
    });
  });
}

/** Call it when the user leaves a section's own frontstage. */
export function noteSectionLeft(): void {
  leftAt = Date.now();
}

function endWithSection(lifetime: Lifetime): void {
  const end = () => {
    lifetime.End();
    return false;
  };
  lifetime.OnMessage('Tessivane.Message.DeleteSection', end);
  lifetime.Listen(getManager(), ConfigurableUiEvent.FrontstageClosing, end);
  // A slow host may ask for the dialog after the section's stage has begun to close.
  lifetime.Listen(getManager(), ConfigurableUiEvent.FrontstageOpened, (stage) => isModelStage(stage) && end());
}

function isModelStage(stage: FrontstageImpl | null | undefined): boolean {
  return stage?.GetFrontstageId() === MODEL_STAGE;
}

/** The UI state keeps the name as typed; the host gets one that can serve as a file name. */
function save(name: string, description: string): void {
  PyxClientFx.AbstractUiState.SetValue(NAME_KEY, name);
  sendWithoutReply('Tessivane.Method.SetSectionName', { name: YarrowUi.ReplaceFileNameReservedCharsWithSpaces(name) });
  PyxClientFx.AbstractUiState.SetValue(DESCRIPTION_KEY, description);
  sendWithoutReply('Tessivane.Method.SetSectionDescription', { description });
}
