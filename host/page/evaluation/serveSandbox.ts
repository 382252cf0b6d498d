import type { Host } from '../../createHost';
import { Sandbox } from './Sandbox';
import { SandboxThread } from './SandboxThread';

/** Lets the host run in a sandbox what users have typed. */
export function serveSandbox({ engine, evaluator, models }: Host): void {
  const sandbox = new Sandbox();
  // Another tab may delete the file while the model is open.
  let file: Promise<Blob>;
  engine.onOpen(() => {
    file = models.openFile();
    file.catch(() => {});
  });
  evaluator.threads = {
    prepare: () => sandbox.load(),
    start: () => new SandboxThread(sandbox, file),
  };
}
