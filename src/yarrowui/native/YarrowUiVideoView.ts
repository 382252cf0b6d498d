/*
 * Wraps the host's video player in a container view and forwards the file and the playback
 * requests to it. `declareMediaFunctions` has to run first, because it sets the native class name
 * and declares the functions called here.
 */
import { PlatformViewProxy } from '../../pyxclientfx/core/platform/PlatformViewProxy';
import { ContainerView } from '../../pyxclientfx/views/ContainerView';
import { hasMediaPlayers } from './mediaPlayers';

/** Plays a video file in the host's player, with the host's controls. */
export class YarrowUiVideoView extends ContainerView {
  static override PlatformViewClass: string = ContainerView.PlatformViewClass;
  static override PlatformViewProxyClass: string = ContainerView.PlatformViewProxyClass;

  constructor(videoPath?: string | null) {
    super(ContainerView.ViewType, null, YarrowUiVideoView.PlatformViewClass);
    // Runs even without a path, so the player is then handed the missing value as it is.
    this.SetVideoPath(videoPath);
  }

  SetVideoPath(path?: string | null): void {
    if (hasMediaPlayers()) PlatformViewProxy.SetVideoPath(this, path);
  }

  PlayVideo(): void {
    if (hasMediaPlayers()) PlatformViewProxy.PlayVideo(this);
  }

  HideVideoControls(): void {
    if (hasMediaPlayers()) PlatformViewProxy.HideVideoControls(this);
  }
}
