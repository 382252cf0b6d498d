import { StringTable } from '../pyxclientfx/core/facade/StringTable';

export const messengerStrings = new StringTable('Messaging', {
  BUTTON_Details: 'Details',
  BUTTON_OK: 'OK',
  ALERT_RequestFailed: 'The request could not be completed. Please try again.',
  ALERT_RequestFailed_Title: 'Request Failed',
});
