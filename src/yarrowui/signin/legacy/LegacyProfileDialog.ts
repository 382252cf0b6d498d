import { Button } from '../../../pyxclientfx/controls/buttons/Button';
import { LOGI } from '../../../pyxclientfx/core/log';
import type { TextView } from '../../../pyxclientfx/text/TextView';
import { ContainerView } from '../../../pyxclientfx/views/ContainerView';
import { ColorScheme } from '../../core/ColorScheme';
import { createFittedText, ProfileDialogBase } from '../ProfileDialogBase';
import { requestSignOut } from './signOnRequests';
import { signOnStrings } from './strings';

const SIGN_OUT_AREA = { width: 200, height: 48 };
const SIGN_OUT_BUTTON = { height: 40, corner: { radius: 5 } };
const LARGER_USER_NAME = 4;

/**
 * The older profile dialog. It only asks the host to sign out; the page completes that when the host confirms it.
 * @deprecated Use `WeftlineProfileDialog`.
 */
export class LegacyProfileDialog extends ProfileDialogBase {
  private readonly m_spacing = 8;
  private m_usernameExtraSize = 0;
  private readonly m_container = new ContainerView();
  /** Reserves the height of the user name, which exists only once there is a name. */
  private readonly m_usernameSpacing: TextView;
  m_username?: TextView;
  private readonly m_signOutContainer = new ContainerView();
  private readonly m_signOutButton = new Button();

  constructor() {
    super(signOnStrings.Texts);
    this.m_container.FitInView(this);
    this.m_label.Midpoint().Align(this.m_container.Midpoint());
    this.m_container.AddView(this.m_label);
    this.m_usernameSpacing = this._AddNameRow();
    this._AddSignOutArea();
    LOGI('YarrowUi.WeftlineProfileDialog');
    this._AddSignOutButton();
  }

  /** Loads the texts of all the older dialogs. */
  static LoadLocalizedText(): void {
    signOnStrings.Load();
  }

  /** Without `updateImmediately`, the size applies from the next `SetTextSize`, or when the name is first shown. */
  SetUsernameFourPointsLarger(extraSizeEnabled: boolean, updateImmediately = false): void {
    this.m_usernameExtraSize = extraSizeEnabled ? LARGER_USER_NAME : 0;
    if (updateImmediately) this._ResizeUserName();
  }

  override _DoSignOut(): void {
    requestSignOut(this.m_username?.GetText() ?? '');
  }

  protected override _ShowUserName(name: string): void {
    this.m_username ??= this._AddNameRow();
    this.m_username.SetText(name);
  }

  protected override _ResizeUserName(): void {
    for (const row of [this.m_usernameSpacing, this.m_username])
      row?.SetTextSize(this.m_textSize + this.m_usernameExtraSize);
  }

  private _AddNameRow(): TextView {
    const row = createFittedText(' ', this.m_textSize + this.m_usernameExtraSize);
    row.AlignLeftToLeft(this.m_label);
    row.AlignTopToBottom(this.m_label, this.m_spacing);
    this.m_container.AddView(row);
    return row;
  }

  private _AddSignOutArea(): void {
    const area = this.m_signOutContainer;
    area.Configure(SIGN_OUT_AREA);
    area.LeftTopCorner().Align(this.m_usernameSpacing.LeftBottomCorner());
    area.RegisterPlatformTargetPressGestureListener();
    area.OnPressGesture = () => {
      this.OnSignOut();
      return true;
    };
    this.m_container.AddView(area);
  }

  private _AddSignOutButton(): void {
    const { SignOutButtonBackground, SignOutButtonForeround } = ColorScheme.current;
    this.m_signOutButton.Configure({
      ...SIGN_OUT_BUTTON,
      background: SignOutButtonBackground,
      title: { title: signOnStrings.Texts.YARROW_SignOut, color: SignOutButtonForeround },
    });
    this.m_signOutButton.OnPressed(() => this.OnSignOut());
    this.m_signOutContainer.FillH([this.m_signOutButton], 0, null, 0, null);
  }
}
