import type { TessivaneDialog } from '../../../app/kit/dialogs/TessivaneDialog';
import { TextFieldReturnKeyType } from '../../../pyxclientfx/core/enums';
import { Lifetime } from '../../../pyxclientfx/core/lifetime/Lifetime';
import type { ContainerView } from '../../../pyxclientfx/views/ContainerView';
import type { View } from '../../../pyxclientfx/views/View';
import { YarrowUiSearchBox } from '../../../yarrowui/inputs/YarrowUiSearchBox';
import { cascadeOver } from '../../kit/dialogs/dialogPlacement';
import { CountedLoadingView } from '../CountedLoadingView';
import type { SetNewValue } from '../values';
import { createPickerDialog } from './pickerDialog';

const SEARCH_BOX_WIDTH = 484;

type SetUpArguments = [
  title?: string | null,
  parentView?: ContainerView | null,
  /** It must already have its size. */
  contentView?: View | null,
  applyButton?: View,
];

/**
 * The base of the dialogs that edit one rule parameter. The caller constructs a picker over a rule dialog and calls
 * `EditValue` at once. A picker serves one edit: it reports a new value once if the user applies, and else nothing.
 */
export class RuleReplacementPicker<Value = unknown> {
  /** A picker that shows its loading view before it has a dialog sets this itself. */
  _parentView?: ContainerView;
  private _dialog?: TessivaneDialog;
  private _setNewValueFunction?: SetNewValue<Value>;
  private m_loadingView?: CountedLoadingView;

  /** A subclass that needs `this` to build its content passes nothing, and calls `_SetUp` when it is ready. */
  constructor(...setUp: SetUpArguments) {
    this._SetUp(...setUp);
  }

  /** Subclasses also show the current value. */
  EditValue(_value: Value, setNewValue?: SetNewValue<Value>): void {
    this._setNewValueFunction = setNewValue;
  }

  /** A picker that uses `CreateSearchBox` provides it. The text is in lower case. */
  OnSearchValueChange?(text: string, wasCleared: boolean, wasEnter: boolean, wasSet: boolean): void;

  /** The caller places the box and adds it to its content. */
  CreateSearchBox(): YarrowUiSearchBox {
    const box = new YarrowUiSearchBox(null, null, TextFieldReturnKeyType.Search);
    box.SetWidth(SEARCH_BOX_WIDTH);
    box.OnSearchValueChange = (text, ...flags) => this.OnSearchValueChange?.(text.toLowerCase(), ...flags);
    return box;
  }

  /** Covers the parent view until every call has been matched by `DismissLoadingView`. */
  PresentLoadingView(): void {
    this.m_loadingView ??= new CountedLoadingView(this._parentView?.Lifetime ?? new Lifetime(), () => this._parentView);
    this.m_loadingView.Present();
  }

  DismissLoadingView(): void {
    this.m_loadingView?.Dismiss();
  }

  /** Closes the dialog, and then reports the value. */
  protected _DismissWith(value: Value): void {
    this._dialog?.Dismiss();
    this._setNewValueFunction?.(value);
  }

  /** Reports the value, and then closes the dialog. */
  protected _ReportAndDismiss(value: Value): void {
    this._setNewValueFunction?.(value);
    this._dialog?.Dismiss();
  }

  /** Builds and presents the dialog, which goes away with its parent. Does nothing without a parent or a content. */
  protected _SetUp(...[title, parentView, contentView, applyButton]: SetUpArguments): void {
    if (!parentView || !contentView) return;
    this._parentView = parentView;
    this._dialog = createPickerDialog(title, contentView, applyButton);
    if (!parentView.Lifetime.IsEnded) cascadeOver(this._dialog, parentView);
    parentView.Lifetime.Own(this._dialog);
  }
}
