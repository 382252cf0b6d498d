/*
 * Takes a comparison from the press of a button to its end: the user picks another version, which
 * is opened, dated or asked about, compared in slices, and then painted with a summary of the
 * counts. The comparison being shown is held in one field, from which painting, filters, messages
 * about ghosts and the end all work. Since the model may close during a wait, the steps check that
 * the same one is still open before they go on. The other version stays open while its ghosts are
 * shown, and is closed if the work stops before that.
 */
import { sprintf } from 'sprintf-js';
import type { Bridge } from '../../bridge/Bridge';
import { SLICE_MS } from '../../bridge/Clock';
import { formatCount, withDecimalSign } from '../../language/formats';
import type { Dialogs } from '../../platform/dialogs';
import type { Stores } from '../../platform/Stores';
import type { ModelCache } from '../cache/ModelCache';
import type { ModelFile } from '../cache/ModelLibrary';
import type { Engine } from '../Engine';
import type { OpenModel } from '../model/OpenModel';
import type { Point } from '../model/types';
import type { Scene } from '../scene/Scene';
import { Priority } from '../status/MessageLog';
import type { Status } from '../status/Status';
import { formatLength } from '../units/formatLength';
import type { Viewing } from '../Viewing';
import { Comparison } from './Comparison';
import { compareVersions, type Differences } from './compareVersions';
import { comparisonTexts } from './strings';
import {
  describeVersion,
  isDated,
  nameOther,
  nameVersions,
  openVersion,
  otherVersionsOf,
  type Version,
} from './versions';

/** Keys of the abstract UI state, by which the tool's button shows. */
export const ComparisonState = {
  IsToolAdded: 'PyxComparer.State.IsToolAdded',
  IsActive: 'PyxComparer.State.IsActive',
} as const;

const TITLE = comparisonTexts.compareVersions;
const NO_OTHER_VERSION = comparisonTexts.noOtherVersion;

type Versions = [older: Version, newer: Version];

/** The parts of the host that the comparison works with. */
interface ComparisonHost {
  readonly bridge: Bridge;
  readonly dialogs: Dialogs;
  readonly engine: Engine;
  readonly models: ModelCache;
  readonly status: Status;
  readonly stores: Stores;
  readonly viewing: Viewing;
}

/** Asks for another version of the open model, and shows the differences until it is started again or the model closes. */
export class ComparisonTool {
  /**
   * Owns the other version's model, which #end closes. Null means that no comparison is shown.
   */
  #comparison: Comparison | null = null;
  /**
   * True from the first wait until the comparison is shown or given up, so that a second press
   * opens no second dialog.
   */
  #isBusy = false;

  static register(host: ComparisonHost): void {
    new ComparisonTool(host).#serve();
  }

  private constructor(readonly host: ComparisonHost) {}

  #serve(): void {
    const { bridge, engine, stores, viewing } = this.host;
    viewing.tools.register('TessivaneTools', 'Compare', () => ({ run: () => this.#toggle() }));
    engine.onOpen(() => () => this.#end());
    viewing.selectionChanged.subscribe((scene) => this.#explainGhost(scene));
    bridge.onWork('PyxComparer.Message.AddToolToFrontStage', () => stores.setState(ComparisonState.IsToolAdded, true));
    // The paint is built from the looks at the moment it is read, so a changed filter shows only
    // after painting again. Without a comparison this just sets null.
    bridge.onWork('PyxComparer.Message.SetComparisonFilter', (filter) => {
      this.#comparison?.setFilter(filter);
      this.#paint();
    });
  }

  #toggle(): void {
    if (this.#comparison) this.#end();
    else if (!this.#isBusy) void this.#chooseAndCompare(this.host.engine.requireModel());
  }

  async #chooseAndCompare(open: OpenModel): Promise<void> {
    const { bridge, dialogs, engine, models } = this.host;
    this.#isBusy = true;
    try {
      const own = await bridge.clock.waitFor(openVersion(models, open, engine.requireSrcPath()));
      const files = await this.#whileLoading(() => bridge.clock.waitFor(otherVersionsOf(models, open, own)));
      if (files.length === 0) throw new Error(NO_OTHER_VERSION);
      const message = sprintf(comparisonTexts.chooseOtherVersion, own.name);
      // A cancelled dialog gives a negative index, which finds no file, so nothing further
      // happens.
      const file = files[await dialogs.choose(TITLE, message, files.map(describeVersion))];
      // The await keeps #isBusy set during the comparison and brings its errors to the catch
      // below.
      if (file && engine.model === open) await this.#compareWith(file, open, own);
    } catch (error) {
      if (engine.model === open) dialogs.notify(TITLE, (error as Error).message);
    } finally {
      this.#isBusy = false;
    }
  }

  /** Closes the other version again unless the comparison has started. */
  async #compareWith(file: ModelFile, open: OpenModel, own: Version): Promise<void> {
    const { bridge, engine, models } = this.host;
    const other = await this.#whileLoading(async () => {
      await bridge.clock.waitFor(models.prepare(file.srcPath));
      return bridge.clock.waitFor<OpenModel>(models.read(file.srcPath));
    });
    try {
      const areDated = isDated(open) && isDated(other);
      // Becomes false if the model has closed and null if the user gives no answer. Both skip the
      // comparison and lead to closing the other version.
      const versions = engine.model === open && (await this.#sort(own, file, areDated));
      if (versions && engine.model === open) await this.#whileLoading(() => this.#compare(open, other, file, versions));
    } finally {
      // Once #start has stored the comparison, the other version belongs to it and #end closes it.
      // After a cancelled question, an error or a closed model, this is where it gets closed.
      if (this.#comparison?.other !== other) other.close();
    }
  }

  /** Returns the older version first. Only the user can tell which that is without a date, or if both have the same. */
  async #sort(own: Version, other: Version, areDated: boolean): Promise<Versions | null> {
    if (areDated && own.creationDate !== other.creationDate)
      return own.creationDate < other.creationDate ? [own, other] : [other, own];
    const message = areDated ? comparisonTexts.whichIsOlder : comparisonTexts.whichIsOlderWithoutDate;
    const choices = [
      { text: own.name, detail: comparisonTexts.openModel },
      { text: other.name, detail: comparisonTexts.otherVersion },
    ];
    const older = await this.host.dialogs.choose(TITLE, message, choices);
    if (older < 0) return null;
    return older === 0 ? [own, other] : [other, own];
  }

  async #compare(open: OpenModel, other: OpenModel, { srcPath }: ModelFile, versions: Versions): Promise<void> {
    const differences = await this.#findDifferences(open, other);
    // If the picked file is the older entry, the open model must be the newer one.
    const isOpenNewer = versions[0].srcPath === srcPath;
    const otherName = isOpenNewer ? nameOther(versions[0], versions[1]) : nameOther(versions[1], versions[0]);
    this.#start(new Comparison(open, other, differences, otherName, isOpenNewer), versions);
    // With a turn, the shift is left untold.
    if (differences.turn) this.#reportTurn(differences.turn);
    else if (differences.shift) this.#reportShift(differences.shift, isOpenNewer);
  }

  /** The shift leads from the open version to the other one. */
  #reportShift(shift: Point, isOpenNewer: boolean): void {
    const { status, viewing } = this.host;
    const { lengthUnit } = viewing.requireScene();
    // The message gives the way from the older to the newer version. With the newer one open the
    // shift runs backwards, so 5 is told as -5.
    const distances = shift.map((distance) => formatLength(isOpenNewer ? -distance : distance, lengthUnit));
    status.messages.tell(sprintf(comparisonTexts.modelHasMoved, ...distances));
  }

