import { StringTable } from '../pyxclientfx/core/facade/StringTable';

export const messengerStrings = new StringTable('Messaging', {
  BUTTON_Details: 'Details',
  BUTTON_OK: 'OK',
});
