import type { NativeViewOf } from '../../../src/pyxclientfx/core/platform/PlatformViewProxy';
import type { SignInWebViewMethods } from '../../../src/yarrowui/signin/YarrowUiOlvikSignInWebView';
import { nativeViewTexts } from '../strings';
import type { WebResponse } from './LocalSites';
import { WebContentView } from './WebContentView';

/** Shows the identity service's pages, and hands the scripts the token that was issued for their relying party. */
export class YarrowUiOlvikSignInWebView extends WebContentView implements NativeViewOf<SignInWebViewMethods> {
  #relyingParty = '';
  #isSigningIn = false;

  View_SetAppRelyingPartyUri(uri: string): void {
    this.#relyingParty = uri;
  }

  View_StartOlvikLoginSession(signInUrl: string): void {
    this.#isSigningIn = true;
    this.load(signInUrl);
  }

  View_StopOlvikLoginSession(): void {
    this.#isSigningIn = false;
    this.show(null);
  }

  View_LoadHTMLString(html: string): void {
    this.show({ html });
  }

  protected override receive(response: WebResponse, url: URL): void {
    super.receive(response, url);
    const { grant } = response;
    if (!grant || !this.#isSigningIn) return;
    this.#isSigningIn = false;
    if (grant.audience === this.#relyingParty)
      this.host.bridge.send('Yarrow.Message.OnTokenFound', { token: grant.token });
    else this.tell('OnError', nativeViewTexts.wrongApplication);
  }

  /** Without a text, the dialog says in the user's language that it could not connect. */
  protected override reportFailure(): void {
    this.tell('OnError', '');
  }
}
