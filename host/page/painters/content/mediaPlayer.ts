import { PlaybackView, VideoPlaybackView } from '../../../views/media/mediaPlayers';
import { painter } from '../painter';

/** How many of a view's requests to play its element has followed. */
const followedRequests = new WeakMap<HTMLMediaElement, number>();

export default painter(PlaybackView, {
  create(view): HTMLMediaElement {
    const player = document.createElement(view instanceof VideoPlaybackView ? 'video' : 'audio');
    player.style.cssText = 'width:100%;height:100%;pointer-events:auto;';
    player.preload = 'metadata';
    // The page would capture the pointer and take the keys for the scripts, away from the browser's controls.
    for (const type of ['pointerdown', 'keydown']) player.addEventListener(type, (event) => event.stopPropagation());
    return player;
  },
  paint(view, player) {
    player.controls = view.hasControls;
    if (player.getAttribute('src') !== view.source) {
      if (view.source) player.src = view.source;
      else player.removeAttribute('src');
      player.load();
      followedRequests.delete(player);
    }
    // A browser may refuse to start without a user's gesture; its controls then still can.
    if (view.playRequests > (followedRequests.get(player) ?? 0)) player.play().catch(() => {});
    followedRequests.set(player, view.playRequests);
  },
});
