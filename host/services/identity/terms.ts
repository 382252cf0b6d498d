import { language } from '../../language/language';
import { identityTexts } from './strings';

const STYLE =
  "max-width: 40em; margin: 0 auto; padding: 8px 16px; color: #1f2933; font: 16px / 1.5 Roboto, 'Segoe UI', Arial, sans-serif";

/** What the local cloud sends where a real one sends its terms of use. */
export const termsOfUse = `<!doctype html>
<html lang="${language.textCode}">
<title>${identityTexts.terms}</title>
<body style="${STYLE}">
<h2>${identityTexts.termsTitle}</h2>
<p>${identityTexts.termsStandIn}</p>
<p>${identityTexts.termsStorage}</p>
<p>${identityTexts.termsNoAgreement}</p>
</body>
</html>`;
