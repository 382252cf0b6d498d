/*
 * Edits a relationship path as a root class followed by a list of steps, each a relationship and
 * the class at its other end. `EditValue` parses the stored path, asks the host what each step
 * could have been, rebuilds the groups and shows the dialog. After that, each choice cuts off the
 * steps that depended on the old one and, once a class is known, asks for the relationships that
 * lead on from it. `relationshipGroups` is the state that the rows show and change, and Apply
 * turns it back into text.
 */
import type { TessivaneDialog } from '../../../../app/kit/dialogs/TessivaneDialog';
import { LatestRequest } from '../../../../pyxclientfx/core/lifetime/LatestRequest';
import { Promise } from '../../../../pyxclientfx/core/Promise';
import { ListView } from '../../../../pyxclientfx/lists/ListView';
import { LayoutScheme } from '../../../../pyxclientfx/theming/LayoutScheme';
import type { ContainerView } from '../../../../pyxclientfx/views/ContainerView';
import { createPlainRow } from '../../../../yarrowui/inputs/filterOptionRows';
import { l10n } from '../../../core/l10n';
import { UiTheme } from '../../../core/UiTheme';
import { Utilities } from '../../../core/Utilities';
import { cascadeOver, keepFitting } from '../../../kit/dialogs/dialogPlacement';
import type { PossibleRelationship, RelationshipEndClass } from '../../messages';
import { RuleUiHelper } from '../../RuleUiHelper';
import type { SetNewValue, SingleValue } from '../../values';
import { classesOf, classOptions, type Labelled } from '../labels';
import { OptionSelector } from '../OptionSelector';
import { createApplyButton, createPickerContent, createPickerDialog } from '../pickerDialog';
import { RelationshipRow, type StepSelectors } from './RelationshipRow';
import {
  type ClassName,
  endClassName,
  isChain,
  isSameClass,
  parsePath,
  pathText,
  type RelationshipGroup,
  rebuildGroups,
  type StoredStep,
} from './relationshipGroups';

const WIDTH = 800;
const HEIGHT = 400;
const ROOT_SELECTOR_WIDTH = 400;
const DARK = { background: 0x4b4b4bff, text: 0xe1e1e1ff };

type RootOption = ClassName & Labelled;

/** Builds a path from a root class, step by step. The host says which relationships lead on from each class. */
export class RelationshipPathPicker implements StepSelectors {
  /**
   * In path order, so the row at index 0 is the step that starts at the root class. The last one
   * may be an empty step that waits for a choice.
   */
  private relationshipGroups: RelationshipGroup[] = [];
  /**
   * Must be initialized before the root selector, which adds itself to this view, and before
   * `m_nextStep`, which uses its lifetime.
   */
  private readonly m_content = createPickerContent(WIDTH, HEIGHT);
  private readonly m_rootSelector = this.CreateRootClassSelector();
  private readonly m_list = new ListView();
  private readonly m_dialog: TessivaneDialog;
  /** Asks for the step after the last. It is cancelled when the choice that asked changes. */
  private readonly m_nextStep = new LatestRequest(this.m_content.Lifetime);
  private m_root?: RootOption;
  private m_setNewValue?: SetNewValue<SingleValue<string>>;

  /** The dialog is not shown before `EditValue` has loaded the path. */
  constructor(private readonly m_parentView: ContainerView) {
    this._AddList();
    const apply = createApplyButton(() => this._OnApply());
    const title = l10n.TEXT_ClashRuleRelatedPropertiesExpression;
    // The parent view owns the dialog, so the dialog does not outlive it.
    this.m_dialog = m_parentView.Lifetime.Own(createPickerDialog(title, this.m_content, apply));
  }

  EditValue(oldPath: SingleValue<string>, setNewValue?: SetNewValue<SingleValue<string>>): void {
    // Called only from `_OnApply`, so closing the dialog in another way reports nothing.
    this.m_setNewValue = setNewValue;
    this.InitRelationshipPath(oldPath.value);
  }

  private PresentDialog(): void {
    cascadeOver(this.m_dialog, this.m_parentView);
  }

  /** There are none while the model's classes are not loaded. */
  public GetFormattedClasses(): RootOption[] {
    const data = RuleUiHelper.relatedItemsDisplayCache;
    const classes = data ? classesOf(data.ClassKeys, data.ClassInfoMap) : [];
    return classOptions(classes, ({ Name, SchemaName }) => ({ className: Name, schemaName: SchemaName }));
  }

  /** Appends the given step, or else an empty one that offers these relationships. */
  private AddRelationship(relationships: PossibleRelationship[], prepopulatedRelationship?: RelationshipGroup): void {
    this.relationshipGroups.push(prepopulatedRelationship ?? { RelationshipPosibilties: relationships });
  }

