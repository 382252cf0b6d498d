import { RecordList } from '../model/RecordList';
import type { RefreshReason } from '../model/UserRecords';
import type { ModelView } from '../view/ModelView';
import { shapeFacing } from './placement';
import { planesOf, type Section, SectionKind } from './Section';
import type { SectionsHost } from './SectionsHost';
import { sectionTexts } from './strings';

/** The saved sections of the open model, and the one that cuts its views. */
export class Sections {
  readonly #host: SectionsHost;
  readonly #knownViews = new WeakSet<ModelView>();
  #store: RecordList<Section> | null = null;
  /** The ids in the list that the scripts have. */
  #listedIds: ReadonlySet<string> = new Set();
  #active: Section | null = null;
  #preview: Section | null = null;

  constructor(host: SectionsHost) {
    this.#host = host;
    host.engine.onOpen(() => () => {
      this.#store = null;
      this.#listedIds = new Set();
      this.#active = null;
      this.#preview = null;
    });
    host.viewing.viewports.activeViewChanged.subscribe(() => this.#adoptNewViews());
  }

  /** Throws if no model is open. */
  get store(): RecordList<Section> {
    this.#store ??= new RecordList(this.#host.models.records, 'section');
    return this.#store;
  }

  /** The section that cuts the views now, as plain data that `restore` takes. */
  get current(): Section | null {
    return this.#preview ?? this.#active;
  }

  /**
   * Cuts the views with a section or with none, and tells the scripts. The section need not be saved any more, nor have
   * the shape that is saved. Does nothing while the user edits a section.
   */
  restore(section: Section | null): void {
    if (this.#preview || (!section && !this.#active)) return;
    this.show(section);
    this.announceActive();
  }

  /** Like `restore`, for a change that the scripts know of. */
  show(section: Section | null): void {
    this.#active = section;
    this.#cut();
  }

  /** Turns the active section to what the user sees. The saved section stays as it is. */
  alignWith(view: ModelView): void {
    const section = this.#active;
    if (!section || section.type === SectionKind.Box) throw new Error(sectionTexts.noPlaneCutsTheView);
    this.show({ ...section, shape: shapeFacing(view, section) });
  }

  /** The section that is being edited cuts the views in place of the active one. */
  preview(section: Section | null): void {
    this.#preview = section;
    this.#cut();
  }

  /** Returns a saved section. The active one has the shape in which the user sees it. */
  async find(guid: string): Promise<Section> {
    const saved = await this.store.find(guid);
    if (!saved) throw new Error(sectionTexts.itNoLongerExists);
    return this.#active?.guid === guid ? { ...saved, shape: this.#active.shape } : saved;
  }

  async delete(guid: string): Promise<void> {
    await this.store.delete(guid);
    if (this.#active?.guid === guid) this.restore(null);
  }

  async toggleShared(guid: string): Promise<void> {
    if (this.#host.engine.source?.isSample) throw new Error(sectionTexts.samplesCannotBeShared);
    await this.store.change(guid, (section) => ({ ...section, isShared: !section.isShared }));
  }

  async announceList(): Promise<void> {
    const { bridge, engine } = this.#host;
    const { model } = engine;
    const sections = model ? await this.store.list() : [];
    if (model !== engine.model) return;
    const data = sections.map((section) => {
      const { shape, creatorId, ...record } = section;
      return { ...record, isMine: this.store.isMine(section) };
    });
    bridge.send('Sections.Message.SectionsUpdated', { data, sample: engine.source?.isSample ?? false });
    this.#noteListed(new Set(sections.map(({ guid }) => guid)));
  }

  /** Announces a list that was changed from outside. */
  async follow(reason: RefreshReason): Promise<void> {
    const active = this.#active;
    await this.announceList();
    if (active && !this.#active && reason === 'otherTab') this.#host.news.takenAway.emit(active.name);
  }

  announceActive(): void {
    const { bridge } = this.#host;
    if (!this.#active) {
      bridge.send('Tessivane.Message.ClearActiveSection', {});
      return;
    }
    bridge.send('Tessivane.Message.Clip.Save', { guid: this.#active.guid });
    // The widget shows the button only when it shows the section's row, and it may be closed.
    bridge.send('Section.Messages.ShowActiveSectionButton', this.#active);
  }

  /** A section that has left the list, as after its deletion in another tab, no longer cuts the views. */
  #noteListed(ids: ReadonlySet<string>): void {
    const active = this.#active?.guid ?? '';
    const hasLeft = this.#listedIds.has(active) && !ids.has(active);
    this.#listedIds = ids;
    if (hasLeft) this.restore(null);
  }

  #views(): ModelView[] {
    return this.#host.viewing.viewports.all.flatMap(({ view }) => view ?? []);
  }

  #cut(): void {
    const clipVolume = this.current ? planesOf(this.current) : [];
    for (const view of this.#views()) view.update({ clipVolume });
  }

  /** A view that opens anew may come with a new sections widget, which knows nothing of the active section. */
  #adoptNewViews(): void {
    const fresh = this.#views().filter((view) => !this.#knownViews.has(view));
    if (fresh.length === 0) return;
    for (const view of fresh) this.#knownViews.add(view);
    if (!this.current && fresh.every(({ state }) => state.clipVolume.length === 0)) return;
    this.#cut();
    if (this.#active && !this.#preview) this.announceActive();
  }
}
