/*
 * Makes the opening pages available to the rest of the program: it loads their texts, publishes
 * their classes in the shared namespaces and registers each page under a name. It also connects
 * two host messages, so that the index page remembers a model that the host opened and start-up
 * files are listened for.
 */
import { promptRequests } from '../../pyxclientfx/core/bridge/hostMistakes';
import { PyxClientFx } from '../../pyxclientfx/core/facade/PyxClientFx';
import { publish } from '../../pyxclientfx/core/publishing/namespaces';
import { ViewGroup } from '../../pyxclientfx/views/ViewGroup';
import { ListenForOpenIn } from '../../yarrowui/core/openIn';
import { Tessivane, viewgroups } from '../kit/Tessivane';
import { BrowseViewGroup } from './browse/BrowseViewGroup';
import { KelvraIndexViewGroup } from './modelindex/KelvraIndexViewGroup';
import { OpenPageViewGroup } from './open/OpenPageViewGroup';
import { RepositoriesViewGroup } from './repositories/RepositoriesViewGroup';
import { RepositoryConnectionDialog } from './repositories/RepositoryConnectionDialog';
import * as stringTables from './strings';

export function installOpening(): void {
  // Every export of the strings module must have a Load method, as this loop takes them all.
  for (const table of Object.values(stringTables)) table.Load();
  promptRequests.add('Tessivane.Query.GetModels');
  publish(Tessivane, { OpenPageViewGroup, KelvraIndexViewGroup, RepositoriesViewGroup, RepositoryConnectionDialog });
  const BrowseUi = { l10n: stringTables.browseStrings.Texts, names: Object.keys(stringTables.browseStrings.Texts) };
  publish(Tessivane, { BrowseUi, viewgroups: publish(viewgroups, { BrowseViewGroup }) });
  ViewGroup.RegisterViewGroupConstructor(OpenPageViewGroup, 'Open');
  // KelvraIndexViewGroup loads itself again through its GetName(), so this name must stay equal to
  // the 'KelvraIndex' returned there.
  ViewGroup.RegisterViewGroupConstructor(KelvraIndexViewGroup, 'KelvraIndex');
  ViewGroup.RegisterViewGroupConstructor(BrowseViewGroup, 'Browse');
  ViewGroup.RegisterViewGroupConstructor(RepositoriesViewGroup, 'Repositories');
  // A message without data passes undefined, which RememberModel ignores.
  PyxClientFx.Messages.AddHandlerFunction('Tessivane.FrontStage.Message.ModelOpened', (message) =>
    KelvraIndexViewGroup.RememberModel(message.GetData()?.modelInfo),
  );
  // The open page looks for a start-up file each time it is loaded.
  ListenForOpenIn('Tessivane.Message.OpenStartupFile');
}
