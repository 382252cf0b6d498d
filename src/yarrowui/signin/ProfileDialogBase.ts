import { TextView } from '../../pyxclientfx/text/TextView';
import { ContainerView } from '../../pyxclientfx/views/ContainerView';
import { Confirm } from '../helpers/dialogs';
import { readUserName } from './account';
import type { SignOnTexts } from './strings';

const DEFAULT_TEXT_SIZE = 20;

/** What the current and the older profile dialog share: the label, the text size and the question before a sign-out. */
export abstract class ProfileDialogBase extends ContainerView {
  m_textSize = DEFAULT_TEXT_SIZE;
  /** The subclass places it. */
  readonly m_label: TextView;
  private m_signOutWarningText?: string;

  constructor(private readonly m_texts: SignOnTexts) {
    super();
    this.m_label = createFittedText(m_texts.YARROW_SignInAs, this.m_textSize);
  }

  /** Shows the user name that the host keeps. An empty name leaves the shown one. */
  UpdateUserName(): void {
    readUserName(this.Lifetime, (name) => this._ShowUserName(name));
  }

  /** Anything but a positive number restores the default size. */
  SetTextSize(textSize?: number | null): void {
    this.m_textSize = typeof textSize === 'number' && textSize > 0 ? textSize : DEFAULT_TEXT_SIZE;
    this.m_label.SetTextSize(this.m_textSize);
    this._ResizeUserName();
  }

  /** With a text, a sign-out first asks the user to confirm it. */
  SetSignOutWarningText(warningText?: string): void {
    this.m_signOutWarningText = warningText;
  }

  OnSignOut(): void {
    const onAnswer = (isConfirmed: boolean) => {
      if (isConfirmed) this._DoSignOut();
    };
    if (this.m_signOutWarningText) Confirm(this.m_signOutWarningText, onAnswer, this.m_texts.YARROW_Warning);
    else this._DoSignOut();
  }

  abstract _DoSignOut(): void;
  protected abstract _ShowUserName(name: string): void;
  protected abstract _ResizeUserName(): void;
}

/** Creates a text view that is as wide and as high as its text. */
export function createFittedText(text: string, size: number): TextView {
  const view = new TextView();
  view.Configure({ text: { text, size } });
  view.GetWidthFromPlatformTarget();
  view.GetHeightFromPlatformTarget();
  return view;
}
