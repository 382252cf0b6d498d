/**
 * Image names; ViewSharing derives its state from two, which must differ.
 */
export const Icons = {
  SHARE_SCREEN: 'share_screen.png',
  END_SHARE: 'end_share.png',
  ATTACH_FILE: 'attach_file.png',
  CLOSE: 'close.png',
} as const;
