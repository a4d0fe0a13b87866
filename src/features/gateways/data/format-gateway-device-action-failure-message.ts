import type { Translate } from '@/i18n/translation';

/** The text for a refused binding, of which the server names the catalogue's key or tells it in its own words. */
export const formatGatewayDeviceActionFailureMessage = (t: Translate, message?: string): string =>
  t(message || 'error.updateFailed');
