import { StringTable } from '../../../pyxclientfx/core/bridge/StringTable';

export const pictureStrings = new StringTable('Tessivane', {
  ALERT_RedlineFailed: 'The picture could not be made. Please try again.',
});
