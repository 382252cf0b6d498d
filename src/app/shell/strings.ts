import { StringTable } from '../../pyxclientfx/core/facade/StringTable';

/** The texts of the app's global alerts. Those with values are printf formats. */
export const hubStrings = new StringTable('Tessivane', {
  ALERT_AlignWithGPS_OutsideGCS_Title: 'Outside the model',
  ALERT_AlignWithGPS_OutsideGCS_Message: "Your location lies outside the model's coordinate system.",
  ALERT_LocationError_Title: 'Location unavailable',
  ALERT_LocationError_MessageFormat: 'Your location could not be found: %s',
  ALERT_TandrelServiceUnavailable_Title: 'Sharing unavailable',
  ALERT_TandrelServiceUnavailable_Message: 'The model-sharing service cannot be reached.',
  ALERT_TandrelServiceAvailable_Title: 'Sharing available',
  ALERT_TandrelServiceAvailable_Message: 'The model-sharing service can be reached again.',
  ALERT_TokenExpireTitle: 'Sign-in expiry',
  ALERT_TokenExpiresDaysHours: 'Your sign-in expires in %d days and %d hours.',
  ALERT_TokenExpiresDaysHour: 'Your sign-in expires in %d days and %d hour.',
  ALERT_TokenExpiresDayHours: 'Your sign-in expires in %d day and %d hours.',
  ALERT_TokenExpiresDayHour: 'Your sign-in expires in %d day and %d hour.',
  ALERT_TokenExpiresHours: 'Your sign-in expires in %d hours.',
  ALERT_TokenExpiresHour: 'Your sign-in expires in %d hour.',
  ALERT_TokenExpiresMinutes: 'Your sign-in expires in less than an hour.',
  ALERT_TokenExpiresGeneral: 'Connect to the network to renew it.',
  ALERT_TokenExpired: 'Your sign-in has expired. Please sign in again.',
  LABEL_Rename: 'Rename',
});
