/*
 * Builds the list of repositories a user can see, and manages the connections and shortcuts that
 * the user adds. The list is put together anew for each request by #all, from the catalog's
 * projects, the personal share and the stored connections. Lookups go through find, and changes go
 * through #change, which updates the user's single record. Items asks this class to follow
 * shortcuts and find repositories, and #addShortcut asks Items in turn to resolve its target.
 */
import { sprintf } from 'sprintf-js';
import type {
  RepositoryRecord,
  RepositoryType,
  ShortcutLists,
  ShortcutRecord,
} from '../../../src/larkspur/repositories/records';
import type { Collection } from '../../storage/Storage';
import type { LocalCloud } from '../LocalCloud';
import { cloudProjects } from '../projects/catalog';
import { ServiceFailure } from '../ServiceFailure';
import { type Entry, personalShare, projectShare } from './contents';
import { describeOffer, findOnServer, offeredRepositories } from './documentServer';
import { repositoryTexts } from './strings';

/** The ids of repositories are decimal numbers. The cloud's own shares have fixed ones, below those that users add. */
const PERSONAL_SHARE_ID = 1;
/**
 * A project's share gets this number plus the project's place in the catalog: the first has 100,
 * the second 101. Item ids begin with it, so reordering the catalog would make stored favourites
 * and shortcuts point at other projects.
 */
const FIRST_PROJECT_SHARE_ID = 100;
/**
 * Connections and shortcuts draw from one sequence that starts here, so an added id names either a
 * repository or a shortcut, not both.
 */
const FIRST_ADDED_ID = 1000;

/** A repository as the signed-in user sees it. */
export interface Repository {
  record: RepositoryRecord & { Id: string };
  /**
   * 'User' marks a connection that the user may edit or delete. The cloud's own shares have other
   * types.
   */
  type: RepositoryType;
  entries: Entry[];
}

/** What one user has added. A connection is stored once the server has accepted its password, and without it. */
interface Added {
  connections: Repository['record'][];
  /**
   * The itemId is the full path of the target, while record.Id is the shortcut's own number.
   */
  shortcuts: { record: ShortcutRecord; itemId: string }[];
}

/**
 * Shared by all users without a stored record, so changes must build new arrays instead of adding
 * to these.
 */
const NOTHING_ADDED: Added = { connections: [], shortcuts: [] };

/** The repositories of each project: the cloud's shares, and the connections and shortcuts that the user added. */
export class Repositories {
  readonly #added: Collection<Added>;
  /**
   * Holds a single number under 'nextId', common to all users.
   */
  readonly #counters: Collection<number>;

  constructor(readonly cloud: LocalCloud) {
    this.#added = cloud.host.storage.collection('repositories');
    this.#counters = cloud.host.storage.collection('repositoryCounters');
  }

