import { getManager } from '../../../pyxclientfx/configurableui/getManager';
import { Button } from '../../../pyxclientfx/controls/buttons/Button';
import type { PackedColor } from '../../../pyxclientfx/core/colors';
import { TextView } from '../../../pyxclientfx/text/TextView';
import type { ViewDescription } from '../../../pyxclientfx/views/ViewDescription';
import { LayoutScheme } from '../theme/LayoutScheme';
import { Theme } from '../theme/Theme';
import { _TessivaneToolButtonSetApplyStyle } from './appButtonStyle';
import { openBackstage } from './OpenBackstageButton';

const DEFAULT_BROWSER_ID = 'browser';
const ARROW = { icon: 'back_ios_20x34.png', width: 20, height: 34 };
const MARGIN = LayoutScheme.smallMargin;
/** The width is changed after the host's layout pass, not from within it. */
const RESIZE_DELAY_MS = 0.1;

/** A control that keeps a stack of pages. */
interface PageBrowser {
  GoBack?(): boolean;
}

/** The back arrow of a page in a frontstage's browser. On the first page it opens the backstage. */
export class FrontstageBackButton extends Button {
  readonly m_browserId: string;
  readonly m_iconWidth = ARROW.width;
  /** The name of the previous page, if one was given. */
  readonly m_textView?: TextView;

  constructor(lastPageName?: string | null, browserId?: string | null) {
    super();
    this.m_browserId = browserId || DEFAULT_BROWSER_ID;
    this.Configure({
      width: ARROW.width + 2 * MARGIN,
      height: LayoutScheme.toolbarSize,
      icon: { ...ARROW, color: Theme.foregroundColor },
    });
    if (lastPageName) this.m_textView = this._AddPageName(lastPageName);
    this.OnPressed(() => this._GoBack());
    _TessivaneToolButtonSetApplyStyle(this);
  }

  SetApplyStyleStateColor(color: PackedColor): void {
    this.GetIconView()?.SetIconColor(color);
    this.m_textView?.SetTextColor(color);
  }

  /** Without a page name the button would be named after its icon's file. */
  override _Describe(): ViewDescription {
    return { ...super._Describe(), name: this.m_textView ? undefined : 'Back' };
  }

  private _GoBack(): void {
    const browser = getManager().Frontstage()?.GetControl(this.m_browserId) as PageBrowser | undefined;
    if (!browser?.GoBack?.()) openBackstage();
  }

  private _AddPageName(text: string): TextView {
    const arrow = this.GetIconView()!;
    arrow.SetLeftOffset(0, false);
    arrow.LeftEdgeMidpoint().Align(this.LeftEdgeMidpoint(), MARGIN);

    const label = new TextView();
    label.Configure({ text: { text, size: LayoutScheme.titleFontSize } });
    label.SetDisablePointerEvents();
    label.LeftEdgeMidpoint().Align(arrow.RightEdgeMidpoint(), MARGIN);
    label.GetWidthFromPlatformTarget();
    label.GetHeightFromPlatformTarget();
    label.OnLayoutChanged = () => {
      this.Lifetime.Delay(RESIZE_DELAY_MS, () => this.SetWidth(ARROW.width + 3 * MARGIN + label.GetWidth()));
    };
    label.RequestLayoutChangedCallback();
    this.AddView(label);
    return label;
  }
}
