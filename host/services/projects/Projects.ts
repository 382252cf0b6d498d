/*
 * Answers the project chooser's requests: listing, searching, activating and marking projects, and
 * toggling their sections. The projects come from the fixed catalog, while what a user chose is
 * stored under that user's id. Reads go through #read, which falls back to FIRST_CHOICES, and
 * writes go through #change, which checks the user and the project before it updates the record.
 * Lists are kept as ids and turned into project records by describe as they are returned.
 */
import type { ProjectRecord } from '../../../src/larkspur/projects/records';
import type { Collection } from '../../storage/Storage';
import type { LocalCloud } from '../LocalCloud';
import { ServiceFailure } from '../ServiceFailure';
import { withMember } from '../withMember';
import { cloudProjects, sampleProject } from './catalog';

/** A search takes this long, as one on a server would. Until then it can be cancelled. */
const SEARCH_MILLISECONDS = 100;
const MOST_RECENTS = 10;

const allProjects = [...cloudProjects, sampleProject];

/** What one user has chosen. Projects are named by their cloud id. */
interface Choices {
  /**
   * These ids are looked up again with find at each read, so an id that left the catalog would
   * make the whole list fail.
   */
  active: string;
  favorites: string[];
  /** The most recent first. */
  recents: string[];
  /** The names of the sections that are toggled on, by project. */
  sections: Record<string, string[]>;
}

/** A new user has favourites, because the project chooser lists nothing else without a search. */
const FIRST_CHOICES: Choices = {
  active: sampleProject.$RemoteId,
  favorites: [cloudProjects[0], cloudProjects[1], sampleProject].map((project) => project.$RemoteId),
  recents: [],
  sections: {},
};

/** The projects of the local cloud, with each user's active project, favourites and recents. */
export class Projects {
  readonly #choices: Collection<Choices>;
  /**
   * Counts the cancel requests. A search compares the count before and after its wait, so one
   * cancel request ends the searches that are waiting at that moment.
   */
  #cancellations = 0;

  constructor(readonly cloud: LocalCloud) {
    this.#choices = cloud.host.storage.collection('projectChoices');
  }