  serve(): void {
    const { channel } = this.cloud;
    channel.serve('QM.RepositoryShortcutHandler.GetShortcuts', ({ ItemId }) => this.#listFor(ItemId));
    channel.serve('QM.RepositoryShortcutHandler.GetLocalRepositories', async () =>
      (await this.#all()).map(({ record }) => record),
    );
    channel.serve('QM.RepositoryShortcutHandler.GetRemoteRepositories', offeredRepositories);
    channel.serve('QM.RepositoryShortcutHandler.VerifyOlvikUserAccess', (record) => this.#admitsSignedInUser(record));
    channel.serve('QM.RepositoryShortcutHandler.GetRepository', async ({ ItemId }) => (await this.find(ItemId)).record);
    channel.serve('QM.RepositoryShortcutHandler.CreateRepository', (record) => this.#connect(record.ItemId, record));
    channel.serve('QM.RepositoryShortcutHandler.UpdateRepository', (record) => this.#edit(record.ItemId ?? '', record));
    channel.serve('QM.RepositoryShortcutHandler.DeleteRepository', ({ ItemId }) => this.#disconnect(ItemId));

    channel.serve(
      'QM.RepositoryShortcutHandler.GetShortcut',
      async ({ ItemId }) => (await this.#findShortcut(ItemId))?.record ?? rootShortcut(await this.find(ItemId)),
    );
    channel.serve('QM.RepositoryShortcutHandler.CreateShortcut', ({ ItemId, Label, Description, Forms }) =>
      this.#addShortcut(ItemId, { Label, Description, Forms }),
    );
    channel.serve('QM.RepositoryShortcutHandler.UpdateShortcut', ({ ItemId, Label, Description, Forms }) =>
      this.#replaceShortcut(ItemId, (old) => [{ ...old, record: { ...old.record, Label, Description, Forms } }]),
    );
    channel.serve('QM.RepositoryShortcutHandler.DeleteShortcut', ({ ItemId }) =>
      this.#replaceShortcut(ItemId, () => []),
    );
  }

  async find(id: string): Promise<Repository> {
    // Searches what the signed-in user can see, so another user's connection is reported as not
    // found.
    const repository = (await this.#all()).find(({ record }) => record.Id === id);
    if (!repository) throw ServiceFailure.notFound('noRepository');
    return repository;
  }

  /** Returns the id of the folder that a user's shortcut leads to; any other id is returned as it is. */
  async followShortcut(id: string): Promise<string> {
    // Compares the whole id, so a path that merely begins with a shortcut's id is returned
    // unchanged.
    return (await this.#findShortcut(id))?.itemId ?? id;
  }

  async #all(): Promise<Repository[]> {
    const { connections } = await this.#read();
    return [
      ...cloudProjects.map((project, index): Repository => {
        // ProjectId is the catalog's short Id, such as 'P2', not the $RemoteId. #listFor compares
        // it with the id it was asked for.
        const record = {
          ...shareRecord(
            FIRST_PROJECT_SHARE_ID + index,
            repositoryTexts.projectShare,
            sprintf(repositoryTexts.filesOfProject, project.Name),
          ),
          ProjectId: project.Id,
          ProjectLabel: project.Name,
        };
        return { record, type: 'ProjectShare', entries: projectShare(project) };
      }),
      {
        record: shareRecord(PERSONAL_SHARE_ID, repositoryTexts.personalShare, repositoryTexts.yourOwnFiles),
        type: 'PersonalShare',
        entries: personalShare,
      },
      ...connections.map((record): Repository => ({ record, type: 'User', entries: findOnServer(record).entries })),
    ];
  }

  /** A user who is not signed in has no repositories. The personal share belongs to every project. */
  async #listFor(projectId: string): Promise<ShortcutLists> {
    if (!this.cloud.session.user) return { Repositories: [], Shortcuts: [] };
    // The personal share has no ProjectId, so the fallback makes it match whichever project is
    // asked for. For 'P2' the result is share 100, the personal share and the connections made in
    // that project.
    const repositories = (await this.#all()).filter(({ record }) => (record.ProjectId ?? projectId) === projectId);
    const { shortcuts } = await this.#read();
    // A shortcut appears only where the repository it leads into is listed as well.
    const listed = shortcuts.filter(({ itemId }) =>
      repositories.some(({ record }) => record.Id === repositoryIdOf(itemId)),
    );
    return { Repositories: repositories.map(rootShortcut), Shortcuts: listed.map(({ record }) => record) };
  }

  async #connect(projectId: string, request: RepositoryRecord): Promise<void> {
    // Checked first, because valid credentials could otherwise use up an id before #change finds
    // that nobody is signed in.
    this.cloud.session.requireUser();
    // The members are evaluated in order, so a refused login fails before an id is taken.
    const record = { ...this.#authorise(request), Id: await this.#nextId(), ProjectId: projectId };
    await this.#change(({ connections }) => ({ connections: [...connections, record] }));
  }

  async #edit(id: string, { Label, Description, Password }: RepositoryRecord): Promise<void> {
    // Fails for the cloud's shares, before any credentials are checked.
    const stored = await this.#findConnection(id);
    // The server and the user name come from the stored record. The password has to be given
    // again, because it was not stored. Id and ProjectId survive from the stored record, as
    // #authorise doesn't return them.
    const edited = { ...stored, ...this.#authorise({ ...stored, Label, Description, Password }) };
    await this.#change(({ connections }) => ({
      connections: connections.map((old) => (old.Id === id ? edited : old)),
    }));
  }

  async #disconnect(id: string): Promise<void> {
    await this.#findConnection(id);
    // Shortcuts into the repository go in the same update, so none is left leading nowhere.
    await this.#change(({ connections, shortcuts }) => ({
      connections: connections.filter(({ Id }) => Id !== id),
      shortcuts: shortcuts.filter(({ itemId }) => repositoryIdOf(itemId) !== id),
    }));
  }

  /** Has the server check the credentials, and returns the members that may be stored. */
  #authorise(request: RepositoryRecord): RepositoryRecord {
    const { Label, Description, Username, Password, UseOlvikUser = false } = request;
    // A connection that uses the signed-in user ignores the name and password. Any other needs a
    // valid login.
    const isAdmitted = UseOlvikUser ? this.#admitsSignedInUser(request) : this.#isValidLogin(Username, Password);
    if (!isAdmitted) throw new ServiceFailure(repositoryTexts.accessDenied, repositoryTexts.wrongCredentials);
    // Lists what is kept instead of copying the request, which still contains the password. The
    // user name is dropped when the signed-in user's account is used.
    return {
      ...describeOffer(request),
      Label,
      Description,
      UseOlvikUser,
      Username: UseOlvikUser ? undefined : Username,
    };
  }

