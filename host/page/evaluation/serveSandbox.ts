import type { Host } from '../../createHost';
import { Sandbox } from './Sandbox';
import { SandboxThread } from './SandboxThread';

/** Lets the host run in a sandbox what users have typed. */
export function serveSandbox({ evaluator, models }: Host): void {
  const sandbox = new Sandbox();
  evaluator.threads = {
    prepare: () => sandbox.load(),
    start: () => new SandboxThread(sandbox, models.openFile()),
  };
}
