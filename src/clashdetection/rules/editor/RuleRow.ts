/*
 * Draws one stored rule as a check box and a name, and reports presses on each to its own
 * callback. ShowRule puts a rule into the row, and both the press handlers and the accessible
 * description read that rule when they are used, so a reused row speaks for the rule it shows now.
 * The row changes nothing itself: the callbacks decide what a press does.
 */
import { rowColors } from '../../../app/kit/lists/rowColors';
import { IconView } from '../../../pyxclientfx/images/IconView';
import { LayoutScheme } from '../../../pyxclientfx/theming/LayoutScheme';
import { ContainerView } from '../../../pyxclientfx/views/ContainerView';
import type { View } from '../../../pyxclientfx/views/View';
import { onPress } from '../../../yarrowui/helpers/pressByKeyboard';
import { UiTheme } from '../../core/UiTheme';
import { Utilities } from '../../core/Utilities';
import type { StoredRule } from '../ruleRecords';
import { NameRow } from './NameRow';

type RulePress = (rule: StoredRule) => void;

/** A row of the rules list: a check box that switches the rule, and its name. The list reuses it for other rules. */
export class RuleRow extends ContainerView {
  /**
   * Undefined until the first ShowRule.
   */
  _clashRule?: StoredRule;
  private readonly _checkBoxImageView = new IconView();
  private readonly _textView = new NameRow().AllowSecondLine();

  constructor(onCheckBoxPressed: RulePress, onNamePressed: RulePress) {
    super();
    const size = UiTheme.listItemIconSize;
    const checkBox = new ContainerView();
    checkBox.SetWidth(size);
    // Replaces the method on this one container, so that it is described as a check box with the
    // rule's name and state.
    checkBox._Describe = () => ({
      role: 'checkbox',
      name: this._clashRule?.summary,
      isChecked: this._clashRule?.isActive,
    });
    this._checkBoxImageView.SetDimensions(size, size);
    // Lets a press on the icon reach the check box container, which has the handler.
    this._checkBoxImageView.SetDisablePointerEvents();
    this._checkBoxImageView.LeftEdgeMidpoint().Align(checkBox.LeftEdgeMidpoint());
    checkBox.AddView(this._checkBoxImageView);
    this.FillH([checkBox, this._textView], LayoutScheme.Current.SmallMargin, 0, 0, 0);
    this._OnPress(checkBox, onCheckBoxPressed);
    this._OnPress(this._textView, onNamePressed);
  }

  ShowRule(rule: StoredRule, isSelected: boolean): void {
    const { background, foreground } = rowColors(isSelected);
    this._clashRule = rule;
    this.SetBackgroundColor(background);
    this._textView.ShowName(rule.summary, isSelected);
    // The icon is chosen only here, so a change of isActive becomes visible with the next
    // ShowRule.
    this._checkBoxImageView.SetPath(
      Utilities.GetIconPathObject(rule.isActive ? 'checkbox_on.png' : 'checkbox_off.png'),
    );
    this._checkBoxImageView.SetIconColor(foreground);
  }

  private _OnPress(area: View, onPressed: RulePress): void {
    // A press on a row that has no rule yet is dropped.
    onPress(area, () => this._clashRule && onPressed(this._clashRule));
  }
}
