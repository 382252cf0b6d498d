/*
 * Builds the frame that the rule dialogs share: a name field on top, an OK button handed on to the
 * subclass, and a description whose links edit the shown rule. A subclass adds its own views
 * between these with _AddHeading and _PlaceBelow, then calls _AddDescription, which fills what is
 * left down to the bottom. _ShowDescription sets the rule that later link presses refer to. A
 * pressed link arrives as JSON in _EditParameter, which opens the editor for that parameter's
 * type, writes the chosen value into the rule and renders the description again.
 */
import { fitContentSize } from '../../../app/kit/dialogs/fitContentSize';
import { TessivaneDialog } from '../../../app/kit/dialogs/TessivaneDialog';
import type { PackedColor } from '../../../pyxclientfx/core/colors';
import { HorizontalAlignment } from '../../../pyxclientfx/core/enums';
import type { Promise } from '../../../pyxclientfx/core/Promise';
import { noteTypedText } from '../../../pyxclientfx/text/noteTypedText';
import type { TextInputView } from '../../../pyxclientfx/text/TextInputView';
import type { TextView } from '../../../pyxclientfx/text/TextView';
import { LayoutScheme } from '../../../pyxclientfx/theming/LayoutScheme';
import { ContainerView } from '../../../pyxclientfx/views/ContainerView';
import { noteUnsavedInput } from '../../../pyxclientfx/views/helpers/unsavedInput';
import { VerticalScrollView } from '../../../pyxclientfx/views/scrolling/VerticalScrollView';
import type { View } from '../../../pyxclientfx/views/View';
import { TessivaneBasicTextButton } from '../../../yarrowui/buttons/TessivaneBasicTextButton';
import { PyxClientFxUiRichTextBoxView } from '../../../yarrowui/native/PyxClientFxUiRichTextBoxView';
import type { AsyncManager } from '../../core/AsyncManager';
import { l10n } from '../../core/l10n';
import type { InstanceId } from '../../core/messages';
import { UiTheme } from '../../core/UiTheme';
import { keepFitting } from '../../kit/dialogs/dialogPlacement';
import { addInput, addLabel, LINE_HEIGHT, widgetBorder } from '../../kit/formViews';
import { isPickerOpen } from '../pickers/pickerDialog';
import { findRuleDefinition } from '../ruleDefinitions';
import { describeRule } from '../ruleDescription';
import { entryOf, type ParameterLink, type Rule, type StoredRule } from '../ruleRecords';

const WIDTH = 600;

/** What the rule dialogs and the touching strip need of the rules editor. */
export interface RulesOwner {
  readonly ruleCategory: string;
  readonly selectedJobId?: InstanceId | null;
  readonly asyncManager: AsyncManager;
  /**
   * NewRuleDialog calls this after a stored rule and does not wait for the promise.
   */
  Reload(): Promise<void>;
  CreateTemplateItemView(): View;
  _SaveRule(rule: StoredRule): Promise<unknown>;
  /** Does nothing once the editor is closed. */
  ShowAlert(message: string): void;
}

/** The base of the dialogs that create and edit a rule: its name, and its description with a link per parameter. */
export abstract class RuleDialog extends TessivaneDialog {
  readonly ruleNameInput: TextInputView;
  protected readonly m_content: ContainerView;
  readonly ruleTemplateDetailView = new PyxClientFxUiRichTextBoxView();
  /**
   * The rule whose description is on screen, and the one that a pressed link edits. Null while
   * nothing is selected.
   */
  private m_shownRule: Rule | null = null;
  /**
   * Set by the first picked value and not reset, so the dialog counts as having unsaved input from
   * then on. Typed text is noted separately, in _AddNameField.
   */
  private m_isParameterChanged = false;

  constructor(
    protected readonly m_owner: RulesOwner,
    private readonly m_wantedHeight: number,
  ) {
    // The content has to exist before super, which takes it as an argument. Until super returns
    // there is no this, so the code up to there uses the constructor's parameters and a local
    // variable.
    const content = new ContainerView();
    keepFitting(content, () => content.SetDimensions(...fitContentSize(WIDTH, m_wantedHeight)));
    content.SetBackgroundColor(UiTheme.backgroundColor);
    const okButton = new TessivaneBasicTextButton(null, null, l10n.Text_OK);
    super(l10n.TEXT_ClashRuleEditor, content, l10n.Text_Cancel, [okButton]);
    // Has to come before _AddNameField, which places its views in m_content.
    this.m_content = content;
    this.ruleNameInput = this._AddNameField();
    okButton.OnPressed(() => this._OnOk());
    noteUnsavedInput(this, () => this.m_isParameterChanged);
  }

  /**
   * Runs on each press of OK. The base neither checks the input nor closes the dialog, so the
   * subclass does both.
   */
  protected abstract _OnOk(): void;