  serve(): void {
    const { channel, session, host } = this.cloud;
    // Gives undefined for an unknown id, where find would throw.
    host.models.projectNameOf = (id) => allProjects.find(({ $RemoteId }) => $RemoteId === id)?.Name;
    channel.serve('QM.ProjectHandler.SyncProjects', () => void session.requireUser());
    channel.serve('QM.ProjectHandler.GetProjects', ({ SearchTerm }) => this.#search(SearchTerm));
    channel.serve('QM.ProjectHandler.CancelSearchProjects', () => void this.#cancellations++);
    channel.serve('QM.ProjectHandler.GetActiveProject', () => this.active());
    channel.serve('QM.ProjectHandler.SetActiveProject', ({ $RemoteId }) => this.#activate($RemoteId));
    channel.serve('QM.ProjectHandler.GetFavorites', () => this.#list(({ favorites }) => favorites));
    channel.serve('QM.ProjectHandler.FavoriteProject', ({ $RemoteId }) => this.#setFavorite($RemoteId, true));
    channel.serve('QM.ProjectHandler.UnfavoriteProject', ({ $RemoteId }) => this.#setFavorite($RemoteId, false));
    channel.serve('QM.ProjectHandler.GetRecents', () => this.#list(({ recents }) => recents));
    channel.serve('QM.ProjectHandler.AddRecent', ({ $RemoteId: id }) =>
      this.#change(id, (choices) => withRecent(choices, id)),
    );
    channel.serve('QM.ProjectHandler.GetFullProjectInfo', async ({ $RemoteId }) =>
      describe($RemoteId, await this.#read()),
    );
    channel.serve('QM.ProjectHandler.ToggleSection', ({ $RemoteId, SectionToggle }) =>
      this.#toggleSection($RemoteId, SectionToggle),
    );
    channel.serve('QM.ProjectHandler.GetSectionsToggleStatus', async ({ $RemoteId, SectionToggle }) => {
      // The lookup by find makes an unknown project fail instead of reporting its sections as off.
      // A section that was not toggled yet gives false.
      const toggled = (await this.#read()).sections[find($RemoteId).$RemoteId] ?? [];
      return Object.fromEntries(SectionToggle.map((name) => [name, toggled.includes(name)]));
    });
  }

  /** Without a signed-in user, this is the sample project. */
  async active(): Promise<ProjectRecord> {
    if (!this.cloud.session.user) return sampleProject;
    const choices = await this.#read();
    return describe(choices.active, choices);
  }

  async #activate(id: string): Promise<void> {
    // Without a user the sample project is active already, so there is nothing to store. Another
    // id goes on to #change, which requires a user.
    if (!this.cloud.session.user && id === sampleProject.$RemoteId) return;
    // Activating a project also makes it recent, in the same update, so the two can't get out of
    // step.
    await this.#change(id, (choices) => ({ ...withRecent(choices, id), active: id }));
  }

  async #search(term: string): Promise<ProjectRecord[]> {
    // Must be read before the wait; read afterwards, it would equal the current count and no
    // cancellation would be noticed.
    const cancellations = this.#cancellations;
    await this.cloud.wait(SEARCH_MILLISECONDS);
    if (cancellations !== this.#cancellations) throw ServiceFailure.cancelled();
    const wanted = term.toLowerCase();
    // Matches part of the name or number, ignoring case: "pl-1" finds PL-1040, PL-1185, PL-1302
    // and PL-1477. An empty term matches each project that has a name or number.
    const matches = allProjects.filter((project) =>
      [project.Name, project.Number].some((text) => text?.toLowerCase().includes(wanted)),
    );
    // The ids are already chosen, so the choices serve only to set the Favorite marks.
    return this.#list(() => matches.map((project) => project.$RemoteId));
  }

  #setFavorite(id: string, isFavorite: boolean): Promise<void> {
    return this.#change(id, ({ favorites }) => ({ favorites: withMember(favorites, id, isFavorite) }));
  }

  #toggleSection(id: string, name: string): Promise<void> {
    // The new state is derived inside the update, from the stored one, so toggling the same
    // section twice brings it back to where it was.
    return this.#change(id, ({ sections }) => {
      const toggled = sections[id] ?? [];
      return { sections: { ...sections, [id]: withMember(toggled, name, !toggled.includes(name)) } };
    });
  }

  async #list(pick: (choices: Choices) => string[]): Promise<ProjectRecord[]> {
    const choices = await this.#read();
    return pick(choices).map((id) => describe(id, choices));
  }

  async #read(): Promise<Choices> {
    // The defaults are not stored here. They become part of a user's record with the first change.
    return (await this.#choices.get(this.cloud.session.requireUser().id)) ?? FIRST_CHOICES;
  }

  /** Fails for a project that doesn't exist. */
  #change(id: string, change: (choices: Choices) => Partial<Choices>): Promise<void> {
    const user = this.cloud.session.requireUser();
    // Run for its failure alone: it keeps unknown ids out of the stored lists.
    find(id);
    // The change returns just the members it replaces, and the others are carried over from the
    // stored choices.
    return this.#choices.update(user.id, (choices = FIRST_CHOICES) => ({ ...choices, ...change(choices) }));
  }
}

function find(id: string): ProjectRecord {
  const project = allProjects.find(({ $RemoteId }) => $RemoteId === id);
  if (!project) throw ServiceFailure.notFound('noProject');
  return project;
}

function describe(id: string, { favorites }: Choices): ProjectRecord {
  // Builds a copy, because the catalog's records are shared by all users and one user's mark must
  // not show up for another.
  return { ...find(id), Favorite: favorites.includes(id) };
}

function withRecent({ recents }: Choices, id: string): Partial<Choices> {
  // Cutting from the front drops the oldest entries only as long as the list is held with the most
  // recent first.
  return { recents: withMember(recents, id, true).slice(0, MOST_RECENTS) };
}
