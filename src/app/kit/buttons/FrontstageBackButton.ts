import { getManager } from '../../../pyxclientfx/configurableui/getManager';
import { BackButtonBase } from '../../../yarrowui/buttons/BackButtonBase';
import { Theme } from '../theme/Theme';
import { _TessivaneToolButtonSetApplyStyle } from './appButtonStyle';
import { openBackstage } from './OpenBackstageButton';

const DEFAULT_BROWSER_ID = 'browser';

/** A control that keeps a stack of pages. */
interface PageBrowser {
  GoBack?(): boolean;
}

/** The back arrow of a page in a frontstage's browser. On the first page it opens the backstage. */
export class FrontstageBackButton extends BackButtonBase {
  private readonly m_browserId: string;

  constructor(lastPageName?: string | null, browserId?: string | null) {
    super(Theme.foregroundColor, lastPageName);
    this.m_browserId = browserId || DEFAULT_BROWSER_ID;
    this.OnPressed(() => this._GoBack());
    _TessivaneToolButtonSetApplyStyle(this);
  }

  private _GoBack(): void {
    const browser = getManager().Frontstage()?.GetControl(this.m_browserId) as PageBrowser | undefined;
    if (!browser?.GoBack?.()) openBackstage();
  }
}
