import type { PackedColor } from '../../pyxclientfx/core/colors';
import type { ViewContext } from '../../pyxclientfx/core/contexts/ViewContext';
import { host } from '../../pyxclientfx/core/hostFunctions';
import { LOGW, VaAssert } from '../../pyxclientfx/core/log';
import { PlatformInterface } from '../../pyxclientfx/core/platform/PlatformInterface';
import { PlatformViewProxy } from '../../pyxclientfx/core/platform/PlatformViewProxy';
import { View } from '../../pyxclientfx/views/View';
import { uiContext } from '../core/uiContext';

const NATIVE_CLASS = 'JsExtensions.Yarrow.JsExtensions.PyxClientFxUiRichTextBoxView';

export interface RichTextBoxMethods {
  RichTextBoxSetTextSize(size: number): void;
  RichTextBoxSetTextColor(rgba: PackedColor): void;
  RichTextBoxSetText(markup: string): void;
}

declare module '../../pyxclientfx/core/platform/PlatformViewProxy' {
  interface ViewMethods extends RichTextBoxMethods {}
}

declare module '../../pyxclientfx/core/hostFunctions' {
  interface HostFunctions {
    /** Set by a host other than the Windows desktop that has the native rich text box too. */
    __YARROWUI_HAS_RICH_TEXT_BOX?: boolean;
  }
}

/**
 * Shows marked-up text. A link to "pyxclientfx://sendjson?data=" followed by URI-encoded JSON hands that value to
 * `OnJsonReceived`. Callers must escape what they put into the markup. On a host without the native box the view is empty.
 */
export class PyxClientFxUiRichTextBoxView extends View {
  static override PlatformViewClass: string = View.PlatformViewClass;
  static override PlatformViewProxyClass: string = View.PlatformViewProxyClass;

  public m_textSize?: number;
  public m_textColor?: PackedColor;
  public m_text?: string;

  constructor(
    viewType: number | null = View.ViewType,
    platformTarget: View | null = null,
    platformViewClass = PyxClientFxUiRichTextBoxView.PlatformViewClass,
    viewContext: ViewContext | null = null,
  ) {
    super(viewType, platformTarget, platformViewClass, viewContext);
    if (viewType === null) return;
    const id = PlatformInterface.RegisterBooleanObjectInterface(
      (data: string) => this._OnJsonReceived(data),
      this.GetId(),
    );
    this.Lifetime.Add(() => PlatformInterface.UnregisterObjectInterface(id));
  }

  /** Called with the data of a link that the user followed; null for a link without data. */
  OnJsonReceived(_jsonObject: unknown): void {}

  SetTextSize(size: number): void {
    this.m_textSize = size;
    if (hasNativeBox()) PlatformViewProxy.RichTextBoxSetTextSize(this, size);
    else VaAssert(false, 'RichTextBoxSetTextSize: Not implemented');
  }

  SetTextColor(rgba: PackedColor): void {
    this.m_textColor = rgba;
    if (hasNativeBox()) PlatformViewProxy.RichTextBoxSetTextColor(this, rgba);
    else VaAssert(false, 'RichTextBoxSetTextColor: Not implemented');
  }

  SetText(text: string): void {
    this.m_text = text;
    if (hasNativeBox()) PlatformViewProxy.RichTextBoxSetText(this, text);
    else VaAssert(false, 'RichTextBoxSetText: Not implemented.');
  }

  /** Called by the host. Returns false for data that is not URI-encoded JSON. */
  public _OnJsonReceived(jsonStr: string): boolean {
    let data: unknown;
    try {
      data = JSON.parse(decodeURIComponent(jsonStr));
    } catch {
      LOGW('The data of a rich text link is not encoded JSON');
      return false;
    }
    this.OnJsonReceived(data);
    return true;
  }
}

function hasNativeBox(): boolean {
  return uiContext().IsWpfPlatform() || host.__YARROWUI_HAS_RICH_TEXT_BOX === true;
}

export function declareRichTextFunctions(): void {
  if (!hasNativeBox()) return;
  const Box = PyxClientFxUiRichTextBoxView;
  Box.PlatformViewClass = NATIVE_CLASS;
  Box.PlatformViewProxyClass = `${NATIVE_CLASS}Proxy`;
  PlatformViewProxy.DeclareFunction(Box, 'RichTextBoxSetTextSize', 'double');
  PlatformViewProxy.DeclareFunction(Box, 'RichTextBoxSetTextColor', 'int');
  PlatformViewProxy.DeclareFunction(Box, 'RichTextBoxSetText', 'string');
}
