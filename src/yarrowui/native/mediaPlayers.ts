/*
 * Connects the audio and video views to the native players of Android and iOS.
 * `declareMediaFunctions` names the native classes and declares their functions once, and the
 * views then ask `hasMediaPlayers` before each call, so both sides depend on the same host test.
 */
import { PlatformViewProxy } from '../../pyxclientfx/core/platform/PlatformViewProxy';
import { uiContext } from '../core/uiContext';

export interface AudioMethods {
  SetAudioPath(path?: string | null): void;
}

export interface VideoMethods {
  SetVideoPath(path?: string | null): void;
  PlayVideo(): void;
  HideVideoControls(): void;
}

declare module '../../pyxclientfx/core/platform/PlatformViewProxy' {
  interface ViewMethods extends AudioMethods, VideoMethods {}
}

interface PlayerClass {
  PlatformViewClass: string;
  PlatformViewProxyClass: string;
}

/** Only Android and iOS have players. On other hosts the views are empty containers. */
export function hasMediaPlayers(): boolean {
  return uiContext().IsAndroidPlatform() || uiContext().IsIosPlatform();
}

export function declareMediaFunctions(audio: PlayerClass, video: PlayerClass): void {
  if (!hasMediaPlayers()) return;
  nameNativeClasses(audio, 'AudioPlaybackView');
  nameNativeClasses(video, 'VideoPlaybackView');
  // The parameter type is written in the host's own terms, so one declaration cannot serve both
  // platforms.
  const text = uiContext().IsAndroidPlatform() ? 'java.lang.String' : 'NSString';
  PlatformViewProxy.DeclareFunction(audio, 'SetAudioPath', text);
  PlatformViewProxy.DeclareFunction(video, 'SetVideoPath', text);
  PlatformViewProxy.DeclareFunction(video, 'PlayVideo');
  PlatformViewProxy.DeclareFunction(video, 'HideVideoControls');
}

/**
 * On iOS 'AudioPlaybackView' stays as it is and its proxy is 'AudioPlaybackViewProxy'. On Android
 * the name gets a package prefix, and the proxy is a nested class, ending in
 * 'AudioPlaybackView$PortableUiAudioPlaybackViewProxy'.
 */
function nameNativeClasses(player: PlayerClass, name: string): void {
  const isAndroid = uiContext().IsAndroidPlatform();
  player.PlatformViewClass = isAndroid ? `com.vantrel.util.ui.${name}` : name;
  player.PlatformViewProxyClass = player.PlatformViewClass + (isAndroid ? `$PortableUi${name}Proxy` : 'Proxy');
}
