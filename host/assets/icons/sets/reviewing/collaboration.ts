/*
 * Maps icon names to Lucide drawings, and useravatar to a picture drawn here. Names may share a
 * drawing: attach_file and attachment both give Paperclip.
 */
import { Camera, MessageSquare, MessagesSquare, Paperclip, ScreenShare, ScreenShareOff, User, X } from 'lucide';
import type { Drawing, IconSet } from '../../IconSet';

/**
 * The shoulders run from x = 34 to 34 + 132 = 166, so they centre on 100 like the head.
 */
const avatar: Drawing = {
  width: 200,
  height: 200,
  content:
    '<rect width="200" height="200" fill="#dfe5ea"/><circle cx="100" cy="76" r="38" fill="#7a8a9a"/>' +
    '<path d="M34 200a66 72 0 0 1 132 0z" fill="#7a8a9a"/>',
};

export const icons: IconSet = {
  attach_file: Paperclip,
  attachment: Paperclip,
  camera: Camera,
  chat: MessageSquare,
  close: X,
  end_share: ScreenShareOff,
  share_screen: ScreenShare,
  sync_view: ScreenShare,
  tool_collaborate: MessagesSquare,
  user: User,
  useravatar: avatar,
};