  #reportTurn(turn: number): void {
    // Four significant digits without trailing zeros: a quarter turn gives 90.00 and is told as
    // 90, a turn of 2 radians as 114.6. The direction is dropped.
    const degrees = Math.abs((turn * 180) / Math.PI).toPrecision(4);
    const text = sprintf(comparisonTexts.modelHasTurned, withDecimalSign(String(Number(degrees))));
    this.host.status.messages.tell(text);
  }

  async #whileLoading<Result>(work: () => Promise<Result>): Promise<Result> {
    const { bridge } = this.host;
    bridge.send('PyxComparer.Message.Loading', {});
    try {
      return await work();
    } finally {
      // Sent after a failure too, so that the Loading message before it always gets its
      // counterpart.
      bridge.send('PyxComparer.Message.DoneLoading', {});
    }
  }

  /** Works in slices, so that the page stays alive. Throws if the model closes meanwhile. */
  async #findDifferences(open: OpenModel, other: OpenModel): Promise<Differences> {
    const { bridge, engine } = this.host;
    const steps = compareVersions(open, other);
    while (engine.model === open) {
      const sliceEnd = performance.now() + SLICE_MS;
      // At least one step runs in each slice, so the work advances even if a single step takes
      // longer than the slice.
      do {
        const step = steps.next();
        if (step.done) return step.value;
      } while (performance.now() < sliceEnd);
      // Gives way to other work, during which the model may close. The loop condition looks at
      // that before the next step.
      await bridge.clock.nextTurn();
    }
    throw new Error(comparisonTexts.modelWasClosed);
  }

  #start(comparison: Comparison, versions: Versions): void {
    this.#comparison = comparison;
    this.host.stores.setState(ComparisonState.IsActive, true);
    this.#paint();
    this.host.bridge.send('PyxComparer.Message.StartComparison', {});
    const { added, deleted, modified, unchanged } = comparison.counts;
    const counts = Object.entries({ added, deleted, modified, unchanged }).map(([kind, count]) =>
      sprintf(comparisonTexts[kind as keyof typeof comparison.counts], formatCount(count)),
    );
    const summary = sprintf(comparisonTexts.summary, ...nameVersions(versions), counts.join(', '));
    this.host.status.messages.addPlain(Priority.Information, summary);
  }

  /** An issue belongs to an element of the open model, which the user cannot tell from what only the other version has. */
  #explainGhost({ paints, selection }: Scene): void {
    const comparison = this.#comparison;
    const ghost = comparison && paints.ghosts?.elements[selection.ghost ?? -1];
    // A ghost with a twin is the other shape of an element that the open model has too, so it
    // needs no explanation.
    if (!ghost || ghost.twin >= 0) return;
    const label = comparison.other.labels[ghost.element];
    this.host.status.messages.tell(sprintf(comparisonTexts.noIssuesOnOther, label, comparison.otherName));
  }

  #end(): void {
    const comparison = this.#comparison;
    if (!comparison) return;
    const selection = this.host.viewing.scene?.selection;
    // The ghosts vanish with the painting below, so a selected one is let go first.
    if (selection?.ghost != null) selection.clear();
    // Cleared before painting, so that the paint becomes null and the other model is no longer
    // shown when it is closed.
    this.#comparison = null;
    this.#paint();
    comparison.other.close();
    this.host.stores.setState(ComparisonState.IsActive, false);
    this.host.bridge.send('PyxComparer.Message.ComparisonDone', {});
  }

  #paint(): void {
    this.host.viewing.scene?.paints.set('comparison', this.#comparison?.paint ?? null);
  }
}