  Refresh(): void {
    this.UpdateItemList();
    this.m_list.Update();
  }

  private UpdateItemList(): void {
    this.m_list.SetItemCount(this.relationshipGroups.length);
  }

  public IsValidRelationshipPath(): boolean {
    return this.m_root !== undefined && isChain(this.relationshipGroups);
  }

  public ConstructRelationshipPath(): string {
    return this.m_root ? pathText(this.m_root, this.relationshipGroups) : '';
  }

  // The user's choices. A new choice removes the steps after it; a cleared choice of a step leaves them.

  private OnRootClassOptionSelected(index: number): void {
    // An index outside the options, such as -1, gives undefined and so clears the root.
    const root: RootOption | undefined = this.m_rootSelector.options[index];
    // Choosing the same class again keeps the steps built so far.
    if (root === this.m_root) return;
    this.m_root = root;
    this._KeepSteps(0);
    // Only the root reports a dead end, since no path can start there. After a later step it just
    // means that the path ends.
    if (root) this._OfferNextStep(root, () => Utilities.ShowError(l10n.ALERT_ClashRuleInvalidRelationshipPathClass));
  }

  private OnRelationshipClassOptionSelected(row: RelationshipRow, index: number): void {
    const { group } = row;
    const relationship = group?.RelationshipPosibilties[index];
    // Undefined equals undefined here, so clearing an empty choice does nothing.
    if (!group || relationship === group.RelationshipClass) return;
    group.RelationshipClass = relationship;
    if (relationship) {
      // The end class was one of those that the former relationship offers, so it cannot stay.
      group.EndClass = undefined;
      // With four steps, a change in the one at index 1 keeps two and removes those at 2 and 3.
      this._KeepSteps(this.relationshipGroups.indexOf(group) + 1);
    }
    row.ShowEndClasses();
  }

  private OnEndClassOptionSelected({ group }: RelationshipRow, index: number): void {
    const endClass = group?.RelationshipClass?.otherEndClasses[index];
    if (!group || endClass === group.EndClass) return;
    group.EndClass = endClass;
    if (endClass) {
      this._KeepSteps(this.relationshipGroups.indexOf(group) + 1);
      // Must follow `_KeepSteps`, which would otherwise cancel this new request.
      this._OfferNextStep(endClassName(endClass));
    } else if (group === this.relationshipGroups.at(-1)) {
      // The pending reply would add a step after a class that is no longer chosen. For an earlier
      // step the request goes on, because it belongs to the last one.
      this.m_nextStep.Cancel();
    }
  }

  // Loading a stored path

  /** Shows the dialog with as much of the path as the host still offers. */
  private InitRelationshipPath(path: string | null | undefined): void {
    const { root, steps } = parsePath(path);
    const options = this.GetFormattedClasses();
    const index = options.findIndex((option) => isSameClass(option, root));
    // If the stored root is not among the options, the index is -1 and the root becomes undefined.
    // The dialog then opens without the stored steps.
    this.m_root = options[index];
    this.m_rootSelector.Offer(options, index);
    if (!this.m_root || steps.length === 0) {
      this.PresentDialog();
      return;
    }
    // Each stored step names its start class, so all requests can go out together, and the replies
    // come back in the order of the steps. A failed request counts as an empty offer; without the
    // catch, one failure would reject them all.
    const offers = Promise.All(steps.map(({ start }) => askRelationships(start).Catch(() => [])));
    this.m_nextStep.Track(offers).Then((replies) => this.FinishRelationshipPathInit(steps, replies));
  }

  private FinishRelationshipPathInit(steps: StoredStep[], offers: PossibleRelationship[][]): void {
    this.InitRelationshipGroups(steps, offers);
    this.PresentDialog();
    this.Refresh();
    // A last step without an end class has nothing to lead on from, so the user must complete it
    // first.
    const leaf = this.relationshipGroups.at(-1)?.EndClass;
    if (leaf) this._OfferNextStep(endClassName(leaf));
  }

  private InitRelationshipGroups(steps: StoredStep[], offers: PossibleRelationship[][]): void {
    this.relationshipGroups = rebuildGroups(steps, offers);
  }

  // The views

  private CreateRootClassSelector(): OptionSelector<RootOption> {
    const margin = LayoutScheme.Current.MediumMargin;
    const selector = new OptionSelector<RootOption>({
      placeholder: l10n.TEXT_ClashRuleRelationshipPathRootClassPicker,
      isHighlightedWhileEmpty: true,
      onChosen: (index) => this.OnRootClassOptionSelected(index),
    });
    // For a margin of 10, content 300 wide gives a selector of 280, while content 800 wide gives
    // the maximum of 400.
    keepFitting(selector, () =>
      selector.SetWidth(Math.min(ROOT_SELECTOR_WIDTH, this.m_content.GetWidth() - 2 * margin)),
    );
    selector.TopEdgeMidpoint().Align(this.m_content.TopEdgeMidpoint(), margin);
    this.m_content.AddView(selector);
    return selector;
  }