  /** Shows a rule's description. The values that the user picks through its links are written into that rule. */
  protected _ShowDescription(rule: Rule | null): void {
    this.m_shownRule = rule;
    this.ruleTemplateDetailView.SetText(rule?.description ?? '');
  }

  protected _AddHeading(text: string, above: View, height = LINE_HEIGHT): TextView {
    const { MediumMargin } = LayoutScheme.Current;
    const label = addLabel(this.m_content, text);
    // On a narrow phone, a long text takes a second line.
    label.UnsetGetWidthFromPlatformTarget();
    label.SetIsMultiline(true);
    label.AlignLeftToLeft(this.m_content, MediumMargin);
    label.AlignRightToRight(this.m_content, MediumMargin);
    keepFitting(label, () => {
      // On a phone held sideways, the description needs this room.
      const isLow = this.m_content.GetHeight() < this.m_wantedHeight;
      const room = this.m_content.GetWidth() - 2 * MediumMargin;
      const isOneLine = label.MeasureText(text, label.GetTextSize()) <= room;
      // Low means that the content got less than the wanted height. With 550 wanted and 450 given,
      // the gap above the heading drops to 0, and a text that fits the width takes LINE_HEIGHT
      // instead of the height passed in. A text too long for one line keeps the passed height, as
      // it needs the second line.
      label.SetHeight(isLow && isOneLine ? LINE_HEIGHT : height);
      label.AlignTopToBottom(above, isLow ? 0 : MediumMargin);
    });
    return label;
  }

  /**
   * Sets the top and both sides but no height. The caller has to add one, as the template list
   * does with SetHeight and the description box by aligning its bottom.
   */
  protected _PlaceBelow(view: View, heading: View): void {
    const { SmallMargin, MediumMargin } = LayoutScheme.Current;
    view.AlignTopToBottom(heading, SmallMargin);
    view.AlignLeftToLeft(this.m_content, MediumMargin);
    view.AlignRightToRight(this.m_content, MediumMargin);
  }

  /** The description takes the rest of the content, so it shrinks on a low screen. A longer text scrolls. */
  protected _AddDescription(heading: View, background: PackedColor): void {
    const view = this.ruleTemplateDetailView;
    view.SetTextSize(UiTheme.inputTextSize);
    view.SetTextColor(UiTheme.inputForegroundColor);
    view.OnJsonReceived = (link) => this._EditParameter(link as Partial<ParameterLink> | null);
    const box = new VerticalScrollView();
    box.Configure({ background, border: widgetBorder() });
    // The links take the focus.
    box.SetFocusable(false);
    this._PlaceBelow(box, heading);
    box.AlignBottomToBottom(this.m_content, LayoutScheme.Current.SmallMargin);
    view.LeftTopCorner().Align(box.LeftTopCorner());
    view.AlignRightToRight(box);
    // The text view grows with its text while the box around it is held between the heading and
    // the bottom of the content. That difference is what scrolls.
    view.GetHeightFromPlatformTarget();
    box.AddView(view);
    this.m_content.AddView(box);
  }

  private _AddNameField(): TextInputView {
    const { SmallMargin, MediumMargin } = LayoutScheme.Current;
    const label = addLabel(this.m_content, l10n.TEXT_NameLabel);
    label.AlignLeftToLeft(this.m_content, MediumMargin);
    label.AlignTopToTop(this.m_content, MediumMargin);
    const input = addInput(this.m_content, l10n.TEXT_NameLabel, HorizontalAlignment.Left);
    input.Configure({ border: widgetBorder() });
    noteTypedText(input);
    input.AlignTopToTop(label);
    input.AlignLeftToRight(label, SmallMargin);
    input.AlignRightToRight(this.m_content, MediumMargin);
    return input;
  }

  private _EditParameter(link: Partial<ParameterLink> | null): void {
    const rule = this.m_shownRule;
    const name = link?.parameterName;
    const definition = rule && findRuleDefinition(rule.definition);
    // A link is ignored when no rule is shown, its definition is unknown, it names no parameter,
    // or a picker is already open.
    if (!definition || !name || isPickerOpen()) return;
    const type = entryOf(definition.parameterDefinitions, name);
    // The rule is captured here, not read again when the value arrives. If another template is
    // selected meanwhile, the value still goes into the rule whose link was pressed, and the
    // description on screen is left alone.
    const setNewValue = this.Lifetime.Bind((value: ParameterLink['parameterValue']) => {
      this.m_isParameterChanged = true;
      rule.parameters[name] = value;
      // The description is built from the parameters, so it is made anew after the value has been
      // written.
      rule.description = describeRule(rule, definition);
      if (rule === this.m_shownRule) this._ShowDescription(rule);
    });
    // Only a missing or null value falls back to the type's defaults, so 0 or false is passed on
    // as it is. A parameter that the definition lacks opens nothing.
    type?.editValue(link.parameterValue ?? type.DefaultValues, this, setNewValue);
  }
}
