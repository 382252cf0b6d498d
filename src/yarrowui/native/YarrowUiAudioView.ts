/*
 * Wraps the host's audio player in a container view. `declareMediaFunctions` must run before the
 * first instance is made, since the constructor reads the native class name that it sets.
 */
import { PlatformViewProxy } from '../../pyxclientfx/core/platform/PlatformViewProxy';
import { ContainerView } from '../../pyxclientfx/views/ContainerView';
import { hasMediaPlayers } from './mediaPlayers';

/** Plays an audio file in the host's player. */
export class YarrowUiAudioView extends ContainerView {
  static override PlatformViewClass: string = ContainerView.PlatformViewClass;
  static override PlatformViewProxyClass: string = ContainerView.PlatformViewProxyClass;

  constructor(audioPath?: string | null) {
    super(ContainerView.ViewType, null, YarrowUiAudioView.PlatformViewClass);
    this.SetAudioPath(audioPath);
  }

  SetAudioPath(path?: string | null): void {
    // Hosts without players have no such function declared, so the call is skipped there.
    if (hasMediaPlayers()) PlatformViewProxy.SetAudioPath(this, path);
  }
}