  CreateItemView(): RelationshipRow {
    return this.CreateRelationshipItemView();
  }

  private CreateRelationshipItemView(): RelationshipRow {
    const row = new RelationshipRow(this);
    keepFitting(row, () => row.Arrange(this.m_content.GetWidth()));
    return row;
  }

  CreateRelationshipClassSelector(row: RelationshipRow): OptionSelector<PossibleRelationship> {
    const selector = new OptionSelector<PossibleRelationship>({
      placeholder: l10n.TEXT_ClashRuleRelationshipPathFirstRelationshipClassPicker,
      // The handler gets the row and not its group, because the list can configure a row for
      // another step later. The group is looked up when the user chooses.
      onChosen: (index) => this.OnRelationshipClassOptionSelected(row, index),
    });
    selector.SetBackgroundColor(DARK.background);
    selector.m_arrowImageView?.SetIconColor(DARK.text);
    selector.m_textInput.Configure({ background: DARK.background, text: { color: DARK.text } });
    // The options get the same dark colours as the closed selector.
    selector.OnCreateOptionView = createDarkRow;
    return selector;
  }

  CreateEndClassSelector(row: RelationshipRow): OptionSelector<RelationshipEndClass> {
    return new OptionSelector({
      placeholder: l10n.TEXT_ClashRuleRelationshipPathEndClassPicker,
      isHighlightedWhileEmpty: true,
      onChosen: (index) => this.OnEndClassOptionSelected(row, index),
    });
  }

  ConfigureItemView(row: RelationshipRow, index: number): void {
    const group = this.relationshipGroups[index];
    // The groups may have become fewer since the row was requested, and then there is nothing to
    // show.
    if (group) row.ShowGroup(group, index === 0);
  }

  private _AddList(): void {
    const list = this.m_list;
    list.CreateItemView = () => this.CreateItemView();
    list.ConfigureItemView = (row: RelationshipRow, index) => this.ConfigureItemView(row, index);
    list.FitInView(this.m_content);
    list.AlignTopToBottom(this.m_rootSelector);
    // The row height depends on the width of the content, so both are brought up to date whenever
    // the layout changes.
    keepFitting(list, () => {
      list.SetRowHeight(RelationshipRow.HeightFor(this.m_content.GetWidth()));
      this.Refresh();
    });
  }

  private _KeepSteps(count: number): void {
    // Cancels even if no step is removed, since a reply to the old choice may still be on its way.
    this.m_nextStep.Cancel();
    // `splice` removes the steps from this position on and returns them, so the list is refreshed
    // only if some were removed. A count of 0 removes all.
    if (this.relationshipGroups.splice(count).length > 0) this.Refresh();
  }

  /** Adds an empty step if any relationship leads on. A failed request adds nothing. */
  private _OfferNextStep(start: ClassName, onDeadEnd?: () => void): void {
    const offer = (relationships: PossibleRelationship[]) => {
      if (relationships.length === 0) return onDeadEnd?.();
      this.AddRelationship(relationships);
      this.Refresh();
    };
    // A failure is swallowed without calling `onDeadEnd`, because it does not show that no
    // relationship exists.
    this.m_nextStep.Track(askRelationships(start)).Then(offer, () => {});
  }

  private _OnApply(): void {
    // An incomplete path leaves the dialog open, with the steps as they are.
    if (!this.IsValidRelationshipPath()) {
      Utilities.ShowError(l10n.ALERT_ClashRuleInvalidRelationshipPath);
      return;
    }
    const value = this.ConstructRelationshipPath();
    this.m_dialog.Dismiss();
    this.m_setNewValue?.({ value });
  }
}

function askRelationships({ className, schemaName }: ClassName): Promise<PossibleRelationship[]> {
  // A root option also carries a label, so only the two names are copied into the request.
  const request = { className, schemaName };
  // A reply without relationships becomes an empty array, which callers treat as a dead end.
  return Utilities.RequestApplicationQuery('ClashDetection.Message.GetPossibleRelationshipPaths', request).Then(
    (reply) => reply?.Relationships ?? [],
  );
}

function createDarkRow() {
  const margin = LayoutScheme.Current.MediumMargin;
  const row = createPlainRow();
  row.label.Configure({
    background: DARK.background,
    text: { size: UiTheme.listItemTextSize, color: DARK.text, padding: [margin, 0, margin, 0] },
  });
  return row;
}
