import { builtInText } from '../../core/facade/builtInTexts';
import { PyxClientFx } from '../../core/facade/PyxClientFx';
import { LOGE } from '../../core/log';
import type { Promise } from '../../core/Promise';
import type { TextView } from '../../text/TextView';
import { PlatformTextSizes } from '../../theming/platformStyles';
import { StatusBarLayout } from '../StatusField';
import { createStatusLabel } from '../texts';
import { type TextualFieldParams, TextualStatusField } from './TextualStatusField';

export interface PromptFieldParams extends TextualFieldParams {
  /** Whether the text may wrap, in a smaller size. True by default. */
  useMultiline?: boolean;
  /** True by default. */
  showInPopupState?: boolean;
  /** The string table of the prefix and the suffix. */
  l10nNamespace?: string;
  l10nPrefixId?: string;
  l10nSuffixId?: string;
}

/** The base of the text field and the icon field, which show what the host sets for their field id. */
export abstract class PromptStatusField extends TextualStatusField {
  m_prefix = '';
  private m_suffix = '';
  private m_showInPopupState = true;
  /** True while the field has hidden itself for the Popup layout. */
  private m_hideDueToState = false;
  private m_currentLayout: StatusBarLayout | null = null;

  /** Asks the host for what the field shows now. */
  abstract LoadCurrentPrompt(): void;
  protected abstract _SetTextWidth(width: number): void;

  override OnLoad(params?: PromptFieldParams | null): void {
    super.OnLoad(params);
    this.m_showInPopupState = params?.showInPopupState ?? true;
    this._LookUpAffix('m_prefix', params?.l10nNamespace, params?.l10nPrefixId);
    this._LookUpAffix('m_suffix', params?.l10nNamespace, params?.l10nSuffixId);
  }

  /** The field undoes only its own hiding: one that the host hid stays hidden. */
  override OnStatusBarLayoutChanged(layout: StatusBarLayout): void {
    this.m_currentLayout = layout;
    if (layout === StatusBarLayout.Popup && !this.m_showInPopupState) {
      this.m_hideDueToState ||= this.m_visible;
      this.Hide();
      return;
    }
    if (this.m_hideDueToState) this.Show();
    this.m_hideDueToState = false;
    this._SetTextWidth(this._GetTextWidth(layout));
  }

  protected _AddAffixes(text?: string | null): string {
    return text ? this.m_prefix + text + this.m_suffix : '';
  }

  protected _CreateText(placeholder: string, params?: PromptFieldParams | null): TextView {
    const isMultiline = params?.useMultiline ?? true;
    const { Caption, Body } = PlatformTextSizes.Current;
    const text = createStatusLabel(placeholder, isMultiline ? Caption : Body);
    text.SetIsMultiline(isMultiline);
    return text;
  }

  protected _ShowReply<Reply>(query: Promise<Reply | null>, show: (reply: Reply) => void): void {
    query.Then(
      (reply) => reply && show(reply),
      () => LOGE('Error in ToolPromptDialog.LoadCurrentPrompt'),
    );
  }

  private _LookUpAffix(affix: 'm_prefix' | 'm_suffix', nameSpace = '', id?: string): void {
    if (!id) return;
    PyxClientFx.GetLocalizedStrings({ nameSpace, names: [id], debug: false }).Then(
      (texts) => {
        this[affix] = texts[id] ?? builtInText(nameSpace, id) ?? '';
      },
      // The text is usable without its affix.
      () => {},
    );
  }
}
