import type { NativeViewOf } from '../../../src/pyxclientfx/core/platform/PlatformViewProxy';
import type { AudioMethods, VideoMethods } from '../../../src/yarrowui/native/mediaPlayers';
import { PortableUiViewGroup } from '../PortableUiViewGroup';

/** A player for a web address, or for one of the host's files whose content is its address. */
export class PlaybackView extends PortableUiViewGroup {
  /** Where the page finds the file; null when there is nothing to play. */
  source: string | null = null;
  /** How often the scripts have asked to play the current source. */
  playRequests = 0;
  hasControls = true;

  protected load(path?: string | null): void {
    const content = this.host.files.get(path?.replace('file://', '') ?? '');
    if (typeof content === 'string') this.source = content;
    else this.source = path && /^(https?|blob|data):/i.test(path) ? path : null;
    this.playRequests = 0;
    this.looksChanged();
  }
}

export class AudioPlaybackView extends PlaybackView implements NativeViewOf<AudioMethods> {
  View_SetAudioPath(path?: string | null): void {
    this.load(path);
  }
}

export class VideoPlaybackView extends PlaybackView implements NativeViewOf<VideoMethods> {
  View_SetVideoPath(path?: string | null): void {
    this.load(path);
  }

  View_PlayVideo(): void {
    this.playRequests++;
    this.looksChanged();
  }

  View_HideVideoControls(): void {
    this.hasControls = false;
    this.looksChanged();
  }
}
