/** Has a new worker read the chosen file, and sets `readAfter` to the time that this took. */
const input = document.querySelector('input')!;
input.onchange = async () => {
  const worker = new Worker(new URL('./worker.ts', import.meta.url), { type: 'module' });
  worker.onmessage = () => {
    const times = globalThis as { pressedAt?: number; readAfter?: number };
    times.readAfter = performance.now() - times.pressedAt!;
  };
  worker.postMessage(await input.files![0].arrayBuffer());
};
