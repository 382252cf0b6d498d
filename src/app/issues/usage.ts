/*
 * Reports use of the issues feature together with a product id, or with null on the WPF platform.
 */
import { Analytics } from '../../larkspur/Analytics';
import { uiContext } from '../../yarrowui/core/uiContext';

const PREMIUM_PRODUCT_ID = 'TessivanePremium';

export function trackIssueFeature(): void {
  Analytics.trackFeature('PUNCHLIST', uiContext().IsWpfPlatform() ? null : PREMIUM_PRODUCT_ID);
}
