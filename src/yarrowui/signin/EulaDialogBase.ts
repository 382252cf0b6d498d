import type { Button } from '../../pyxclientfx/controls/buttons/Button';
import { HorizontalAlignment, LineBreakMode, VerticalAlignment } from '../../pyxclientfx/core/enums';
import { LOGI } from '../../pyxclientfx/core/log';
import { TextView } from '../../pyxclientfx/text/TextView';
import { WebView } from '../../pyxclientfx/viewport/content/WebView';
import { ContainerView } from '../../pyxclientfx/views/ContainerView';
import { describeAs } from '../../pyxclientfx/views/helpers/describeAs';
import { freeEdges } from '../../pyxclientfx/views/helpers/edges';
import type { View } from '../../pyxclientfx/views/View';
import { WebViewContainer } from '../../pyxclientfx/views/WebViewContainer';
import type { LoadingView } from '../busy/LoadingView';
import { ColorScheme } from '../core/ColorScheme';
import type { ButtonConfiguration } from '../extensions/configure';
import { DeviceIsPhone } from '../helpers/device';
import { returnToSignIn, type SignOutParams } from './account';
import type { SignOnTexts } from './strings';

const MARGINS = { phone: { side: 10, end: 5 }, other: { side: 30, end: 10 } };
const HEADER = { height: 45, textSize: 30 };
const PANEL = { height: 54, textSize: 18 };
/** An agreement that would need more lines beside the buttons lies above them. */
const MOST_LINES = 1.8;

/** The differences in appearance between the current and the older terms dialog. */
interface EulaDialogLook {
  texts: SignOnTexts;
  createButton(configuration: ButtonConfiguration, onPressed: () => void): Button;
}

/** A header, room for the terms of use, and the Accept and Decline buttons. */
export abstract class EulaDialogBase extends ContainerView {
  readonly params: SignOutParams;
  private readonly Left_margin: number;
  private readonly Right_margin: number;
  /** Also the gap between the views of the button panel. */
  private readonly Top_margin: number;
  private readonly Bottom_margin: number;
  private readonly m_header_label = new TextView();
  private readonly m_bottomPanel = new ContainerView();
  private readonly m_agree_label = new TextView();
  private readonly m_eulaAccept_Button: Button;
  private readonly m_eulaDecline_Button: Button;
  private m_webViewContainer?: WebViewContainer;
  private m_webView?: WebView;
  m_spinner?: LoadingView;

  constructor({ texts, createButton }: EulaDialogLook, params?: SignOutParams | null) {
    super();
    const { side, end } = DeviceIsPhone() ? MARGINS.phone : MARGINS.other;
    this.Left_margin = this.Right_margin = side;
    this.Top_margin = this.Bottom_margin = end;
    this.params = params ?? {};
    this._AddHeader(texts.YARROW_EulaHeader);
    this.m_eulaAccept_Button = createButton(buttonLook(texts.YARROW_EulaAccept), () => this.OnAcceptEula());
    this.m_eulaDecline_Button = createButton(buttonLook(texts.YARROW_EulaDecline), () => this._OnDeclineEula());
    this._AddPanel(texts.YARROW_EulaAgree);
  }

  /** Hook: the user declined and has been signed out. */
  OnAbortEula(): void {}

  abstract OnAcceptEula(): void;
  /** Signs the user out. */
  abstract AbortEula(): void;

  private _OnDeclineEula(): void {
    this.AbortEula();
  }

  _OnSignOutSucceeded(): void {
    LOGI('WEFTLINE sign out SUCCEED!');
    returnToSignIn(this.params);
    this.RemoveAllBoundEventListeners();
    this.OnAbortEula();
  }

  /** Shows an HTML document between the header and the buttons, in place of an earlier one. */
  protected _ShowTerms(eula: string): void {
    this.m_webViewContainer?._RemoveFromParent();
    const container = new WebViewContainer();
    container.AlignTopToBottom(this.m_header_label, this.Top_margin);
    container.AlignBottomToTop(this.m_bottomPanel, this.Bottom_margin);
    this.m_webViewContainer = container;
    this.m_webView = new WebView();
    this.m_webView.LoadHTMLString(eula);
    container.AddView(this.m_webView);
    this._AddAcross(container);
  }

  private _AddAcross(view: View): void {
    view.AlignLeftToLeft(this, this.Left_margin);
    view.AlignRightToRight(this, this.Right_margin);
    this.AddView(view);
  }

  private _AddHeader(text: string): void {
    const alignment = { alignment: HorizontalAlignment.Center, verticalAlignment: VerticalAlignment.Top };
    this.m_header_label.Configure({ height: HEADER.height, text: { text, size: HEADER.textSize, ...alignment } });
    describeAs(this.m_header_label, { role: 'heading' });
    this.m_header_label.AlignTopToTop(this, this.Top_margin);
    this._AddAcross(this.m_header_label);
  }

  private _AddPanel(agreement: string): void {
    const { m_bottomPanel: panel, m_agree_label: label, m_eulaAccept_Button: accept } = this;
    const decline = this.m_eulaDecline_Button;
    panel.AlignBottomToBottom(this, this.Bottom_margin);
    this._AddAcross(panel);
    label.SetIsMultiline(true);
    label.Configure({
      height: PANEL.height,
      text: {
        text: agreement,
        size: PANEL.textSize,
        alignment: HorizontalAlignment.Right,
        verticalAlignment: VerticalAlignment.Middle,
        lineBreakMode: LineBreakMode.WordWrap,
      },
    });
    accept.RightEdgeMidpoint().Align(decline.LeftEdgeMidpoint(), this.Top_margin);
    label.LeftTopCorner().Align(panel.LeftTopCorner());
    this._PlaceAgreement(true);
    for (const view of [decline, accept, label]) panel.AddView(view);
    panel.OnLayoutChanged = (_left, _top, width) => {
      const room = width - 2 * this.Top_margin - accept.GetWidth() - decline.GetWidth();
      this._PlaceAgreement(label.MeasureText(agreement, PANEL.textSize) < MOST_LINES * room);
    };
    panel.RequestLayoutChangedCallback();
  }

  /** Places the agreement beside the buttons, or above them. */
  private _PlaceAgreement(isBeside: boolean): void {
    const { m_bottomPanel: panel, m_agree_label: label, m_eulaDecline_Button: decline } = this;
    panel.SetHeight(isBeside ? PANEL.height : 2 * PANEL.height);
    freeEdges(decline);
    if (isBeside) {
      decline.RightEdgeMidpoint().Align(panel.RightEdgeMidpoint());
      label.AlignRightToLeft(this.m_eulaAccept_Button, this.Top_margin);
    } else {
      decline.AlignRightToRight(panel);
      decline.AlignBottomToBottom(panel);
      label.AlignRightToRight(panel);
    }
  }
}

function buttonLook(title: string): ButtonConfiguration {
  const { EulaButtonBackground, EulaButtonForeground } = ColorScheme.current;
  return { background: EulaButtonBackground, title: { title, color: EulaButtonForeground } };
}
