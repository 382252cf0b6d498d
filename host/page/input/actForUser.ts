/** Safari's engine lets the timers that a press has started act for the user for this long. */
const PRESS_MS = 1000;
const INTERVAL_MS = 16;

const waiting: (() => void)[] = [];
let timer: ReturnType<typeof setTimeout> | undefined;

/** Does what a browser allows only after a press: it opens a file chooser or a tab, or copies. */
export function actForUser(action: () => void): void {
  if (timer === undefined) action();
  else waiting.push(action);
}

/**
 * In Safari's engine, what follows a message or a reply doesn't count as the user's, and each task of the host follows
 * a message. So a timer goes on for a moment after each press there, and runs the actions.
 */
export function keepPresses(): void {
  if (!navigator.vendor.startsWith('Apple')) return;
  for (const type of ['pointerup', 'touchend', 'click', 'keydown']) window.addEventListener(type, keepPress, true);
}

function keepPress(): void {
  const end = performance.now() + PRESS_MS;
  const next = () => {
    timer = performance.now() < end ? setTimeout(next, INTERVAL_MS) : undefined;
    for (const action of waiting.splice(0)) action();
  };
  clearTimeout(timer);
  next();
}
