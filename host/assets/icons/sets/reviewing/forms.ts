import { MessageSquareText, Trash2 } from 'lucide';
import type { IconSet } from '../../IconSet';

export const icons: IconSet = {
  quick_strings: MessageSquareText,
  trash_dark: Trash2,
  // It lies untinted on a thumbnail of any colour.
  video: {
    width: 20,
    height: 20,
    content:
      '<circle cx="10" cy="10" r="9.5" fill="#000" stroke="#fff"/><path d="M7.5 5.5 15 10l-7.5 4.5z" fill="#fff"/>',
  },
};
