import { sprintf } from 'sprintf-js';
import type { RecordList } from '../model/RecordList';
import { chosenLengthUnit, readAppSettings } from '../settings/appSettings';
import { unitText } from '../units/lengthUnits';
import { explainRefusal, readTypedLength } from '../units/readTypedLength';
import { heightsOf, type Section, type SectionShape, withHeights } from './Section';
import type { Sections } from './Sections';
import type { SectionsHost } from './SectionsHost';
import { sectionTexts } from './strings';

/** As many as the scripts show. They would print a smaller negative number as "-0". */
const DECIMALS = 3;

const STATE = {
  id: 'SectionTools.SectionId',
  isNew: 'SectionTools.SectionCreate',
  isDeleted: 'SectionTools.SectionDelete',
};

type Changes = Partial<Pick<Section, 'name' | 'description' | 'shape'>>;

/** A section while the user edits it. Every finished change is saved at once, so that a reload loses nothing. */
export class SectionDraft {
  readonly #host: SectionsHost;
  readonly #sections: Sections;
  readonly #store: RecordList<Section>;
  readonly #model;
  #section: Section;
  #isStored: boolean;
  /** Another tab may have changed the rest of the stored section, which stays as it is there. */
  #unsaved: Changes = {};
  /** Whether the name has yet to be compared with those of the other sections. */
  #isNameNew: boolean;
  /** Resolves with whether the latest write succeeded. */
  #saved = Promise.resolve(true);

  constructor(host: SectionsHost, sections: Sections, section: Section, isNew: boolean) {
    this.#host = host;
    this.#sections = sections;
    this.#store = sections.store;
    this.#model = host.engine.requireModel();
    this.#section = section;
    this.#isStored = !isNew;
    this.#isNameNew = isNew;
    if (!isNew) return;
    // From now on it is a saved section, which the scripts delete by its id.
    host.stores.setState(STATE.id, section.guid);
    host.stores.setState(STATE.isNew, false);
    void this.save();
  }

  get section(): Section {
    return this.#section;
  }

  /** Whether the saved section has been deleted meanwhile, or belongs to a user who has left. */
  get isGone(): boolean {
    return this.#isStored && !this.#store.peek(this.#section.guid);
  }

  /** Shows the change, but does not save it. */
  reshape(changes: Partial<SectionShape>): void {
    this.#change({ shape: { ...this.#section.shape, ...changes } });
    this.show();
  }

  /** Cuts the views with the section as it is now. */
  show(): void {
    this.#sections.preview(this.#section);
    this.reportElevations();
  }

  relabel(changes: { name: string } | { description: string }): void {
    if ('name' in changes && changes.name !== this.#section.name) this.#isNameNew = true;
    this.#change(changes);
  }

  #change(changes: Changes): void {
    this.#section = { ...this.#section, ...changes };
    this.#unsaved = { ...this.#unsaved, ...changes };
  }

  /** Ignores an empty text, and throws if another one is no length. One face of a box pushes the other. */
  setElevation(face: 'top' | 'bottom' | 'plane', text: string): void {
    const height = readTypedLength(text, this.#unit()) - this.#model.facts.origin[2];
    const { shape } = this.#section;
    const { top, bottom } = heightsOf(this.#section);
    if (text.trim() === '') this.reportElevations();
    else if (Number.isNaN(height)) this.#refuseElevation(face, text);
    else if (face === 'top') this.reshape(withHeights(shape, height, Math.min(height, bottom)));
    else if (face === 'bottom') this.reshape(withHeights(shape, Math.max(height, top), height));
    else this.reshape({ centre: [shape.centre[0], shape.centre[1], height] });
  }

  #refuseElevation(face: 'top' | 'bottom' | 'plane', text: string): never {
    const title = sectionTexts[`${face}Elevation`];
    this.#host.bridge.send('Tessivane.Message.AlertDialog', { title, body: explainRefusal(text) });
    // The scripts ignore the first report after an edit. The second one replaces what was typed.
    this.reportElevations();
    this.reportElevations();
    throw new Error('The elevation is no length');
  }

  private reportElevations(): void {
    const { extent, facts } = this.#model;
    const unit = this.#unit();
    const elevationOf = (height: number) => Number(((height + facts.origin[2]) / unit.metres).toFixed(DECIMALS));
    const { top, bottom } = heightsOf(this.#section);
    this.#host.bridge.send('Tessivane.Message.SectionInfo', {
      MaxElevation: elevationOf(extent.max[2]),
      MinElevation: elevationOf(extent.min[2]),
      CurrentElevation: elevationOf(top),
      AlternateElevation: elevationOf(bottom),
      ElevationLabel: unitText(unit.symbol),
    });
  }

  /** Resolves with false after a failure, of which it has alerted the user. */
  save(): Promise<boolean> {
    const section = this.#section;
    const changes = this.#unsaved;
    this.#unsaved = {};
    const written: Promise<unknown> = this.#isStored
      ? this.#store.change(section.guid, (stored) => ({ ...stored, ...changes }))
      : this.#store.add(section);
    const noteSuccess = () => {
      this.#isStored = true;
      return true;
    };
    const alert = (error: Error) => {
      this.#unsaved = { ...changes, ...this.#unsaved };
      const body = sprintf(sectionTexts.couldNotBeSaved, this.#section.name, error.message);
      this.#host.bridge.send('Tessivane.Message.AlertDialog', { title: sectionTexts.sectionIsNotSaved, body });
      return false;
    };
    this.#saved = written.then(noteSuccess, alert);
    return this.#saved;
  }

  /** Makes the section the active one, unless the user has deleted it. */
  async finish(): Promise<void> {
    if (this.#model !== this.#host.engine.model) return;
    const isDeleted = this.isGone || this.#host.stores.abstractState[STATE.isDeleted] === true;
    this.#sections.show(isDeleted ? null : this.#section);
    this.#sections.preview(null);
    this.#sections.announceActive();
    if (!isDeleted && this.#isNameNew && (await this.#saved)) await this.#reportDuplicateName();
  }

  async #reportDuplicateName(): Promise<void> {
    const { guid, name } = this.#section;
    const sections = await this.#store.list();
    if (sections.some((other) => other.name === name && other.guid !== guid)) {
      this.#host.bridge.send('Tessivane.Message.DuplicateSectionName', { newSection: { guid, name } });
    }
  }

  #unit() {
    return chosenLengthUnit(readAppSettings(this.#host.stores), this.#model);
  }
}
