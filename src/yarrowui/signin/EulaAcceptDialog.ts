import { WeftlineSignInHandler } from '../../larkspur/account/WeftlineSignInHandler';
import type { ServiceError } from '../../larkspur/envelope';
import { Messenger } from '../../larkspur/Messenger';
import { LOGI } from '../../pyxclientfx/core/log';
import type { SignOutParams } from './account';
import { EulaDialogBase } from './EulaDialogBase';
import { createPaddedButton } from './paddedButton';
import { DismissSpinner, ShowSpinner } from './spinner';
import { signInStrings } from './strings';

/** Shows the cloud's terms of use. Accepting them completes the sign-in; declining signs the user out. */
export class EulaAcceptDialog extends EulaDialogBase {
  private readonly m_signInHandler = new WeftlineSignInHandler(Messenger.global);
  /** Both buttons are ignored while one answer is on its way. */
  private m_isAnswering = false;

  constructor(params?: SignOutParams | null) {
    super({ texts: signInStrings.Texts, createButton: createPaddedButton }, params);
    this.Lifetime.Add(() => this.m_signInHandler.Detach());
  }

  /** Hook: the acceptance has been recorded. */
  OnSignIn(): void {}

  ShowEulaAcceptDialog(eula: string): void {
    LOGI('ShowEulaAcceptDialog');
    this._ShowTerms(eula);
  }

  override OnAcceptEula(): void {
    this._Answer('AcceptEula', () => this.OnSignIn(), signInStrings.Texts.YARROW_EulaAccepting);
  }

  override AbortEula(): void {
    this._Answer('SignOut', () => this._OnSignOutSucceeded());
  }

  private _Answer(request: 'AcceptEula' | 'SignOut', onSuccess: () => void, busyText?: string): void {
    if (this.m_isAnswering) return;
    this.m_isAnswering = true;
    if (busyText) ShowSpinner.call(this, busyText);
    const finish = (error?: ServiceError) => {
      this.m_isAnswering = false;
      DismissSpinner.call(this);
      if (error) Messenger.global.DefaultErrorHandler(error);
      else onSuccess();
    };
    this.m_signInHandler[request](() => finish(), finish);
  }
}