  #admitsSignedInUser(record: RepositoryRecord): boolean {
    // Both are needed: the server must accept signed-in users, and somebody must be signed in.
    return findOnServer(record).trustsSignedInUser && this.cloud.session.user !== null;
  }

  #isValidLogin(username?: string, password?: string): boolean {
    const account = this.cloud.identity.authenticate(username, password);
    // A suspended account is refused even if its password is right.
    return account !== null && !account.isSuspended;
  }

  async #findConnection(id: string): Promise<Repository['record']> {
    const { record, type } = await this.find(id);
    // The shares are built from the catalog, so there is no stored record that could be edited or
    // deleted.
    if (type !== 'User') throw new ServiceFailure(repositoryTexts.notAllowed, repositoryTexts.cloudSharesAreFixed);
    return record;
  }

  async #addShortcut(
    targetId: string,
    texts: Pick<ShortcutRecord, 'Label' | 'Description' | 'Forms'>,
  ): Promise<ShortcutRecord> {
    // Resolving the target checks that it exists. If the target is itself a shortcut, the new one
    // stores the real path and doesn't depend on the other.
    const { id: itemId, repository } = await this.cloud.items.find(targetId);
    // Treated as type 'User' even when the target is on one of the cloud's shares, since
    // rootShortcut would otherwise disable editing and deleting.
    const root = rootShortcut({ ...repository, type: 'User' });
    // The order matters: the root supplies the defaults, and the members after it replace the
    // repository's texts, id and icon.
    const record: ShortcutRecord = {
      ...root,
      ...texts,
      Id: await this.#nextId(),
      IconType: 'UserShortcut',
      IsRoot: false,
    };
    await this.#change(({ shortcuts }) => ({ shortcuts: [...shortcuts, { record, itemId }] }));
    return record;
  }

  async #replaceShortcut(id: string, replace: (old: Added['shortcuts'][number]) => Added['shortcuts']): Promise<void> {
    // Without this check an unknown id would pass through the update unnoticed, with nothing
    // changed.
    if (!(await this.#findShortcut(id))) throw ServiceFailure.notFound('noShortcut');
    await this.#change(({ shortcuts }) => ({
      shortcuts: shortcuts.flatMap((old) => (old.record.Id === id ? replace(old) : old)),
    }));
  }

  async #findShortcut(id: string): Promise<Added['shortcuts'][number] | undefined> {
    return (await this.#read()).shortcuts.find(({ record }) => record.Id === id);
  }

  /** An id is never given out twice, because downloaded models and remembered folders keep referring to it. */
  async #nextId(): Promise<string> {
    let id = FIRST_ADDED_ID;
    // Reads and advances the counter in one update. The first call finds nothing stored, returns
    // "1000" and leaves 1001 for the next.
    await this.#counters.update('nextId', (next = FIRST_ADDED_ID) => {
      id = next;
      return next + 1;
    });
    return String(id);
  }

  async #read(): Promise<Added> {
    return (await this.#added.get(this.cloud.session.requireUser().id)) ?? NOTHING_ADDED;
  }

  #change(change: (added: Added) => Partial<Added>): Promise<void> {
    // The change names just the lists it replaces, so adding a connection leaves the shortcuts as
    // they were.
    return this.#added.update(this.cloud.session.requireUser().id, (added = NOTHING_ADDED) => ({
      ...added,
      ...change(added),
    }));
  }
}

/** An item's id is its repository's id and the names on the way to it, joined by "/". */
function repositoryIdOf(itemId: string): string {
  // "100/A/B" gives "100", and an id without a slash is returned whole.
  return itemId.split('/')[0];
}

function shareRecord(id: number, Label: string, Description: string): Repository['record'] {
  return {
    Id: String(id),
    Label,
    Description,
    ServerUrl: '',
    RemoteId: String(id),
    UseOlvikUser: true,
    IconType: 'VantrelWeftline',
  };
}

function rootShortcut({
  record: { Id, Label, Description, IconType = 'Repository' },
  type,
}: Repository): ShortcutRecord {
  // The app may edit or delete only what the user added, in line with the check in
  // #findConnection.
  const isFixed = type !== 'User';
  return {
    Id,
    Label,
    Description,
    Type: type,
    IconType,
    IsRoot: true,
    DisableDelete: isFixed,
    DisableEdit: isFixed,
    DisableImport: true,
    IsFormsCapable: false,
    Forms: [],
  };
}
