import type { SavedViewInfo } from '../../../src/app/views/messages';
import { pngPicture } from '../../platform/dataUrl';
import type { Files } from '../../platform/Files';
import type { Picture } from '../../platform/Picture';
import { ExportedFiles } from '../cache/ExportedFiles';
import type { ModelCache } from '../cache/ModelCache';
import type { DisplayHost } from '../display/DisplayHost';
import { clearElementDisplay, restoreDisplaySnapshot } from '../display/displaySnapshot';
import { setFrontClip } from '../display/frontClip';
import { createGuid } from '../model/ids';
import { RecordList } from '../model/RecordList';
import type { ViewCamera } from '../model/types';
import type { Section } from '../sections/Section';
import type { Sections } from '../sections/Sections';
import type { SectionsHost } from '../sections/SectionsHost';
import { depthOf } from '../view/camera';
import type { ModelView } from '../view/ModelView';
import { savedViewTexts } from './strings';
import { captureView, type UserView } from './UserView';

export type SavedViewsHost = DisplayHost &
  SectionsHost & {
    readonly files: Files;
    readonly sections: Sections;
    readonly models: Pick<ModelCache, 'viewPictures'>;
  };

const NO_CUTS: { frontClip: number; section: Section | null } = { frontClip: 0, section: null };

/** The views of the open model: those that came with it, and those that its users have saved. */
export class SavedViews {
  readonly #host: SavedViewsHost;
  readonly #thumbnails: ExportedFiles;
  #store: RecordList<UserView> | null = null;
  /** The names of the user's views at the last listing. */
  #listedNames: readonly string[] = [];
  /** Those of the view that was applied last. */
  #cuts = NO_CUTS;

  constructor(host: SavedViewsHost) {
    this.#host = host;
    this.#thumbnails = new ExportedFiles(host);
    host.engine.onOpen(() => () => {
      this.#store = null;
      this.#listedNames = [];
      this.#cuts = NO_CUTS;
    });
  }

  /** Throws if no model is open. */
  get #userViews(): RecordList<UserView> {
    this.#store ??= new RecordList(this.#host.models.records, 'view');
    return this.#store;
  }

  async list(): Promise<SavedViewInfo[]> {
    const { engine } = this.#host;
    const { model } = engine;
    if (!model) return [];
    const userViews = await this.#userViews.list();
    if (model !== engine.model) return this.list();
    this.#listedNames = userViews.map(({ name }) => name);
    const pictures = this.#host.models.viewPictures();
    const packaged = model.savedViews.map(({ id, name }, i) => ({
      ...this.#describe(
        id,
        name,
        id,
        pictures.then((all) => pngPicture(all[i])),
      ),
      userView: false,
      isMine: false,
      isShared: false,
    }));
    const saved = userViews.map((view) => {
      const { guid, name, revision, thumbnail, isShared } = view;
      const isMine = this.#userViews.isMine(view);
      return { ...this.#describe(guid, name, `${guid}-${revision}`, thumbnail), userView: isMine, isMine, isShared };
    });
    return [...packaged, ...saved];
  }

  /** Throws if there is no such view. A view that came with the model shows all its elements as they are, uncut. */
  apply(id: string, view: ModelView, cameraOnly: boolean): void {
    const packaged = view.scene.model.savedViews.find((candidate) => candidate.id === id);
    const saved = packaged ? undefined : this.#userViews.peek(id);
    const found = packaged ?? (saved && { ...saved, ...saved.display });
    if (!found) throw new Error(savedViewTexts.noSuchView);
    if (cameraOnly) {
      view.update({ camera: view.cameraFor(found) });
      if (packaged) view.keepClearOfButtons();
      return;
    }
    view.apply(found);
    this.#cuts = saved ? { frontClip: frontClipFrom(view.camera, saved), section: saved.section } : NO_CUTS;
    if (saved) {
      view.update({ style: saved.style });
      restoreDisplaySnapshot(this.#host, view, { ...saved.display, frontClip: this.#cuts.frontClip });
    } else {
      clearElementDisplay(view);
      view.keepClearOfButtons();
    }
    this.#host.sections.restore(this.#cuts.section);
  }

  /** Brings back the front clip and the section of the view that was applied last, and tells the scripts. */
  restoreCuts(): void {
    const { bridge, sections, viewing } = this.#host;
    const { frontClip, section } = this.#cuts;
    const view = viewing.viewports.activeView;
    if (!view) return;
    sections.restore(section);
    setFrontClip(this.#host, view, frontClip);
    if (frontClip > 0) bridge.send('Tessivane.Message.DidOpenView', {});
  }

  /** Saves the active view: as a new one, or in place of the user's view with this id. */
  async save(name: string, guid?: string): Promise<void> {
    const { bridge, viewing, sections } = this.#host;
    const store = this.#userViews;
    // Another user may sign in before the picture is ready.
    const userId = store.records.currentUserId();
    const view = viewing.viewports.requireView();
    const capture = await bridge.clock.waitFor(captureView(view, sections.current));
    const added = { ...capture, guid: createGuid(), name, isShared: false, revision: 1 };
    if (guid === undefined) await store.add(added, userId);
    else await store.change(guid, (former) => ({ ...former, ...capture, name, revision: former.revision + 1 }));
    // Nor does that user see its name.
    if (!store.peek(guid ?? added.guid)) return;
    view.update({ name });
    viewing.viewports.activeViewChanged.emit();
  }

  async delete(guid: string): Promise<void> {
    const { engine } = this.#host;
    if (engine.requireModel().savedViews.some(({ id }) => id === guid))
      throw new Error(savedViewTexts.itBelongsToTheModel);
    const store = this.#userViews;
    const view = await store.find(guid);
    await store.delete(guid);
    if (view) this.#dropName(view.name);
  }

  /** What shows a view that has left the list, as after its deletion in another tab, loses its name too. */
  async dropLostNames(): Promise<void> {
    const former = this.#listedNames;
    const { savedViews } = this.#host.engine.requireModel();
    const names = new Set([...savedViews, ...(await this.#userViews.list())].map(({ name }) => name));
    for (const name of former) if (!names.has(name)) this.#dropName(name);
  }

  async setShared(guid: string, isShared: boolean): Promise<void> {
    if (this.#host.engine.source?.isSample) throw new Error(savedViewTexts.samplesCannotBeShared);
    await this.#userViews.change(guid, (former) => ({ ...former, isShared }));
  }

  /** What shows a deleted view stays as it is, and takes the name of the whole model. */
  #dropName(name: string): void {
    const { viewports } = this.#host.viewing;
    const views = viewports.all.flatMap(({ view }) => (view?.state.name === name ? view : []));
    for (const view of views) view.update({ name: view.scene.model.facts.name });
    if (views.length > 0) viewports.activeViewChanged.emit();
  }

  #describe(id: string, name: string, fileName: string, thumbnail?: Picture | Promise<Picture>) {
    const thumbnailFileName = thumbnail ? `file://${this.#thumbnails.put(`views/${fileName}.png`, thumbnail)}` : '';
    return { id, guid: id, name, thumbnailFileName };
  }
}

/** The clip stays at its place in the model when the camera has stepped back to fit a narrower viewport. */
function frontClipFrom(camera: ViewCamera, saved: UserView): number {
  const { frontClip } = saved.display;
  return frontClip > 0 ? frontClip + depthOf(camera, saved.camera.eye) : 0;
}
