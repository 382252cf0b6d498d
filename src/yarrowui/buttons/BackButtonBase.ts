import { Button } from '../../pyxclientfx/controls/buttons/Button';
import type { PackedColor } from '../../pyxclientfx/core/colors';
import { TextView } from '../../pyxclientfx/text/TextView';
import type { ViewDescription } from '../../pyxclientfx/views/ViewDescription';
import { LayoutScheme } from '../core/LayoutScheme';
import { l10n } from '../core/l10n';
import { uiContext } from '../core/uiContext';
import { GetDeviceScreenWidth } from '../helpers/device';

const ARROW = { icon: 'back_ios_20x34.png', width: 20, height: 34 };
const { SmallMargin: MARGIN, ToolbarSize, TitleFontSize } = LayoutScheme.Default;
/** How much of the screen's width the name may take. On a phone, a long one would leave no room for the page's title. */
const LARGEST_SHARE = 0.35;
/** A name that is still too long at this share of its text size is cut off. */
const SMALLEST_TEXT = 0.7;
/** The width is changed after the host's layout pass, not from within it. */
const RESIZE_DELAY_MS = 0.1;

/** A toolbar's back arrow, which may name the page that it leads to. Subclasses add the action and the state colours. */
export class BackButtonBase extends Button {
  public readonly m_iconWidth = ARROW.width;
  /** The name of the previous page, if one was given. */
  readonly m_textView?: TextView;

  constructor(color: PackedColor, lastPageName?: string | null) {
    super();
    this.Configure({ width: ARROW.width + 2 * MARGIN, height: ToolbarSize, icon: { ...ARROW, color } });
    if (lastPageName) this.m_textView = this._AddPageName(lastPageName, color);
  }

  SetApplyStyleStateColor(color: PackedColor): void {
    this.GetIconView()?.SetIconColor(color);
    this.m_textView?.SetTextColor(color);
  }

  /** Without a page name the button would be named after its icon's file. */
  override _Describe(): ViewDescription {
    return { ...super._Describe(), name: this.m_textView ? undefined : l10n.TOOLTIP_Back };
  }

  protected _OnPageNameMeasured(fitWidth: () => void): void {
    this.Lifetime.Delay(RESIZE_DELAY_MS, fitWidth);
  }

  private _AddPageName(text: string, color: PackedColor): TextView {
    const arrow = this.GetIconView()!;
    arrow.SetLeftOffset(0, false);
    arrow.LeftEdgeMidpoint().Align(this.LeftEdgeMidpoint(), MARGIN);

    const label = new TextView();
    label.Configure({ text: { text, size: TitleFontSize, color } });
    label.SetDisablePointerEvents();
    label.LeftEdgeMidpoint().Align(arrow.RightEdgeMidpoint(), MARGIN);
    label.GetHeightFromPlatformTarget();
    label.OnLayoutChanged = () =>
      this._OnPageNameMeasured(() => this.SetWidth(ARROW.width + 3 * MARGIN + label.GetWidth()));
    label.RequestLayoutChangedCallback();
    this.AddView(label);

    const fitText = () => {
      const room = LARGEST_SHARE * GetDeviceScreenWidth();
      // A host that can't measure text returns a negative width.
      const textWidth = label.MeasureText(text, TitleFontSize);
      const scale = textWidth > room ? room / textWidth : 1;
      label.SetTextSize(Math.floor(TitleFontSize * Math.max(SMALLEST_TEXT, scale)));
      if (scale < SMALLEST_TEXT) {
        label.UnsetGetWidthFromPlatformTarget();
        label.SetWidth(room);
      } else {
        label.GetWidthFromPlatformTarget();
      }
    };
    fitText();
    this.Lifetime.Listen(uiContext().GetDefaultViewContext(), 'VLC', fitText);
    return label;
  }
}
